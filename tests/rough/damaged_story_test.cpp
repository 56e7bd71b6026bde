// Damages the story that the game downloads or the files in its folder, and checks that the player can always
// play on or leave.
#include "app/error_windows.h"
#include "case/load/case_data_grab.h"
#include "case/state/media_instance.h"
#include "core/current_play.h"
#include "core/settings.h"
#include "platform/loop.h"
#include "play/map/game_map.h"
#include "play/map/moves.h"
#include "play/texts.h"
#include "play/upper_layers.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/rough/damage.h"
#include "tests/rough/harmed_files.h"
#include "tests/rough/random_player.h"
#include "tests/rough/tour.h"
#include "tests/support/project.h"
#include "tests/support/words_on.h"
#include "ui/controls/button.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/services/audio_controller.h"
#include "ui/services/message_box.h"

#include <algorithm>
#include <cstdlib>
#include <gtest/gtest.h>
#include <iterator>
#include <random>
#include <string>

namespace {

using Damages = std::vector<Damage>;

constexpr struct {
    const char *story, *folder;
} stories[] = {{"the-missing-bell", "/tests/stories"},
               {"the-last-tram", "/stories"},
               {"the-clockmakers-debt", "/stories"},
               {"the-room-between-floors", "/stories"},
               {"two-on-the-stairs", "/tests/stories"}};

PlayOptions storyOf(unsigned seed) {
    const auto& [story, folder] = stories[seed % std::size(stories)];
    return {.story = story, .storiesFolder = inProject(folder)};
}

// Downloads the story's document, but doesn't fill any records from it.
struct DocumentDownload : SvrCaseDataGrab {
    void readAnswer(const std::string& bytes, Answer&) override { document = inflateRaw(bytes); }
    void serverResponse(Answer&) override {}
    std::string document;
};

// Plays a story whose document is damaged. The constructor makes everything in the story known, saves the
// document of this play, and returns to the hub.
class DamagedStoryPlayer : public RandomPlayer {
public:
    explicit DamagedStoryPlayer(unsigned seed) : RandomPlayer(storyOf(seed), seed, false), dice(seed) {
        reportsErrors = false;
        Tour(*this).makeAllKnown();
        const auto download = make<DocumentDownload>(*Global::caseInPlay);
        download->runServerCall();
        leave();
        document = download->document;
        options.begins = false; // stay in the hub
    }

    // Starts or continues a play with a damaged document. Returns false if the game offers the way back to
    // the store. Otherwise expects that the story can be played, and returns true.
    bool playWith(const Damages& damages, bool isNewPlay) {
        for (const Damage& damage : damages) printDetail("damage " + damage.description());
        Global::errorString = "";
        server.answerWith(Settings::text("storyCall").str(), {{"", Damage::applyAll(damages, document)}});
        // The last play may have been ended by a click.
        const bool canContinue =
            bool(SleuthInstance::sleuthInstanceDictionary.first(&SleuthInstance::activeCase, 1));
        isNewPlay || !canContinue ? begin() : resume();
        pass(5000);
        if (storeButton()) return false;
        EXPECT_FALSE(isLoading()) << "It loads for ever: " << wordsOn(stage);
        EXPECT_TRUE(hasMapWithSleuth()) << "Nothing can be played, and nobody says so: " << wordsOn(stage);
        return true;
    }

    // Starts a play like `playWith`, and then returns to the hub. If the story can be played, first opens its
    // screens, and makes `randomSteps` random steps.
    bool playAndLeave(const Damages& damages, bool isNewPlay, int randomSteps = 0) {
        std::string words;
        for (const Damage& damage : damages) words += "\n  " + damage.description();
        SCOPED_TRACE(options.story + (isNewPlay ? ", a new play, with" : ", continued, with") + words);
        const bool isPlayed = playWith(damages, isNewPlay);
        isPlayed ? lookAround(randomSteps, !isNewPlay) : returnToStore();
        return isPlayed;
    }

    void returnToStore() {
        if (find("ErrorScreen") == stage->children().back()) click("Okay");
        click(storeButton()->toStage({10, 10}));
        pass(5000);
        EXPECT_TRUE(stage->childNamed("mainInterface") && all<MessageBox>(stage).empty()) << wordsOn(stage);
    }

    std::string document;
    std::mt19937 dice;

private:
    void lookAround(int randomSteps, bool takesTheEnding) {
        Tour tour(*this, unsigned(dice()));
        tour.randomClicksOnEachScreen = 2;
        tour.throughThePlay();
        EXPECT_FALSE(isLoading()) << "It loads for ever: " << wordsOn(stage);
        if (randomSteps > 0) tour.toSomePlace(), play(randomSteps);
        if (GameMap::shown()) {
            tour.toAnEnding();
            pass(1000);
            EXPECT_TRUE(find("endButton")) << "Nothing leads on from the ending.";
            if (!takesTheEnding) tour.clearTheMap();
        }
        ASSERT_TRUE(findsTheHub()) << wordsOn(stage) << lastSteps();
    }

    // Returns the button that leads to the store, in any message box that ends a failed start. Doesn't look
    // for the button's text, because that can be damaged too.
    Ref<Button> storeButton() const {
        const Callback ways[] = {{&UpperLayers::quitToStore}, {&UpperLayers::backToStoreInTheme}};
        for (const auto& box : all<MessageBox>(stage)) {
            if (std::ranges::count(ways, box->onClose) > 0) return all<Button>(box).at(0);
            if (box->message == TextIDs::getText(TextIDs::StoryNotLoaded) && all<Button>(box).size() > 1)
                return all<Button>(box).at(1);
        }
        return {};
    }
    bool isLoading() const { return !all<SplashGameLoadDisplay>(stage).empty() || find("LoadingControl"); }
    bool hasMapWithSleuth() const {
        return GameMap::shown() && find("mapImage") && Moves::pointOf(Moves::here());
    }
};

} // namespace

TEST(DamagedStory, WithoutAMapOrALocationOffersTheWayBackToTheStore) {
    const Damage fatal[] = {
        {"Maps", Damage::MISSING},
        {"Maps", R"("words")"},
        {"Maps/mapID", R"("987654")"},
        {"Locations", "[]"},
        {"Locations/caseLocations/locationID", Damage::MISSING},
        {"Locations/caseLocations/parentMapID", R"("987654")"},
    };
    DamagedStoryPlayer player(0);
    bool isNewPlay = false;
    for (const Damage& damage : fatal) {
        SCOPED_TRACE(damage.description());
        ASSERT_FALSE(player.playWith({damage}, isNewPlay = !isNewPlay));
        EXPECT_EQ(all<MessageBox>(player.stage).at(0)->title, "Fatal System Error: Missing Map");
        player.returnToStore();
    }
    EXPECT_TRUE(player.playWith({}, false)) << "The undamaged story must still work.";
}

TEST(DamagedStory, AnEndingWithoutTextStillLeadsBackToTheHub) {
    DamagedStoryPlayer player(0);
    ASSERT_TRUE(player.playWith({{"CaseResults/caseResultsArray/resultTextID", Damage::MISSING}}, false));
    Tour(player).toAnEnding();
    EXPECT_TRUE(player.findsTheHub()) << wordsOn(player.stage);
}

TEST(DamagedStory, MissingTextsOpenOneErrorWindowThatOneClickCloses) {
    DamagedStoryPlayer player(0);
    ASSERT_TRUE(player.playWith({{"LanguageTranslatedText/translatedText", Damage::MISSING}}, false));
    EXPECT_NE(Global::errorString.str().find("\n\nError:"), std::string::npos)
        << "Each missing text must be reported.";
    player.click("Okay");
    EXPECT_FALSE(player.find("ErrorScreen"));
}

TEST(DamagedStory, WithRandomDamageIsPlayedOrRefusedAndCanBeLeft) {
    for (const unsigned seed : RandomPlayer::seeds()) {
        SCOPED_TRACE(RandomPlayer::announce(seed));
        DamagedStoryPlayer player(seed);
        auto& dice = player.dice;
        const auto places = Damage::placesIn(player.document);
        Damages damages(size_t(4) << seed % 6);
        for (Damage& damage : damages)
            damage = {places[dice() % places.size()], Damage::values[dice() % Damage::values.size()],
                      dice() % 4 ? int(dice() % 1000) : -1};
        player.playAndLeave(damages, dice() % 2, RandomPlayer::stepsWanted() / 4);
    }
}

TEST(DamagedStory, DamagedFilesOfOneStoryDontAffectAnother) {
    struct FileDamager : RandomPlayer {
        using RandomPlayer::RandomPlayer;
        std::string harm() { return harmFiles(storyFolder, dice); }
    };
    for (const unsigned seed : RandomPlayer::seeds()) {
        SCOPED_TRACE(RandomPlayer::announce(seed));
        FileDamager player({.story = "two-on-the-stairs", .begins = false}, seed, false);
        player.reportsErrors = false;
        player.changeStory("the-missing-bell");
        SCOPED_TRACE(player.harm());
        player.restart(false);
        if (Case::latestVersionOfCasesDictionary.first(&Case::internalName, Text(player.options.story))) {
            player.begin();
            Tour tour(player, seed);
            tour.makeAllKnown();
            tour.throughThePlay();
            for (const auto& media : MediaInstance::mediaInstanceDictionary) {
                AudioController::playSound(media->graphicID, false);
                player.pass(500);
            }
            player.leave();
        }
        player.options.story = "two-on-the-stairs";
        player.begin();
        EXPECT_TRUE(GameMap::shown() && player.find("mapImage")) << wordsOn(player.stage);
    }
}

// Puts the same damage into every place of a story's document, many places at once. The seed chooses the
// story and the damage. This takes long, so it only runs on request: see docs/testing.md.
TEST(DamagedStory, DISABLED_WithTheSameDamageInEveryPlace) {
    constexpr size_t BATCHES = 24;
    for (const unsigned seed : RandomPlayer::seeds()) {
        SCOPED_TRACE(RandomPlayer::announce(seed));
        DamagedStoryPlayer player(seed);
        const std::string& value = Damage::values[seed % Damage::values.size()];
        std::vector<Damages> batches(BATCHES);
        size_t count = 0;
        for (const auto& place : Damage::placesIn(player.document))
            batches[count++ % BATCHES].push_back({place, value});
        for (size_t at = 0; at < batches.size() && !testing::Test::HasFatalFailure(); ++at) {
            const Damages batch = batches[at];
            if (player.playAndLeave(batch, at % 2 == 0) || batch.size() == 1) continue;
            // The game has refused to start the story with all damages of this batch. A single damage may be
            // the reason, and then the others are still untested. So try each half of the batch by itself.
            const auto middle = batch.begin() + std::ssize(batch) / 2;
            batches.emplace_back(batch.begin(), middle);
            batches.emplace_back(middle, batch.end());
        }
        logLine(std::to_string(count) + " places in " + std::to_string(batches.size()) + " batches");
    }
}
