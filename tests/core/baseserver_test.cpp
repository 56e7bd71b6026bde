/*
 * Checks how a single server call behaves against the simulated server of `Game`: how its answer
 * is read, how long it lives, whom it calls back and when it isn't sent at all. A test first tells
 * the server how to answer, then runs a call and waits until the callback has run or the call is
 * gone. Two helpers for scrambled texts are checked at the end without a server.
 */
#include "core/baseserver.h"

#include "core/encryptionutility.h"
#include "core/global.h"
#include "platform/codecs.h"
#include "tests/support/game.h"
#include "text/languagecalls.h"

namespace {

// Counts callbacks. A new one is made for each case below, so waiting for `answers > 0` can't be
// satisfied by an earlier answer.
class Caller : public Display {
public:
    void answered(Answer& answer) {
        ++answers;
        message = answer["message"];
    }
    int answers = 0;
    Text message;
};

} // namespace

// Only a missing or unreadable result gives -1. An empty one gives 0.
TEST(BaseServer, ReadsResultAndMessage) {
    Game game;
    struct {
        FormVariables answer;
        int result;
        const char* message;
    } cases[] = {
        {{{"languageArray", "[]"}, {"result", "1"}, {"message", "a & b"}}, 1, "a & b"},
        {{{"languageArray", "[]"}, {"result", "-2"}}, -2, ""},
        {{{"languageArray", "[]"}, {"result", ""}}, 0, ""},
        {{{"languageArray", "[]"}, {"result", "2.7"}}, 2, ""},
        {{{"languageArray", "[]"}, {"result", "none"}}, -1, ""},
        {{{"languageArray", "[]"}}, -1, ""},
    };
    for (auto& c : cases) {
        game.server.answerWith("checkLanguage", c.answer);
        auto caller = make<Caller>();
        auto call = make<SvrLanguageInit>();
        call->runServerCall({caller, &Caller::answered});
        game.waitUntil([&] { return caller->answers > 0; });
        EXPECT_EQ(call->Result, c.result);
        EXPECT_EQ(call->Message, c.message);
    }
}

TEST(BaseServer, ACallLivesUntilItsAnswerAndAFailedOneIsSilent) {
    Game game;
    auto caller = make<Caller>();
    make<SvrLanguageInit>()->runServerCall({caller, &Caller::answered});
    game.waitUntil([&] { return caller->answers == 1; });

    game.server.fail("checkLanguage");
    Weak<SvrLanguageInit> call;
    {
        auto made = make<SvrLanguageInit>();
        made->runServerCall({caller, &Caller::answered});
        call = made;
    }
    // The test's own reference ended with the block, so the call is kept alive by being under way.
    EXPECT_TRUE(call);
    game.waitUntil([&] { return !call; });
    EXPECT_EQ(caller->answers, 1);

    game.server.release("checkLanguage");
    game.server.hold("checkLanguage");
    make<SvrLanguageInit>()->runServerCall({caller, &Caller::answered});
    // `caller` has to be on the stage first, because only leaving it cancels the callback. The
    // first call was answered without any stage.
    game.stage->addChild(caller);
    caller->removeFromParent();
    game.server.release("checkLanguage");
    game.pass(10);
    EXPECT_EQ(caller->answers, 1) << "who has left the stage is not called back";
}

TEST(BaseServer, SendsNothingWithoutAValidKey) {
    Game game;
    for (Text key : {Text(""), Text("0102"), Text("no key"), Global::BLOWFISH_KEY + "00"}) {
        Global::BLOWFISH_KEY = key;
        game.expectError("checkLanguage\" was not sent");
        make<SvrLanguageInit>()->runServerCall();
        game.pass(10);
    }
    EXPECT_TRUE(game.server.received().empty());
}

// "a|b" contains the same sign that ends the prefix "shf|", so decrypting must not split the text
// at a later one.
TEST(EncryptionUtility, ScrambledTexts) {
    EncryptionUtility::SHIFT_ARRAY = {1, 2, 3, 4};
    EXPECT_EQ(EncryptionUtility::shiftEncrypt("Hello"), "shf|TIYwcI%3BA");
    for (const char* text : {"Hello", "", "Zeile\nmit Ümläuten und 😀", "a|b"})
        EXPECT_EQ(EncryptionUtility::shiftDecrypt(EncryptionUtility::shiftEncrypt(text)), text);
    EXPECT_EQ(EncryptionUtility::shiftDecrypt("shf|"), "");
    EXPECT_THROW(EncryptionUtility::shiftDecrypt("shf|%ZZ"), Error);
}
