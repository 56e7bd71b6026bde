// A story's document with keys missing, values of the wrong type and ids that name nothing.
#include "case/load/case_data_grab.h"
#include "core/current_play.h"
#include "core/settings.h"
#include "platform/loop.h"
#include "tests/rough/random_player.h"
#include "tests/support/words_on.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/services/message_box.h"

#include <gtest/gtest.h>
#include <iterator>
#include <random>
#include <rapidjson/document.h>
#include <rapidjson/writer.h>
#include <string>

namespace {

// Downloads the document and reads nothing of it.
struct Copy : SvrCaseDataGrab {
    void readAnswer(const std::string& bytes, Answer&) override { document = inflateRaw(bytes); }
    void serverResponse(Answer&) override {}
    std::string document;
};

// Mostly a field of a row; now and then a row, a list or a whole section.
std::string damageOnePlace(rapidjson::Document& document, std::mt19937& dice) {
    std::string path;
    rapidjson::Value *holder = nullptr, *value = &document;
    const char* key = nullptr;
    do {
        holder = value;
        if (holder->IsObject()) {
            const auto member = holder->MemberBegin() + int(dice() % holder->MemberCount());
            key = member->name.GetString(), value = &member->value;
        } else {
            key = nullptr, value = &(*holder)[rapidjson::SizeType(dice() % holder->Size())];
        }
        path += std::string("/") + (key ? key : "row");
    } while (((value->IsObject() && !value->ObjectEmpty()) || (value->IsArray() && !value->Empty())) &&
             dice() % 16 != 0);
    if (key && dice() % 4 == 0) return holder->EraseMember(key), path + " is missing";
    constexpr const char* wrong[] = {R"("987654")", R"("987654")", R"("0")", R"("1")", R"("-1")", R"("")",
                                     R"("words")",  "null",        "[]",     "{}",     "1e30",    "true"};
    const char* text = wrong[dice() % std::size(wrong)];
    value->CopyFrom(rapidjson::Document().Parse(text), document.GetAllocator());
    return path + " = " + text;
}

std::string damaged(const std::string& whole, unsigned seed) {
    std::mt19937 dice(seed);
    rapidjson::Document document;
    document.Parse(whole.c_str());
    for (unsigned count = 1u << (seed % 8); count > 0; --count)
        RandomPlayer::tell(damageOnePlace(document, dice));
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> writer(text);
    document.Accept(writer);
    return text.GetString();
}

} // namespace

TEST(DamagedStory, IsPlayedOrRefusedAndLeavesAWayBack) {
    for (const unsigned seed : RandomPlayer::seeds()) {
        SCOPED_TRACE(RandomPlayer::announce(seed));
        RandomPlayer player({}, seed, false);
        player.minds = false;
        const auto copy = make<Copy>(*Global::caseInPlay);
        copy->runServerCall();
        player.leave();
        player.server.answerWith(Settings::text("storyCall").str(), {{"", damaged(copy->document, seed)}});
        player.resume();
        player.pass(5000);
        EXPECT_TRUE(all<SplashGameLoadDisplay>(player.stage).empty() ||
                    !all<MessageBox>(player.stage).empty())
            << "It loads for ever: " << wordsOn(player.stage);
        player.options.begins = false;
        player.play(RandomPlayer::stepsWanted() / 4);
        EXPECT_TRUE(player.findsTheHub()) << wordsOn(player.stage) << player.lastSteps();
    }
}
