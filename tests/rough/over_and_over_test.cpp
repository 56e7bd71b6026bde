// Goes through all screens of the game again and again, and checks that the number of objects in memory
// doesn't grow.
#include "account/game_settings_screen.h"
#include "case/model/chapter.h"
#include "hub/case_page/case_info.h"
#include "hub/library_interface.h"
#include "platform/loop.h"
#include "platform/timer.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/chapters/starting_chapter_screen.h"
#include "play/chase/action_sequence_dynamic.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/conversation/relation_wheel.h"
#include "play/entities/context/entity_card.h"
#include "play/pop_ups/character_team_select.h"
#include "play/solve/solve_screen2.h"
#include "tests/rough/census.h"
#include "tests/rough/tour.h"
#include "tests/support/project.h"

#include <gtest/gtest.h>

namespace {

void goRound(Play& play, Tour& tour) {
    tour.throughThePlay();
    play.leave();
    play.pass(5000);
    tour.throughTheHub();
    play.resume();
    play.pass(10'000);
}

// Returns how many objects of each class are alive. Leaves out two kinds of objects that may become more: the
// lines of the journal, and the pictures of letters. A font keeps a picture of each letter that it has drawn,
// and a new line in the journal can contain a letter or digit that wasn't drawn before.
Census::Counts countsToCompare(const Census& census) {
    auto counts = census.objectsAlive();
    counts["Bitmap"] -= counts["TextChar"];
    counts.erase("TextChar");
    counts.erase("JournalEntry");
    return counts;
}

void expectNoGrowth(const Census& census, Play& play, Tour& tour, int rounds) {
    // Each round adds lines to the journal. Fonts also keep a picture of each letter that they draw for the
    // first time.
    constexpr size_t BYTES_FOR_A_ROUND = 4000;
    tour.makeAllKnown();
    // Begin to count after the last chapter: each round moves on to the next one, which has more to show.
    const int first = std::max(2, int(Chapter::chapterDict.size()));
    for (int round = 1; round <= first; ++round) goRound(play, tour);
    auto afterFirst = countsToCompare(census);
    // Allow a few more pictures, for two reasons:
    // - On a phone, the number of pictures goes up and down by a dozen in each round, but doesn't grow.
    // - In each round, the journal gets longer, so the bar that scrolls it gets shorter. The game scales the
    //   bar's pictures to the new length, and may keep a few of the scaled copies.
    afterFirst["Bitmap"] += play.options.isPhone ? 12 : 3;
    const size_t bytesAfterFirst = census.bytesHeld();
    for (int round = first + 1; round <= rounds; ++round) goRound(play, tour);
    for (const auto& [kind, count] : countsToCompare(census)) EXPECT_LE(count, afterFirst[kind]) << kind;
    EXPECT_LE(census.bytesHeld(), bytesAfterFirst + size_t(rounds) * BYTES_FOR_A_ROUND);
    logLine(std::to_string(bytesAfterFirst) + " bytes after " + std::to_string(first) + " rounds, " +
            std::to_string(census.bytesHeld()) + " after " + std::to_string(rounds));
}

struct Forgotten : Display {
    void hear() {}
    Ref<Forgotten> itself;
};

} // namespace

TEST(OverAndOver, TheCensusCountsObjectsThatNobodyCanReach) {
    const Census census;
    const Weak<Forgotten> forgotten = [] {
        const auto made = make<Forgotten>();
        return made->itself = made;
    }();
    forgotten->on("click", {forgotten.get(), &Forgotten::hear});
    const Weak<Timer> timer = every(1000, {forgotten.get(), &Forgotten::hear});
    int alive = 0;
    for (const auto& [kind, count] : census.objectsAlive()) alive += count;
    EXPECT_EQ(alive, 4) << "the display, the timer and two Callbacks";
    Ref<Timer>(timer)->stop();
    std::exchange(forgotten->itself, {});
    EXPECT_EQ(census.objectsAlive(), Census::Counts());
}

TEST(OverAndOver, MoreRoundsThroughAllScreensLeaveNoMoreObjects) {
    const Census census;
    Play play;
    Tour tour(play);
    expectNoGrowth(census, play, tour, 5);
    EXPECT_EQ(tour.missed, std::set<std::string>());
    for (const auto* screen :
         {&typeid(ConversationDynamic), &typeid(RelationWheel), &typeid(EntityCard), &typeid(SolveScreen2),
          &typeid(startingChapterScreen), &typeid(GoToNextChapter), &typeid(ActionSequenceDynamic),
          &typeid(CharacterTeamSelect), &typeid(GameSettingsScreen), &typeid(LibraryInterface),
          &typeid(CaseInfo)})
        EXPECT_TRUE(tour.hasSeen(*screen)) << screen->name();
}

// This takes long, so it only runs on request: see docs/testing.md.
TEST(OverAndOver, DISABLED_TwentyRoundsLeaveNoMoreObjectsInAnyStory) {
    const std::string onOffer = inProject("/stories");
    const PlayOptions plays[] = {
        {.story = "two-on-the-stairs", .width = 900, .height = 500, .isPhone = true},
        {.story = "the-last-tram", .storiesFolder = onOffer},
        {.story = "the-clockmakers-debt", .storiesFolder = onOffer, .languageID = "2"},
        {.story = "the-room-between-floors",
         .storiesFolder = onOffer,
         .width = 900,
         .height = 500,
         .isPhone = true},
    };
    for (const PlayOptions& options : plays) {
        SCOPED_TRACE(options.story);
        const Census census;
        Play play(options);
        // Don't expect that a continued play is as it was left. Some stories have a script that runs at each
        // start, and after the tour has made everything known, this script can change the play.
        play.mustComeBackTheSame = false;
        Tour tour(play);
        expectNoGrowth(census, play, tour, 20);
    }
}
