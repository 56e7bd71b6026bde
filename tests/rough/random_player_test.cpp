// Short runs by default. docs/testing.md says how to make them longer.
#include "account/account_calls.h"
#include "core/global.h"
#include "platform/loop.h"
#include "social/model/social_calls.h"
#include "tests/rough/random_player.h"
#include "tests/support/project.h"
#include "tests/support/words_on.h"

#include <exception>
#include <fstream>
#include <gtest/gtest.h>
#include <iterator>
#include <regex>
#include <sstream>
#include <string>

namespace {

// In the test story, the random player sometimes runs these scripts. They open screens and places that random
// clicks would seldom reach.
const std::vector<std::string> scriptsOfTestStory = {
    "Effects.startActionSequence(ActionSequence.Along_the_Quay)",
    "Effects.startActionSequence(ActionSequence.Along_the_Quay) Effects.movePlayer(Location.Ferry)",
    "Effects.movePlayer(Location.Hall) Effects.startActionSequence(ActionSequence.Along_the_Quay)",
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
    "Effects.movePerson(People.Edgar_Voss, Location.Chapel) Effects.makePersonKnown(People.Edgar_Voss)",
    "Effects.makeLocationKnown(Location.Old_House)",
    "Effects.movePlayer(Location.Old_House)",
    "Effects.movePlayer(Location.Cellar)",
    "Effects.moveItem(Item.Coins, Location.Hall)",
};

// Depending on a random number, this script moves the sleuth, hides the rooms in which they may be, or does
// nothing.
const std::string RANDOM_SCRIPT = R"lua(
    local lot = Effects.getRandomNumber(1, 60)
    if lot == 1 then Effects.movePlayer(Location.Study) end
    if lot == 2 then Effects.movePlayer(Location.Old_House) end
    if lot == 3 then Effects.movePlayer(Location.Ferry) end
    if lot == 4 then Effects.movePlayer(Location.Chapel) Effects.stopSleuthMovement() end
    if lot < 8 then Effects.hideLocation(Location.Hall) Effects.hideLocation(Location.Study) end
    if lot > 56 then Effects.unhideLocation(Location.Hall) end
)lua";

const std::string RANDOM_SCRIPT_IN_A_TALK =
    "if Effects.getRandomNumber(1, 4) == 1 then Effects.movePlayer(Location.Study) end ";

// Returns the files of the test story with the random script in each hook, before the story's own script.
PlayOptions::Files storyWithRandomScripts() {
    PlayOptions::Files files;
    for (const char* name :
         {"story.lua", "places.lua", "finds.lua", "people.lua", "plot.lua", "staging.lua", "talk.lua"}) {
        std::ifstream file(inProject("/tests/stories/the-missing-bell/") + std::string(name));
        std::string text{std::istreambuf_iterator<char>(file), {}};
        text = std::regex_replace(text, std::regex("((flag|media) \"[^\"]+\")\n"), "$1 {}\n");
        text = std::regex_replace(text, std::regex("(on[A-Z]\\w+ = \\[\\[)"), "$1" + RANDOM_SCRIPT);
        text = std::regex_replace(text, std::regex("(on[A-Z]\\w+ = )\"(Effects[^\"]+)\""),
                                  "$1[[" + RANDOM_SCRIPT + "$2]]");
        files[name] = std::regex_replace(text, std::regex("\n    ! "), "$&" + RANDOM_SCRIPT_IN_A_TALK);
    }
    for (const char* hooks :
         {"return onSession onTime onHint onBriefing onInformation onJournal onInventory onSearch "
          "onBriefingClosed onInventoryClosed onSearchClosed onClues onPeople onTimeline onTopics onNotes "
          "onDirectory onCluesClosed onPeopleClosed onTimelineClosed onTopicsClosed onNotesClosed "
          "onLocationsClosed onRelations onRelationsClosed onCentre onParentMap onZoomIn onZoomOut "
          "onTalkHere "
          "onTopicMode onBackToChat onTalkClosed",
          "map onMove onOpen", "location onArrive", "door onPass", "spot onClick",
          "neighbourhood onSearch onMove", "item onTake onUse onCombine onDrop", "clue onShow",
          "person onTalk onTopic onTalkEnd", "chapter onCard onIntro", "flag onChange", "media onEnd"}) {
        std::istringstream words(hooks);
        std::string sort, scripts;
        words >> sort;
        for (std::string hook; words >> hook;) scripts += hook + " = [[" + RANDOM_SCRIPT + "]], ";
        const std::regex opening("(^|\n)(" + sort + "( \"[^\"]+\")? \\{)");
        for (auto& [name, text] : files) text = std::regex_replace(text, opening, "$1$2 " + scripts);
    }
    return files;
}

const std::vector<std::string> scriptsOfParty = {
    "Effects.chooseAvatarTeam(1)",
    "Effects.chooseAvatarTeam(2)",
    "Effects.unlockAvatar(Avatar.Lena_Marsh)",
    "Effects.unlockAvatar(Avatar.Ida_Brandt) Effects.unlockAvatar(Avatar.Ben_Okoro)",
    "Effects.unhideAvatar(Avatar.Pim)",
    "Effects.haveConversation(People.Mrs_Pike)",
    "Effects.makeActiveAvatar(Avatar.Ida_Brandt)",
    "Effects.makeActiveAvatar(Avatar.Ben_Okoro) Effects.movePlayer(Location.Landing)",
    "Effects.movePlayer(Location.Ground_Floor) Effects.makeActiveAvatar(Avatar.Lena_Marsh)",
};

// Where a run begins. Random clicks would seldom get beyond the first locations of a story, so many runs
// begin somewhere in the middle.
const struct StartingPoint {
    const char* story;
    void (*walkThrough)(Player&) = nullptr;
    // If the story has a walkthrough, this number says where the random clicks begin:
    // - 0: in the hub. In some runs, the test plays the whole walkthrough before that.
    // - Any other number: in a play, after a random part of the walkthrough with at most this many steps. In
    //   some runs, the clicks begin at the start of the story instead.
    int steps = 0;
    std::vector<std::string> scripts = {};
} startingPoints[] = {
    {"the-clockmakers-debt", walkThroughTheClockmakersDebt},
    {"the-last-tram", walkThroughTheLastTram, 140},
    {"the-clockmakers-debt", walkThroughTheClockmakersDebt, 500},
    {"the-room-between-floors", walkThroughTheRoomBetweenFloors, 170},
    {"the-clockmakers-debt", walkThroughTheClockmakersDebt},
    {.story = "the-missing-bell", .scripts = scriptsOfTestStory},
    {.story = "two-on-the-stairs", .scripts = scriptsOfParty},
};

// The seed decides everything about a run. 56 seeds in a row cover each starting point on desktop and phone.
// In about half of these runs, the player has an account. In a quarter of them, some calls to the server are
// lost.
const StartingPoint& startOf(unsigned seed) { return startingPoints[seed % std::size(startingPoints)]; }
bool staysInHub(unsigned seed) { return startOf(seed).walkThrough && startOf(seed).steps == 0; }
bool isMember(unsigned seed) { return seed % 4 < 2; }
bool losesCalls(unsigned seed) { return seed / 14 % 4 == 3; }
bool isAuthor(unsigned seed) { return seed % 5 == 1 && !staysInHub(seed); }
bool takesSideDoors(unsigned seed) { return seed % 5 >= 3; }

PlayOptions optionsOf(unsigned seed) {
    const StartingPoint& start = startOf(seed);
    PlayOptions options = Player::optionsFor(start.story, seed % 2);
    if (!start.walkThrough) options.storiesFolder = PlayOptions().storiesFolder;
    if (options.story == "the-missing-bell" && seed % 4 != 0) options.files = storyWithRandomScripts();
    if (seed % 3 == 0) options.languageID = "2";
    return options;
}

void logIn(Play& play, const Text& name) {
    make<SvrMainLogin>(name, RandomPlayer::PASSWORD)->runServerCall({&takeSession});
    play.pass(0);
    play.restart(false);
    play.pass(600);
}

void signUp(Play& play, const Text& name = RandomPlayer::MEMBER) {
    make<SvrNewUserAccount>(Global::currentUserID, name, name + "@example.com", RandomPlayer::PASSWORD)
        ->runServerCall();
    play.pass(0);
    logIn(play, name);
}

// Prepares a run in the hub. A member has a detective, a receipt and a career, or nothing of this; most also
// have a request for friendship. Members and guests may have saved plays.
void settleInTheHub(RandomPlayer& player, unsigned seed) {
    if (isMember(seed)) player.randomBelow(3) ? startOf(seed).walkThrough(player) : signUp(player);
    if (isMember(seed) && player.randomBelow(4) != 0) {
        const Text member = Global::currentUserID;
        signUp(player, RandomPlayer::OTHER_MEMBER);
        make<SvrNewUserRelation>(Global::currentUserID, member)->runServerCall();
        logIn(player, RandomPlayer::MEMBER);
    }
    for (size_t plays = player.randomBelow(3); plays > 0; --plays) player.begin(), player.leave();
}

void takeHeadStart(RandomPlayer& player, unsigned seed) {
    const StartingPoint& start = startOf(seed);
    player.scripts = start.scripts;
    player.takesSideDoors = takesSideDoors(seed);
    player.isAuthor = isAuthor(seed);
    if (player.isAuthor) {
        player.replaceInFile("story.lua", "return {", "return { draft = true,");
        player.restart(false);
        player.pass(600);
    }
    if (staysInHub(seed)) return settleInTheHub(player, seed);
    const bool walks = start.walkThrough && player.randomBelow(5) != 0;
    // The walkthrough of The Clockmaker's Debt creates an account by itself.
    if (isMember(seed) && !(walks && start.walkThrough == walkThroughTheClockmakersDebt)) signUp(player);
    player.options.begins = true;
    if (!walks) return player.begin();
    player.stepsLeft = int(player.randomBelow(size_t(start.steps)));
    try {
        start.walkThrough(player);
    } catch (const Player::FarEnough&) {
    }
}

// Lets a random player take up to `steps` random steps, and returns a list of everything that the player did
// and saw.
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
    RandomPlayer::printDetail("Seen:" + classes);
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

TEST(RandomPlayer, TheSameSeedTakesTheSameSteps) {
    constexpr unsigned LOSING_CALLS_IN_A_STORY = 54;
    EXPECT_EQ(run(LOSING_CALLS_IN_A_STORY, 40), run(LOSING_CALLS_IN_A_STORY, 40));
}
