// Short runs by default. The README tells how to make them long.
#include "account/account_calls.h"
#include "core/global.h"
#include "platform/loop.h"
#include "tests/rough/random_player.h"
#include "tests/support/words_on.h"

#include <exception>
#include <gtest/gtest.h>
#include <iterator>
#include <string>

namespace {

// Chance alone would seldom get beyond a story's first places, so most runs begin somewhere on its way.
constexpr struct Place {
    const char* story;
    void (*walkThrough)(Player&) = nullptr;
    int steps = 0; // some more than the walkthrough has
} places[] = {
    {"the-missing-bell"},
    {"the-last-tram", walkThroughTheLastTram, 140},
    {"the-clockmakers-debt", walkThroughTheClockmakersDebt, 190},
    {"the-room-between-floors", walkThroughTheRoomBetweenFloors, 170},
    {"the-clockmakers-debt", walkThroughTheClockmakersDebt}, // the hub
};

// The test story has no walkthrough, but all that the others lack.
constexpr const char* scriptsOfTestStory[] = {
    "Effects.startActionSequence(ActionSequence.Along_the_Quay)",
    "Effects.makeClueKnown(Clue.Bell_in_the_Crate)",
    "Effects.haveConversation(People.Tom_Reed)",
    "Effects.displayPerson(People.Edgar_Voss)",
    "Effects.displayClue(Clue.Cut_Rope)",
    "Effects.displayEvent(Event.The_Theft)",
    "Effects.displayMessageBox(Clue.Locked, 'small')",
    "Effects.displayTutorial(Clue.Locked)",
    "Effects.showMedia(Media.Ledger)",
    "Effects.showTriggerMedia(Media.Ledger, Media.Ledger, Media.Gulls, 2)",
    "Effects.changeGUITheme(Theme.Night)",
    "Effects.changeGUITheme(Theme.Harbour_Dawn)",
    "Effects.movePerson(People.Tom_Reed, Location.Chapel)",
    "Effects.makeLocationKnown(Location.Old_House)",
};

// The seed says it all, so that forty in a row are each place on desktop and phone, half of them as a member
// and a quarter with lost calls.
const Place& placeOf(unsigned seed) { return places[seed % std::size(places)]; }
bool staysInHub(unsigned seed) { return &placeOf(seed) == std::end(places) - 1; }
bool isMember(unsigned seed) { return seed % 4 < 2; }
bool losesCalls(unsigned seed) { return seed / 10 % 4 == 3; }

PlayOptions optionsOf(unsigned seed) {
    const Place& place = placeOf(seed);
    PlayOptions options = Player::optionsFor(place.story, seed % 2);
    if (!place.walkThrough) options.storiesFolder = PlayOptions().storiesFolder;
    if (seed % 3 == 0) options.languageID = "2";
    return options;
}

void signUp(Play& play) {
    const Text name = RandomPlayer::MEMBER, password = RandomPlayer::PASSWORD;
    make<SvrNewUserAccount>(Global::currentUserID, name, name + "@example.com", password)->runServerCall();
    play.pass(0);
    make<SvrMainLogin>(name, password)->runServerCall({&takeSession});
    play.pass(0);
    play.restart(false);
    play.pass(600);
}

void takeHeadStart(RandomPlayer& player, unsigned seed) {
    const Place& place = placeOf(seed);
    if (staysInHub(seed)) {
        // With a sleuth of their own, a receipt and a career, or with nothing.
        if (isMember(seed)) player.below(3) ? place.walkThrough(player) : signUp(player);
        return;
    }
    const bool walks = place.walkThrough && player.below(5) != 0;
    // One walkthrough signs up by itself.
    if (isMember(seed) && !(walks && place.walkThrough == walkThroughTheClockmakersDebt)) signUp(player);
    player.options.begins = true;
    if (!place.walkThrough) player.scripts = {std::begin(scriptsOfTestStory), std::end(scriptsOfTestStory)};
    if (!walks) return player.begin();
    player.stepsLeft = int(player.below(size_t(place.steps)));
    try {
        place.walkThrough(player);
    } catch (const Player::FarEnough&) {
    }
}

// Gives the player's trace.
std::vector<std::string> run(unsigned seed, int steps) {
    SCOPED_TRACE(RandomPlayer::announce(seed));
    RandomPlayer player(optionsOf(seed), seed, losesCalls(seed));
    try {
        takeHeadStart(player, seed);
        player.play(steps);
        if (player.reports.empty()) player.killAndCompare();
        if (player.reports.empty() && !player.findsTheHub())
            player.reports.push_back("Locked in: " + wordsOn(player.stage));
    } catch (const std::exception& error) {
        player.reports.push_back(error.what());
    }
    std::string whole, classes;
    for (const auto& step : player.trace) whole += step;
    for (const auto& name : player.seen) classes += " " + name;
    RandomPlayer::tell("Seen:" + classes);
    logLine("  trace " + std::to_string(std::hash<std::string>()(whole)) + ", " +
            std::to_string(player.seen.size()) + " kinds of display, " + std::to_string(player.comparisons) +
            " kills compared");
    if (!player.reports.empty()) {
        ADD_FAILURE() << testing::PrintToString(player.reports) << "\nThe last steps:" << player.lastSteps();
        player.savePicture("rough-" + std::to_string(seed));
    }
    return player.trace;
}

} // namespace

TEST(RandomPlayer, MeetsNoErrorAndIsNeverLockedIn) {
    for (const unsigned seed : RandomPlayer::seeds()) run(seed, RandomPlayer::stepsWanted());
}

TEST(RandomPlayer, PlaysASeedTheSameAgain) {
    constexpr unsigned LOSING_CALLS_IN_A_STORY = 30;
    EXPECT_EQ(run(LOSING_CALLS_IN_A_STORY, 40), run(LOSING_CALLS_IN_A_STORY, 40));
}
