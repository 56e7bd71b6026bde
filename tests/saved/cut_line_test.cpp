/*
 * Checks that no progress is lost silently when the connection fails, is slow, or the session has
 * ended. The tests put a `SimulatedConnection` under a real play, spoil its quality once the play
 * has started, act through scripts or calls, and let simulated time pass. Most then restore the
 * line and wait for `Saves::areAllAnswered`. The connection is created before the play, so it also
 * outlives it.
 */
#include "account/account_calls.h"
#include "app/texts.h"
#include "case/state/clue_instance.h"
#include "case/state/entity_unlock.h"
#include "case/state/rapport.h"
#include "case/talk/small_talk_responses.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/saves.h"
#include "play/upper_layers.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "tests/rough/simulated_connection.h"
#include "tests/script/scripts.h"
#include "tests/support/given_settings.h"
#include "tests/support/play.h"

namespace {

// Everything is lost, and the loss shows only after a minute. Within the first eleven seconds no
// call has failed yet, so a warning then can come only from the missing answer.
constexpr SimulatedConnection::Quality SILENT{.name = "silent", .losesOneIn = 1, .lossShowsAfter = 60'000};

} // namespace

TEST(CutLine, WhatThePlayerDoesDuringAnOutageIsSavedLater) {
    const auto line = make<SimulatedConnection>(1);
    Play play;
    // Gives the later `resetSmallTalkQuestions` something to delete. Without these questions, the
    // check for an empty dictionary would prove nothing.
    for (const auto& response : SmallTalkResponses::smallResponseDictionary)
        SleuthInstanceQuestion::ask(response->smallTalkQuestionID);
    play.settle();
    ASSERT_FALSE(SleuthInstanceQuestion::sleuthInstanceQuestionsDictionary.empty());

    run(spelled("?chapterSetNextAndGoto(Chapter.The_Reckoning)"));
    play.pass(1000);

    int started = 0;
    // Set only now, so that the calls made while the play was starting aren't counted.
    line->whenStarted = [&](const Transfer&) { ++started; };
    line->quality = {.name = "cut", .losesOneIn = 1, .lossShowsAfter = 100};
    play.click("closeButton"); // begins the chapter
    run(spelled("?makeClueKnown(Clue.Cut_Rope) ?makeLocationKnown(Location.Old_House) "
                "?moveItem(Item.Coins, Location.Hall) ?changeGUITheme(Theme.Night)"));
    for (const char* person : {"Ada_Quill", "Tom_Reed", "Edgar_Voss"})
        run(Text(" Effects.resetSmallTalkQuestions(People.") + person + ")");
    EXPECT_TRUE(SleuthInstanceQuestion::sleuthInstanceQuestionsDictionary.empty());
    // Ten minutes. A loss shows after 100 ms, so one call repeated without pauses could start
    // about 6,000 times; fewer than 100 starts means that the pauses grow.
    play.pass(600'000);
    EXPECT_FALSE(Saves::areAllAnswered());
    EXPECT_LT(started, 100) << "only one call at a time tests the connection, with growing pauses";
    line->quality = {};
    play.waitUntil(&Saves::areAllAnswered);
    closeBoxes(play);
    play.restart(); // also checks that everything is as it was
}

TEST(CutLine, AfterTenSecondsWithoutAnswersThePlayerIsWarnedOnce) {
    const GivenSettings mailbox{"--bugReportEmail=bugs@dellbrine.example"};
    const struct {
        const char *name, *language, *title;
        int width, height;
        bool isPhone;
    } cases[] = {{"desktop", "1", "Not saved yet", 1280, 800, false},
                 {"phone", "1", "Not saved yet", 1110, 500, true},
                 {"phone-german", "2", "Noch nicht gespeichert", 900, 500, true},
                 {"desktop-german", "2", "Noch nicht gespeichert", 1280, 800, false}};
    for (const auto& [name, language, title, width, height, isPhone] : cases) {
        const auto line = make<SimulatedConnection>(1);
        Play play({.languageID = language, .width = width, .height = height, .isPhone = isPhone});
        // The play has loaded over a good line by now. From here on nothing gets through.
        line->quality = SILENT;
        run(spelled("?makeClueKnown(Clue.Cut_Rope)"));
        // Nine seconds are still too early for the warning, and two more bring the total to
        // eleven, just past the limit of ten.
        play.pass(9'000);
        EXPECT_EQ(closeBoxes(play).size(), 0u);
        play.pass(2'000);
        play.savePicture(std::string("not-saved-yet-") + name);
        EXPECT_EQ(closeBoxes(play), std::vector<std::string>{title});
        // Another unsaved change in the same outage must not bring up a second window, even after
        // two minutes.
        run(spelled("?makeClueKnown(Clue.Barrow_Tracks)"));
        play.pass(120'000);
        EXPECT_EQ(closeBoxes(play).size(), 0u);

        // If the player leaves the play now, a window says that the game isn't connected, and asks them to
        // keep the game open. The game also logs the window's message as an error. This message contains the
        // address for bug reports.
        play.expectError("bugs@dellbrine.example");
        UpperLayers::quitToStore();
        play.pass(120'000);
        EXPECT_NE(wordsOn(play.stage).find(TextIDs::getText(TextIDs::KeepTrying).str()), std::string::npos);
        play.savePicture(std::string("not-connected-") + name);
        // The line has to work again before the play goes out of scope, so that the waiting saves
        // can be answered.
        line->quality = {};
        play.waitUntil(&Saves::areAllAnswered);
    }
}

// Each save alone is answered in time, but the last ones have to wait for the others.
TEST(CutLine, SavesThatTakeTooLongTogetherWarnThePlayerToo) {
    const auto line = make<SimulatedConnection>(1);
    Play play;
    // Even if a call and its answer both take the longest way, that is 8 seconds and below the
    // limit of ten. Eight saves that wait for one another take longer together.
    line->quality = {.name = "slow", .longestWay = 4000};
    run(spelled("for i = 1, 8 do ?setFlag(Flag.Walks, i) end"));
    play.pass(11'000);
    EXPECT_EQ(closeBoxes(play).size(), 1u);
    play.waitUntil(&Saves::areAllAnswered);
}

TEST(CutLine, APlayDeletedByAGuestIsNotMovedToTheAccount) {
    const auto line = make<SimulatedConnection>(1);
    Play play;
    line->quality = {.name = "cut", .losesOneIn = 1, .lossShowsAfter = 100};
    SvrGameInstanceDelete::runUntilAnswered(Global::currentCaseInstance);
    // Long enough for the first attempt to fail, as a loss shows after 100 ms. The deletion is
    // therefore still pending when the login starts.
    play.pass(200);
    line->quality = {};
    make<SvrMainLogin>("anna", "secret")->runServerCall();
    play.pass(2000);
    const auto operations = play.server.received();
    // Gives the position of the first such call, or the number of calls if there was none. A
    // missing login would thus pass the first check below, so the second one makes sure that it
    // was received.
    const auto at = [&](const char* one) { return std::ranges::find(operations, one) - operations.begin(); };
    EXPECT_LT(at("deleteSavedGame"), at("checkLogin"));
    EXPECT_LT(at("checkLogin"), std::ssize(operations));
}

TEST(CutLine, AnEndedSessionTellsThePlayerThatNothingIsSaved) {
    Play play;
    play.expectError("can't be handled"); // the log reports the refused saves
    // Swaps in a token that the server doesn't know, and keeps the real one for later.
    const Text token = std::exchange(Global::currentAccessToken, "of before");
    run(spelled("?makeClueKnown(Clue.Cut_Rope) ?makeClueKnown(Clue.Barrow_Tracks)"));
    play.settle();
    play.savePicture("session-ended");
    // Two saves were refused, but exactly one window may appear.
    EXPECT_EQ(closeBoxes(play), std::vector<std::string>{"Your game isn’t being saved"});

    // With the real token back, the logout that follows comes from the prepared answer alone.
    Global::currentAccessToken = token;
    // The server refuses the call for the catalogue.
    play.server.answerWith("Rk7WmPx3bNe9", {{"result", "0"}, {"message", "700131"}});
    play.expectError("You’ve been logged out"); // the text of this window is logged as an error
    UpperLayers::quitToStore();
    play.settle();
    EXPECT_NE(wordsOn(play.stage).find("You’ve been logged out"), std::string::npos);
    play.savePicture("session-ended-hub");
    // The two clues were refused by the server, so a reloaded play would lack them and couldn't
    // match this one.
    play.mustComeBackTheSame = false;
}
