// Tests of leaving a play and continuing it. The player must find the play as it was. A chapter's text, an
// ending or a picture usually opens again if the player hadn't closed it yet.
#include "case/model/chapter.h"
#include "core/global.h"
#include "core/saves.h"
#include "platform/storage.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/main_game_data.h"
#include "play/pop_ups/media_display.h"
#include "play/solve/case_reward_screen.h"
#include "script/game_time.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/play/chapters/reader.h"
#include "tests/rough/simulated_connection.h"
#include "tests/script/scripts.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

// Adds to Reader the step that many tests here repeat: stop a play in one of several ways and get
// it back. A test brings a play to some point, calls comeBack and then compares the words on the
// screen, the open pictures and the flags. The flags often serve as counters, so a script that
// runs twice shows up as a wrong number.
class ComingBack : public Reader {
public:
    using Reader::Reader;

    // `killed` calls restart, and `left` leaves the play and resumes it. The other two don't leave
    // the play but make the game replace its main screen. Where a test traces the way, the log
    // shows a number: 0 is `killed` and 3 is `inAnotherLanguage`.
    enum Way { killed, left, inAnotherTheme, inAnotherLanguage };
    // The tests loop over this list and not over the enum, so a new way needs an entry here and a
    // branch in comeBack. Without the branch, comeBack would wait for a new screen that nothing
    // creates.
    static constexpr Way WAYS[] = {killed, left, inAnotherTheme, inAnotherLanguage};

    // The first two ways hand over to inherited methods and return early. The other two go on to
    // the wait at the end, because the new main screen may not be there as soon as the change has
    // been asked for. This method doesn't turn mustComeBackTheSame on again, so the play stays
    // without that check after the first return.
    void comeBack(Way way) {
        // The play may change when it is continued, because the next chapter's changes are applied then, or a
        // script counts the sessions.
        mustComeBackTheSame = false;
        pass(0);
        if (way == killed) return restart();
        if (way == left) return leave(), resume();
        // Must be read before the change below. The wait ends when the current screen differs from
        // this one, so reading it later could make the test wait for a second change.
        const Ref<MainScreenDynamic> old = Global::mainScreenDynamic;
        // Picks a theme that isn't the current one, because a test may come back several times and
        // some scripts have already switched to Night. From Night it goes to Harbour_Dawn, from
        // any other theme to Night.
        if (way == inAnotherTheme)
            run(Global::UIController->currentThemeID == id("Night")
                    ? "Effects.changeGUITheme(Theme.Harbour_Dawn)"
                    : "Effects.changeGUITheme(Theme.Night)");
        // No language is set here. Loading all the data of the cases again stands in for the
        // change.
        if (way == inAnotherLanguage) MainGameData::LoadAllCaseData(true);
        // Checks for null too, because an empty pointer also differs from the old screen and would
        // end the wait before the new one exists.
        waitUntil([&] { return Global::mainScreenDynamic && Global::mainScreenDynamic != old; });
        settle();
    }
};

// A story with three chapters. A quiz opens when the player first tries to end chapter "One"; at later tries,
// the script `onMayEnd` does nothing. The flag "Runs" counts how often the script of that chapter's outro has
// run.
PlayOptions chapters(const std::string& hooks = "") {
    // The answer to "Early" decides how chapter "One" goes on. The outro's script sets the result
    // Fine in both cases, but chooses chapter "Two" only for answer 1, "Yes". After "No" there is
    // no next chapter, so the result becomes the ending of the whole play. The flag "Entered"
    // becomes 2 when the changes of chapter "Two" are applied, which is how the tests notice them.
    return withPlot(ONE_QUESTION + std::string(R"lua(
        chapter "One" { quiz = "Early", outro = "One ends.",
            onMayEnd = { start = "Effects.conditionsHaveBeenMet() Effects.chapterRequiresQuiz() Effects.gotoState(State.Over)",
                         Over = "" },
            onOutro = [[ Effects.incrementFlag(Flag.Runs, 1) Effects.setChapterResult(Solution.Fine)
                         if Effects.getQuestionAnswer(Question.Early) == 1 then Effects.chapterSetNext(Chapter.Two) end ]] }
        chapter "Two" { intro = "Two begins.", outro = "Two ends.", changes = { { "Entered", value = 2 } } }
        chapter "Three" { intro = "Three begins." }
        question "Early" { text = "So soon?", oneOf = { "Yes", "No" }, last = true })lua"),
                    hooks);
}

// Suits a quiz with one question, because the button for the final answer has to be there right
// after the first answer. It stops at whatever follows the quiz, such as the outcome, and leaves
// that open.
void takeQuiz(ComingBack& play, const char* answer) {
    play.solve();
    play.press("solveButton");
    play.answer(answer);
    play.press("finalAnswerButton");
}

} // namespace

TEST(ComingBack, ABriefingOpensAgainUntilThePlayerClicksStart) {
    for (const auto way : ComingBack::WAYS) {
        SCOPED_TRACE(way);
        auto options = withPlot(ONE_QUESTION + std::string("chapter 'One' { intro = 'Go.' }"),
                                "onBriefingClosed = 'Effects.incrementFlag(Flag.Runs, 1)', onSolve = "
                                "'Effects.setCaseResult(Solution.Fine)'");
        // Keeps the briefing open when the play starts, so that the test can come back to it
        // before it is closed.
        options.keepsBriefing = true;
        ComingBack play(options);
        play.comeBack(way);
        EXPECT_EQ(play.read(), "The Missing Bell|Introduction|It begins.|Start");
        play.press("goToMapButton");
        EXPECT_EQ(play.read(), "One");
        // The briefing has been on the screen twice by now, but its script belongs to the closing,
        // which happened once.
        EXPECT_EQ(play.flag("Runs"), 1);
        play.comeBack(way);
        EXPECT_FALSE(play.reads("Start"));
    }
}

TEST(ComingBack, AChangeOfChaptersGoesOnWhereItWasLeft) {
    for (const auto way : ComingBack::WAYS) {
        SCOPED_TRACE(way);
        auto options = chapters();
        options.files["extra.lua"] = "media 'Poster' { file = 'pictures/bell.svg' }";
        ComingBack play(options);
        takeQuiz(play, "Yes");
        // The picture opens on top of the outcome. After the return both are still to come, and
        // closing the picture must lead back to the outcome and not past it.
        play.run("Effects.showMedia(Media.Poster)");
        play.comeBack(way);
        ASSERT_EQ(all<MediaDisplay>(play.stage).size(), 1u);
        play.close();
        play.comeBack(way);
        EXPECT_EQ(play.read(), "The outcome|All is well.|Go on");
        play.press("endButton");
        play.comeBack(way);
        EXPECT_EQ(play.read(), "One ends.");
        // While the outro is open, the player has no menus and so can't go on investigating
        // between two chapters.
        EXPECT_FALSE(play.hasMenus());
        play.close();
        EXPECT_EQ(play.read(), "Two");
        // The play has been continued three times since the quiz. Runs is still 1, so opening the
        // outro again didn't run its script again, and Entered is 2, so the next chapter's changes
        // have arrived.
        EXPECT_EQ(std::pair(play.flag("Runs"), play.flag("Entered")), std::pair(1, 2));
        play.comeBack(way);
        // Looks for a part of the text, not the whole, because either the card "Two" or the intro
        // "Two begins." may be open after the return.
        EXPECT_TRUE(play.reads("Two"));
        EXPECT_EQ(play.flag("Entered"), 2);
        EXPECT_EQ(Switches::quiz.answers.size(), 1u)
            << "the answers are kept, because later scripts can read them";
    }
}

TEST(ComingBack, AnOutroOpensAgainWhetherOrNotTheNextChapterHasBegun) {
    // Not every combination is tried. Each way occurs at least once, and `killed` occurs with both
    // states of the next chapter.
    const std::pair<ComingBack::Way, bool> cases[] = {{ComingBack::killed, true},
                                                      {ComingBack::killed, false},
                                                      {ComingBack::left, true},
                                                      {ComingBack::inAnotherTheme, false},
                                                      {ComingBack::inAnotherLanguage, true}};
    for (const auto& [way, isBegun] : cases) {
        SCOPED_TRACE(std::to_string(way) + " " + std::to_string(isBegun));
        ComingBack play(chapters());
        // Only the requests between this line and the release fail. The chapter then hasn't begun
        // when the player leaves, but a later attempt can succeed.
        if (!isBegun) play.server.fail("chapterInstanceUpdate");
        play.run("Effects.chapterSetNextAndGoto(Chapter.Three)");
        play.server.release("chapterInstanceUpdate");
        play.comeBack(way);
        EXPECT_EQ(play.isIn("Three"), isBegun);
        EXPECT_EQ(play.read(), "One ends.");
        play.close();
        // If the next chapter still hasn't begun, closing the outro may bring a message first. The
        // player closes it, tries to solve the case again and closes what opens then. After that,
        // both cases have to arrive at the card "Three".
        if (play.reads("not ready yet")) play.close(), play.solve(), play.close();
        EXPECT_EQ(play.read(), "Three");
        EXPECT_EQ(play.flag("Runs"), 1);
        EXPECT_FALSE(Switches::chapterTransition.doingTransition);
        // Two views are left to close, the card "Three" and the intro "Three begins." After that,
        // nothing may open at the next return.
        play.close();
        play.close();
        play.comeBack(way);
        EXPECT_EQ(play.read(), "");
        EXPECT_TRUE(play.isIn("Three"));
    }
}

TEST(ComingBack, ChapterChangesThatWereNotSavedAreAppliedAgain) {
    ComingBack play(chapters());
    // The chapter itself can begin, but the flags it changes can't be saved. The play on the
    // server is then in chapter "Two" without the value of Entered.
    play.server.fail(ScriptFlagInstance::kind.systemCall);
    play.run("Effects.chapterSetNextAndGoto(Chapter.Two)");
    // Three views follow each other: the outro of "One", the card "Two" and the intro of "Two".
    for (int view = 0; view < 3; ++view) play.close();
    play.server.release(ScriptFlagInstance::kind.systemCall);
    play.comeBack(ComingBack::killed);
    EXPECT_EQ(play.flag("Entered"), 2);
    // The player had closed this card before, but it opens again, because the beginning of the
    // chapter is repeated when its changes weren't saved.
    EXPECT_EQ(play.read(), "Two");
    play.comeBack(ComingBack::killed);
    // The card was shown but not closed, and yet the intro comes now. A card that has been shown
    // isn't repeated, while an intro stays due until it is closed.
    EXPECT_EQ(play.read(), "Two begins.");
}

TEST(ComingBack, ChapterChangesThatWereSavedLateAreNotAppliedAgain) {
    // The places where the player is when the late saves get through. Each one has its own branch
    // below.
    enum { inThePlay, inTheHub, atTheEndOfTheProgram };
    for (const auto place : {inThePlay, inTheHub, atTheEndOfTheProgram}) {
        SCOPED_TRACE(place);
        // Declared before the play, so it is destroyed after it and is there for as long as the
        // play can send something.
        const auto line = make<SimulatedConnection>(1);
        ComingBack play(chapters());
        play.run("Effects.chapterSetNextAndGoto(Chapter.Two)");
        // From here on, one message in one is lost, so nothing gets through. The chapter was asked
        // for before this, while the line still worked.
        line->quality = {.name = "cut", .losesOneIn = 1, .lossShowsAfter = 100};
        for (int view = 0; view < 3; ++view) play.close();
        // The value 7 differs from the 2 that the chapter sets, so the check at the end can tell a
        // flag that was kept from changes that were applied a second time. The new theme also
        // replaces the main screen while saves are still waiting.
        play.run("Effects.setFlag(Flag.Entered, 7) Effects.changeGUITheme(Theme.Night)");
        // Longer than the 100 after which a loss shows, so the game has noticed the failures
        // before the line works again.
        play.pass(200);
        line->quality = {};
        if (place == inThePlay) play.waitUntil(&Saves::areAllAnswered);
        if (place == inTheHub) play.leave();
        // The saves are finished first and the data on the device is written after them, so that
        // it can take the outcome of the late saves into account.
        if (place == atTheEndOfTheProgram) Saves::finish(30'000), LocalPlayData::saveNow();
        play.comeBack(ComingBack::killed);
        EXPECT_EQ(play.flag("Entered"), 7);
        EXPECT_EQ(play.read(), "");
    }
}

// The player closes the outro and then ends the program, before the server has begun the next chapter.
TEST(ComingBack, NoChapterCardOpensWhileTheProgramEnds) {
    const auto line = make<SimulatedConnection>(1);
    ComingBack play(chapters());
    takeQuiz(play, "Yes");
    play.pass(600);
    play.press("endButton");
    play.pass(600);
    play.click("closeButton");
    // Nothing lets time pass between the click and this call, so the change of chapters is still
    // under way. It is finished before the saves, so that saves it makes are covered by the next
    // call.
    GoToNextChapter::finishInterrupted();
    Saves::finish(30'000);
    play.comeBack(ComingBack::killed);
    EXPECT_EQ(play.flag("Entered"), 2);
    // The outro was closed but is back, with the card still behind it. Had the card opened while
    // the program ended, it would count as shown, and the player would miss it now.
    EXPECT_EQ(play.read(), "One ends.");
    play.close();
    EXPECT_EQ(play.read(), "Two");
}

TEST(ComingBack, ChapterChangesAreNotAppliedAgainAfterPlayingOnAnotherDevice) {
    ComingBack play(chapters());
    play.mustComeBackTheSame = false;
    // The device keeps its note about a play in the storage "owed", under a space followed by the
    // play's ID.
    const Text key = " " + Global::currentCaseInstance;
    play.run("Effects.chapterSetNextAndGoto(Chapter.Two)");
    play.leave(); // while the outro of "One" is open
    const Text noteHere = Storage("owed").text(key);
    // Without its note, the storage looks like that of another device. Putting the note back later
    // returns the player to the first device, which knows nothing of what happened in between.
    Storage("owed").clear();
    play.resume();
    EXPECT_EQ(play.flag("Entered"), 2);
    play.run("Effects.setFlag(Flag.Entered, 7)");
    play.leave();
    Storage("owed").setText(key, noteHere);
    play.resume();
    // The old note dates from before the changes were applied here. Applying them again because of
    // it would not leave the flag at 7. The outro opens again, though, because the note still
    // lists it.
    EXPECT_EQ(play.flag("Entered"), 7);
    EXPECT_EQ(play.read(), "One ends.");
}

TEST(ComingBack, ADateForTheNextChapterIsKeptUntilItsIntroIsClosed) {
    for (const auto way : ComingBack::WAYS) {
        SCOPED_TRACE(way);
        ComingBack play(chapters());
        play.run(
            "Effects.setChapterDateTimeOverride(5, 5, 1926, 21, 30, 4) Effects.setOverrideDay('Moonday')");
        // The first return comes before the change of chapters, to check that the date is also
        // kept while the player goes on in chapter "One".
        play.comeBack(way);
        EXPECT_EQ(Switches::lasting.dayOverride, Text("Moonday"));
        play.run("Effects.chapterSetNextAndGoto(Chapter.Three)");
        // Goes by what is on the screen and not by a fixed number of views, because a card that
        // has been shown may be skipped after a return. In each round the hour must not be 21 yet.
        // Once the intro is closed, the fifth value of the command's date, 30, and the fourth, 21,
        // may apply, and the hour is checked.
        while (!play.read().empty()) {
            EXPECT_NE(GameTime::getCurrentDate(GameTime::HOUR), 21);
            play.comeBack(way);
            play.close();
        }
        EXPECT_EQ(GameTime::getCurrentDate(GameTime::HOUR), 21);
    }
}

TEST(ComingBack, AnEndingOpensAgainUntilThePlayerLeavesIt) {
    const auto force = [](ComingBack& play) { play.run("Effects.endCaseWithResult(Solution.Fine)"); };
    const auto forceInTheme = [](ComingBack& play) {
        play.run("Effects.endCaseWithResult(Solution.Fine) Effects.changeGUITheme(Theme.Night)");
    };
    const auto solve = [](ComingBack& play) { takeQuiz(play, "Yes"); };
    // With "No", the outro's script chooses no next chapter, so the outcome of the first chapter
    // is the ending of the play.
    const auto endTheFirstChapter = [](ComingBack& play) { takeQuiz(play, "No"); };
    // The script of onSession counts in Entered how often a session begins. The theme changes in
    // the script that chooses the ending, so the ending also has to survive a new main screen
    // before the test comes back.
    const std::string hooks = "onSession = 'Effects.incrementFlag(Flag.Entered, 1)', onSolve = "
                              "'Effects.setCaseResult(Solution.Fine) Effects.changeGUITheme(Theme.Night)'";
    const PlayOptions withoutChapters = withPlot(ONE_QUESTION, hooks);
    const struct {
        ComingBack::Way way;
        std::function<void(ComingBack&)> reachEnding;
        PlayOptions options;
    } cases[] = {{ComingBack::killed, force, withoutChapters},
                 {ComingBack::killed, endTheFirstChapter, chapters(hooks)},
                 {ComingBack::left, solve, withoutChapters},
                 {ComingBack::inAnotherTheme, solve, withoutChapters},
                 {ComingBack::inAnotherLanguage, forceInTheme, withoutChapters}};
    for (const auto& [way, reachEnding, options] : cases) {
        SCOPED_TRACE(&reachEnding - &cases[0].reachEnding);
        ComingBack play(options);
        reachEnding(play);
        play.settle();
        play.pass(600);
        EXPECT_TRUE(play.reads("All is well."));
        const int sessions = play.flag("Entered");
        play.comeBack(way);
        EXPECT_TRUE(play.reads("All is well."));
        EXPECT_TRUE(Global::mainScreenDynamic->isInSolveResultMode());
        // Opening an ending again doesn't count as a new session, so the number stays as it was
        // before the return.
        EXPECT_EQ(play.flag("Entered"), sessions);
        play.pass(600);
        play.press("endButton");
        play.pass(1000);
        play.click(Point{5, 5});
        // "caseInfo" on the stage is the sign that the player is out of the play. The restart
        // after it must not bring the ending back.
        play.waitUntil([&] { return bool(play.stage->childNamed("caseInfo")); });
        play.restart();
        EXPECT_EQ(play.read(), "");
    }
}

TEST(ComingBack, ARewardIsGivenOnlyOnceIfTheEndingOpensAgain) {
    ComingBack play(
        withPlot(ONE_QUESTION + std::string("reward 'Bell' { picture = 'pictures/bell.svg' } ending 'Rich' { "
                                            "text = 'Rich.', rewards = { 'Bell' } }")));
    // The server doesn't learn of the ending, so only the device can know that it has to open
    // again.
    play.server.fail("endCaseInstance");
    play.run("Effects.endCaseWithResult(Solution.Rich)");
    play.server.release("endCaseInstance");
    for (int time = 0; time < 2; ++time) {
        play.pass(600);
        play.press("endButton");
        EXPECT_TRUE(play.find("reward"));
        // The first round asks for the reward once. In the second round the reward is shown again,
        // but no request may follow the return.
        EXPECT_EQ(play.server.requests("createSleuthFurnishing").size(), time == 0 ? 1u : 0u);
        play.comeBack(ComingBack::killed);
    }
    EXPECT_TRUE(play.reads("Rich."));
    EXPECT_EQ(Global::sleuthToPlayAs->caseResultId, play.id("Rich"))
        << "the server has saved the ending by now";
}

TEST(ComingBack, PicturesAndTutorialsOpenAgainUntilThePlayerClosesThem) {
    for (const auto way : ComingBack::WAYS) {
        SCOPED_TRACE(way);
        auto options = chapters();
        // Each script adds another power of ten, so the sum shows which of them have run. For
        // example, 11 means "Lesson" and "Poster" once each, without "Reverse".
        options.files["extra.lua"] =
            R"lua(clue "Lesson" { text = "Walk.", onShow = "Effects.incrementFlag(Flag.Runs, 1)" }
            media "Poster" { file = "pictures/bell.svg", onEnd = "Effects.incrementFlag(Flag.Runs, 10)" }
            media "Reverse" { file = "pictures/ledger.svg", onEnd = "Effects.incrementFlag(Flag.Runs, 100)" })lua";
        ComingBack play(options);
        play.run("Effects.displayTutorial(Clue.Lesson) Effects.showMedia(Media.Poster)");
        play.comeBack(way);
        ASSERT_EQ(all<MediaDisplay>(play.stage).size(), 1u);
        EXPECT_TRUE(play.reads("Walk."));
        // Both are on the screen for the second time, but neither is closed. Even the script
        // onShow of the tutorial hasn't counted yet. After the two closings below, the sum is 1 +
        // 10 = 11.
        EXPECT_EQ(play.flag("Runs"), 0);
        play.close();
        play.close();
        EXPECT_EQ(play.flag("Runs"), 11);
        play.comeBack(way);
        EXPECT_FALSE(play.find("closeButton"));
        EXPECT_EQ(run("return Effects.getSeenCount(Media.Poster)"), "1");

        // The two pictures come one after the other. Closing "Poster" brings "Reverse", and each
        // has to survive a return while it is open.
        play.run("Effects.showTriggerMedia(Media.Poster, Media.Reverse, 0, 0)");
        for (const char* picture : {"Poster", "Reverse"}) {
            play.comeBack(way);
            ASSERT_EQ(all<MediaDisplay>(play.stage).size(), 1u);
            EXPECT_EQ(all<MediaDisplay>(play.stage)[0]->mediaID, play.id(picture, "media"));
            play.close();
        }
        // This is 11 + 100. The picture "Poster" was closed a second time, but its script added
        // nothing, or the sum would be 121.
        EXPECT_EQ(play.flag("Runs"), 111);

        // The same picture is due twice. Closing it once must remove one entry and not both.
        for (int times = 0; times < 2; ++times) play.run("Effects.showMedia(Media.Poster)");
        play.close();
        play.comeBack(way);
        EXPECT_EQ(all<MediaDisplay>(play.stage).size(), 1u) << "the player has closed only one of two";
        play.close();
        play.comeBack(way);
        EXPECT_TRUE(all<MediaDisplay>(play.stage).empty());
    }
}

TEST(ComingBack, ATutorialOpensAgainInTheSameCorner) {
    ComingBack play({.files = {{"extra.lua", "clue 'Lesson' { text = 'Walk.' }"}}});
    play.run("Effects.displayTutorialNonCenter(Clue.Lesson, 'topleft')");
    // Kept as a position on the stage, because the panel found after the restart is another one
    // and can be compared only by where it is.
    const Point corner = play.find("tutorialPanel")->toStage({0, 0});
    play.comeBack(ComingBack::killed);
    EXPECT_EQ(play.find("tutorialPanel")->toStage({0, 0}).x, corner.x);
    EXPECT_EQ(play.find("tutorialPanel")->toStage({0, 0}).y, corner.y);
}

TEST(ComingBack, AWrongEndingAndItsPictureOpenAgainUntilThePlayerTriesAgain) {
    const std::string plot = std::string(ONE_QUESTION) + "media 'Poster' { file = 'pictures/bell.svg' }";
    // Judges an answer in both kinds of plot, as onSolve of the story or as onOutro of the
    // chapter. Answer 1 leads to the ending Fine. For any other, resetQuiz lets the player try
    // again, and the picture opens along with the ending Poor.
    const std::string judge = R"lua([[
        if Effects.getQuestionAnswer(Question.First) == 1 then return Effects.setCaseResult(Solution.Fine) end
        Effects.resetQuiz() Effects.showMedia(Media.Poster) Effects.setCaseResult(Solution.Poor) ]])lua";
    const std::string hooks = "onSession = 'Effects.incrementFlag(Flag.Entered, 1)', onSolve = " + judge;
    // The script `onMayEnd` allows the quiz only once. After a wrong answer, the game doesn't ask it again.
    const std::string chapter = R"lua(chapter "One" { quiz = "First", onMayEnd = { Over = "",
        start = "Effects.conditionsHaveBeenMet() Effects.chapterRequiresQuiz() Effects.gotoState(State.Over)" },
        onOutro = )lua" + judge +
                                "} chapter 'Two' {}";
    for (const auto way : ComingBack::WAYS)
        for (const bool isOfChapter : {false, true}) {
            SCOPED_TRACE(std::to_string(way) + (isOfChapter ? " chapter" : " story"));
            ComingBack play(withPlot(plot + (isOfChapter ? chapter : ""), hooks));
            takeQuiz(play, "No");
            play.comeBack(way);
            if (way == ComingBack::killed) {
                // The start and the restart make two sessions. Unlike a final ending, a wrong one
                // leaves the play going, so the restart counts.
                EXPECT_EQ(play.flag("Entered"), 2);
            }
            ASSERT_EQ(all<MediaDisplay>(play.stage).size(), 1u);
            play.close();
            play.comeBack(way);
            EXPECT_TRUE(all<MediaDisplay>(play.stage).empty());
            EXPECT_EQ(play.read(), "The outcome|Not quite.|Try again");
            play.press("endButton");
            EXPECT_TRUE(play.hasMenus());
            play.comeBack(way);
            EXPECT_EQ(play.read(), "");
            takeQuiz(play, "Yes");
            play.comeBack(way);
            // The chapter's script chooses no next chapter, so a right answer closes the case
            // there too, even though there is a chapter "Two".
            EXPECT_EQ(play.read(), "The outcome|All is well.|Close the case");
        }
}

// The script of an outro runs while the outro opens, and may start the next chapter at once.
TEST(ComingBack, AnOutroScriptThatStartsTheNextChapterRunsOnce) {
    ComingBack play(withPlot(ONE_QUESTION + std::string(R"lua(
        chapter "One" { quiz = "First", outro = "One ends.",
            onOutro = "Effects.incrementFlag(Flag.Runs, 1) Effects.chapterSetNextAndGoto(Chapter.Two)" }
        chapter "Two" {})lua")));
    takeQuiz(play, "Yes");
    // The script sets no result, so no outcome comes between the quiz and the outro. The outro
    // must also stay open although its own script has already gone on to chapter "Two".
    EXPECT_EQ(play.read(), "One ends.");
    EXPECT_EQ(play.flag("Runs"), 1);
}

// The device remembers which screens of a play the player still has to see. They usually open when the play
// is continued. This test checks two special cases:
// - The briefing is still to come, but the player has begun chapter "Two" on another device. No screen opens.
// - An ending, a tutorial and a picture are still to come, but the story no longer has them. No screen opens.
TEST(ComingBack, ValuesSavedOnTheDeviceCountOnlyIfTheyStillApply) {
    auto options = chapters();
    options.keepsBriefing = true;
    options.files["extra.lua"] =
        R"lua(clue "Lesson" { text = "Walk." } media "Poster" { file = "pictures/bell.svg" }
                                       ending "Lost" { text = "Lost." })lua";
    ComingBack play(options);
    play.mustComeBackTheSame = false;
    const Text key = " " + Global::currentCaseInstance, atTheBriefing = Storage("owed").text(key);
    ASSERT_TRUE(atTheBriefing.isSet());
    // Begins chapter "Two" on the server without going through the play's screens, as if it had
    // been done on another device.
    make<UserCreateNextChapterInstance>(play.id("Two"))->runServerCall();
    play.leave();
    // The old note is put back between leaving and resuming, when the play isn't open and can't
    // replace it with a newer one.
    Storage("owed").setText(key, atTheBriefing);
    play.resume();
    EXPECT_EQ(play.read(), "");

    play.run("Effects.endCaseWithResult(Solution.Lost) Effects.displayTutorial(Clue.Lesson) "
             "Effects.showMedia(Media.Poster)");
    // Empties the file that defines the ending, the tutorial and the picture. The note on the
    // device still names all three, and the restart has to pass over them.
    play.writeFile("extra.lua", "");
    play.restart();
    EXPECT_EQ(play.read(), "");
    EXPECT_TRUE(all<MediaDisplay>(play.stage).empty());
}
