// Tests of starting, continuing and deleting plays on a story's page. The player clicks, and the game's own
// server answers.
#include "case/catalogue/case_library_info.h"
#include "case/state/arrival.h"
#include "core/base_server.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/saves.h"
#include "hub/case_page/case_info.h"
#include "hub/case_page/sleuth_tiles.h"
#include "hub/main_interface.h"
#include "hub/open_case_page.h"
#include "hub/texts.h"
#include "play/main_screen_dynamic.h"
#include "server/clock.h"
#include "tests/rough/simulated_connection.h"
#include "tests/support/full_disk.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"
#include "text/texts.h"
#include "text/time_of_day.h"
#include "ui/services/message_box.h"

namespace {

// Stops the server's clock, so that the test decides when each play was played. The server stores this time
// in whole seconds, and must know which play was played last.
struct SteppedServerClock {
    // The start is a multiple of 60, so nextMinute() keeps the clock on whole minutes.
    SteppedServerClock() { server::timeOfTest = 1'700'049'600; }
    // Runs even when an ASSERT leaves the test early, so the stopped time doesn't reach the next
    // test.
    ~SteppedServerClock() { server::timeOfTest = 0; }
    void nextMinute() const { server::timeOfTest += 60; }
};

// Settles after each click, because a later name can belong to a display that an earlier click
// brings up, as "Confirm" does after "delete".
void clickAll(Play& play, std::initializer_list<const char*> names) {
    for (const char* name : names) {
        play.click(name);
        play.settle();
    }
}

// Ends at the view behind "play": the choice of sleuths, or the saved plays if the story has some.
void pressPlay(Play& play) {
    openCasePage(play.story()->CaseClass->ID, Global::marketPlaceDynamic);
    play.pass(600);
    play.doubleClick("play"); // the second click must not choose a saved play
    play.pass(600);
}

} // namespace

TEST(CasePagePlay, AGuestStartsContinuesAndDeletesPlays) {
    const SteppedServerClock clock;
    Play play({.begins = false});
    pressPlay(play);
    play.savePicture("case_page_first_play");
    clickAll(play, {"Jo Finch", "play"});
    ASSERT_TRUE(MainScreenDynamic::shown());
    // A copy, because Global::currentCaseInstance changes with the next play.
    const Text first = Global::currentCaseInstance;
    play.leave();
    clock.nextMinute();
    pressPlay(play);
    clickAll(play, {"newGame", "play"});
    const Text second = Global::currentCaseInstance;
    ASSERT_NE(first, second);

    // After a restart the page can only know the plays from what was saved.
    play.restart(false);
    clock.nextMinute();
    pressPlay(play);
    clickAll(play, {"continue"});
    ASSERT_TRUE(MainScreenDynamic::shown());
    EXPECT_EQ(Global::currentCaseInstance, second);
    play.leave();
    clock.nextMinute();
    pressPlay(play);
    clickAll(play, {"otherSavedGames"});
    // The latest play is offered by "continue", so of the two plays only the first is listed here.
    ASSERT_EQ(all<SleuthToResume>(play.stage).size(), 1u);
    EXPECT_NE(wordsOn(all<SleuthToResume>(play.stage)[0]).find("Jo Finch"), std::string::npos);
    all<SleuthToResume>(play.stage)[0]->send("click");
    // "Continue" with a capital confirms the chosen saved play. "continue" is the page's own
    // button for the latest play.
    clickAll(play, {"Continue"});
    EXPECT_EQ(Global::currentCaseInstance, first);

    // The second play was created at minute 1 and continued at minute 2, the first was continued
    // at minute 3. So "continue" must now mean the first, although it is the older one.
    play.restart(false);
    pressPlay(play);
    clickAll(play, {"continue"});
    EXPECT_EQ(Global::currentCaseInstance, first)
        << "the page offers the play that was played last, not the newest one";
    play.leave();
    pressPlay(play);
    {
        // The disk is full only within this block, so the same deletion can succeed further down.
        const FullDisk full;
        clickAll(play, {"delete", "Confirm"});
    }
    const auto boxes = all<MessageBox>(play.stage);
    ASSERT_EQ(boxes.size(), 1u);
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "The disk is full", boxes[0]->message.str());
    // Closes the message, so that the next clicks reach the page again.
    play.press(Key::ENTER);
    clickAll(play, {"delete", "Confirm"});
    // One play is left. It is offered by "continue", so there are no others to list.
    EXPECT_FALSE(play.find("otherSavedGames"));
    clickAll(play, {"continue"});
    ASSERT_TRUE(MainScreenDynamic::shown());
    EXPECT_EQ(Global::currentCaseInstance, second);
}

TEST(CasePagePlay, ThePageShowsWhenTheSleuthLastMoved) {
    const SteppedServerClock clock;
    Play play;
    // The play starts at minute 0, the sleuth moves at minute 1 and the player leaves at minute 2.
    // Three different times show that the page takes the time of the move.
    clock.nextMinute();
    arriveAt(*Global::sleuthToPlayAs, play.id("Chapel", "location"));
    play.settle();
    const Text moved = server::toLocalTime(server::timeNow());
    clock.nextMinute();
    play.leave();
    pressPlay(play);
    const Text line = TextIDs::getText(TextIDs::DateLastPlayed) + ": " +
                      UtilityFunctions::formatStamp(TextIDs::DateAndTimeInFigures, moved);
    EXPECT_PRED_FORMAT2(testing::IsSubstring, line.str(), wordsOn(play.find("caseInfo")));
}

// While the server deletes a play, another page of the same story takes the place of the first one. It must
// not offer the play.
TEST(CasePagePlay, APlayThatIsBeingDeletedIsNotOfferedOnAnotherPage) {
    Play play;
    play.leave();
    pressPlay(play);
    clickAll(play, {"delete"});
    // A plain click without settle(), so the server's answer is still to come while the pages are
    // exchanged.
    play.click("Confirm");
    play.stage->removeChildNamed("caseInfo");
    play.stage->addChild(make<CaseInfo>(play.story(), true));
    EXPECT_FALSE(play.find("continue"));
    play.settle();
    pressPlay(play);
    EXPECT_FALSE(play.find("continue"));
}

TEST(CasePagePlay, AnIncompletePartyIsNotOfferedAsASavedGame) {
    for (const bool goesBack : {false, true}) {
        // Each round has its own connection, made before the game that uses it.
        const auto connection = make<SimulatedConnection>(3);
        Play play({.story = "two-on-the-stairs", .begins = false});
        pressPlay(play);
        clickAll(play, {"Ben Okoro", "Ida Brandt"});
        int joining = 0;
        // Lets the first sleuth join. When the call for the second one starts, the connection
        // begins to lose every transfer, so the play stays with half its party.
        connection->whenStarted = [&](const Transfer& transfer) {
            joining += transfer.address.str().ends_with("sleuthInstanceCreateInit.php");
            if (joining < 2) return;
            connection->quality = {.name = "cut", .losesOneIn = 1, .lossShowsAfter = 100};
            if (goesBack) supersede(Life::play); // as if the player had gone back and begun another story
        };
        play.click("play");
        play.pass(500);
        // A player who has gone on to another story must not be bothered with a message about this
        // one.
        EXPECT_EQ(all<MessageBox>(play.stage).size(), goesBack ? 0u : 1u);
        EXPECT_EQ(play.server.requests("createSleuthInstance").at(0)["sleuthId"], play.id("Ben Okoro"));
        EXPECT_TRUE(play.server.requests("deleteSavedGame").empty())
            << "the call that deletes the incomplete play gets lost too";
        // The callback goes first: `joining` stays at 2, so any further transfer would cut the
        // connection again.
        connection->whenStarted = {};
        connection->quality = {};
        play.waitUntil(&Saves::areAllAnswered);
        play.restart(false);
        // The row of the sleuth who did join is still there. Without this check, the missing
        // "continue" below could simply mean that nothing was saved.
        EXPECT_FALSE(SleuthInstance::sleuthInstanceDictionary.empty());
        pressPlay(play);
        EXPECT_FALSE(play.find("continue"));
    }
}

TEST(CasePagePlay, APartyIsCreatedContinuedAndDeleted) {
    Play play({.story = "two-on-the-stairs", .begins = false});
    pressPlay(play);
    clickAll(play, {"Ben Okoro", "Ida Brandt", "play"});
    ASSERT_TRUE(MainScreenDynamic::shown());
    // Two chosen sleuths and the two companions that the story adds.
    EXPECT_EQ(Global::getGameSleuths().size(), 4u);
    // The player plays as the sleuth chosen last.
    EXPECT_EQ(Global::sleuthToPlayAs->sleuthName, "Ida Brandt");

    play.restart(false);
    pressPlay(play);
    EXPECT_TRUE(wordsOn(play.find("caseInfo")).starts_with("Ida Brandt"));
    clickAll(play, {"otherSavedGames"});
    // Of the four sleuths, Ida Brandt is offered by "continue" and two are locked, which leaves
    // Ben Okoro.
    const auto others = all<SleuthToResume>(play.stage);
    ASSERT_EQ(others.size(), 1u) << "locked companions are not offered";
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "Party: Ida Brandt, Ben Okoro", wordsOn(others[0]));
    play.savePicture("case_page_party");
    others[0]->send("click");
    clickAll(play, {"Continue"});
    ASSERT_TRUE(MainScreenDynamic::shown());
    EXPECT_EQ(Global::getGameSleuths().size(), 4u);
    EXPECT_EQ(Global::sleuthToPlayAs->sleuthName, "Ben Okoro");
    play.restart();
    EXPECT_EQ(Global::sleuthToPlayAs->sleuthName, "Ben Okoro") << "the player has continued with this sleuth";

    play.leave();
    EXPECT_EQ(CaseLibraryInfo::libraryInfoDict.size(), 1u);
    // Compared as text, which works because the date begins with the year.
    EXPECT_GT(play.story()->CaseClass->lastPlayed, Text("2000"));
    pressPlay(play);
    clickAll(play, {"delete"});
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "Ben Okoro, Ida Brandt", wordsOn(play.find("question")));
    play.savePicture("case_page_delete_party");
    clickAll(play, {"Cancel", "deleteAll", "Confirm"});
    // One request for each sleuth of the party, companions included.
    EXPECT_EQ(play.server.requests("deleteSavedGame").size(), 4u);
    EXPECT_EQ(all<SleuthSelect>(play.stage).size(), 2u);
    EXPECT_TRUE(CaseLibraryInfo::libraryInfoDict.empty());

    // The story is read again at the restart, so the change counts from then on.
    play.replaceInFile("story.lua", "companions = true", "companions = false");
    play.restart(false);
    EXPECT_TRUE(CaseLibraryInfo::libraryInfoDict.empty());
    EXPECT_LT(play.story()->CaseClass->lastPlayed, Text("2000"));
    pressPlay(play);
    EXPECT_FALSE(play.find("continue"));
    clickAll(play, {"Ben Okoro", "Ida Brandt", "play"});
    EXPECT_EQ(Global::getGameSleuths().size(), 2u)
        << "the story doesn't add its own sleuths to the party any more";
}
