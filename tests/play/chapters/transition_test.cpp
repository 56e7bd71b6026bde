/*
 * Plays small stories from one chapter into the next, and checks what the player sees and what is
 * saved on the way. A chapter ends by the solve button, a script or its own quiz. Then come its
 * outro, the card with the next chapter's name, that chapter's intro, and at last the menus again,
 * with texts that a chapter doesn't define left out. One server call names the next chapter and
 * another begins it, and the card waits for the second. The stories' scripts add to flags, so that
 * a script that runs twice shows up as a wrong sum.
 */
#include "case/model/chapter_entities.h"
#include "case/model/person.h"
#include "case/state/entity_unlock.h"
#include "case/state/item_instance.h"
#include "case/state/location_instance.h"
#include "case/state/map_instance.h"
#include "case/state/person_instance.h"
#include "play/chapters/chapter_changes.h"
#include "play/inventory/inventory_screen.h"
#include "play/main_game_data.h"
#include "play/upper_layers.h"
#include "script/game_time.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/play/chapters/reader.h"
#include "tests/rough/simulated_connection.h"

namespace {

// The test server holds, fails, releases and lists calls by these names. NAME_NEXT says which
// chapter follows and CREATE begins it, so a test can stop the transition at either step.
constexpr auto CREATE = "chapterInstanceUpdate", NAME_NEXT = "nextChapterInstanceUpdate";
constexpr auto SAVE_ITEM = "updateItemInstance";
constexpr auto GO_TO_TWO = "Effects.chapterSetNextAndGoto(Chapter.Two)";

// A story with three chapters. When "Two" begins, it sets the flag "Entered" to 2. "Two" may end only while
// the flag "Runs" is 9.
PlayOptions chapters(const std::string& ofFirst = "", const std::string& ofSecond = "") {
    // The two parameters land just before the closing brace of their chapter. A test can therefore
    // close the chapter itself and open a question behind it, if it leaves the question's table
    // open for that brace. The changes of "Two" ask for 99 in two flags with a smaller maximum, so
    // "Minute" becomes 41 and "Score" 40.
    return withPlot(ONE_QUESTION + std::string(R"lua(
        flag "Minute" { max = 41 }
        flag "Score" { max = 40 }
        chapter "One" { intro = "One begins.", outro = "{One ends.|Tom Reed}", )lua") +
                    ofFirst + R"lua( }
        chapter "Two" { intro = "{Two begins.|Edgar Voss}", outro = "Two ends.", changes = { { "Entered", value = 2 }, { "Minute", value = 99 }, { "Score", value = 99 } },
            onMayEnd = [[ if Effects.getFlag(Flag.Runs) == 9 then Effects.conditionsHaveBeenMet()
                          else Effects.chapterRequiresQuiz() end ]], )lua" +
                    ofSecond + R"lua( }
        chapter "Three" { intro = "Three begins.", outro = "Three ends." })lua");
}

} // namespace

// "One" has no condition for its end, so the solve button leads straight to its outro. "Two" has
// one, which is asked at each attempt. No script names a next chapter here, so the chapters follow
// in the order of the plot.
TEST(ChapterTransition, TheSolveButtonEndsAChapterOnlyIfItsOwnConditionsAreMet) {
    Reader play(chapters("onOutro = 'Effects.incrementFlag(Flag.Runs, 1)'"));
    play.solve();
    EXPECT_EQ(play.read(), "One ends.");
    EXPECT_TRUE(isKnown(TextEntity::PERSON, play.id("Tom Reed"))) << "the outro links to him";
    EXPECT_EQ(Global::mainScreenDynamic->subDisplays().size(), 1u) << "the solve screen has closed";
    EXPECT_FALSE(play.hasMenus());
    // Neither a new size nor a visit to the settings may run onOutro again, or "Runs" would be 2.
    // The play is still in "One", because the next chapter takes over when the outro is closed.
    play.resize(900, 500);
    play.lookAtSettings();
    EXPECT_EQ(play.read(), "One ends.");
    EXPECT_EQ(play.flag("Runs"), 1);
    EXPECT_TRUE(play.isIn("One"));

    play.close();
    EXPECT_EQ(play.read(), "Two");
    EXPECT_TRUE(play.isIn("Two"));
    EXPECT_EQ(play.flag("Entered"), 2);
    EXPECT_EQ(GameTime::getCurrentDate(GameTime::MINUTE), 41);
    EXPECT_EQ(wordsOn(play.find("scoreIncrement")), "+ 40");
    // The first click closes the card and the second the intro. Only then are the menus back,
    // which solve() needs.
    play.close();
    play.close();
    // "Runs" is 1 here, from the outro of "One", so onMayEnd takes its else branch. The second
    // attempt shows that a refusal doesn't count towards the end of the chapter.
    for (int attempt = 0; attempt < 2; ++attempt) {
        play.solve();
        EXPECT_TRUE(play.reads("there is more to do"))
            << "the script only asks for a quiz, but the conditions aren't met";
        play.close();
        EXPECT_TRUE(play.hasMenus());
    }
    play.run("Effects.setFlag(Flag.Runs, 9)");
    play.solve();
    EXPECT_EQ(play.read(), "Two ends.");
    play.close();
    EXPECT_EQ(play.read(), "Three");
    EXPECT_TRUE(play.isIn("Three"));
    EXPECT_EQ(ChapterInstance::chapterInstanceDict.size(), 3u);
}

// The card adds 1 and the intro adds 10, so the sum tells the scripts apart: 11 means that both
// ran once, 12 that the card's ran twice, and 21 that the intro's did.
TEST(ChapterTransition, CardAndIntroRunTheirScriptsOnceAndThenTheClockIsSet) {
    Reader play(chapters("", R"lua(onCard = "Effects.incrementFlag(Flag.Runs, 1)",
        onIntro = "Effects.incrementFlag(Flag.Runs, 10) Effects.setChapterDateTimeOverride(5, 5, 1926, 21, 30, 4)")lua"));
    play.run(GO_TO_TWO);
    // The outro and the card both have a button with this name. The second click of the pair must
    // not reach the card that has just opened.
    play.doubleClick("closeButton");
    EXPECT_EQ(play.read(), "Two") << "a double click on the outro's button doesn't close the card";
    play.lookAtSettings();
    EXPECT_EQ(play.read(), "Two");
    play.resize(900, 500);
    EXPECT_EQ(play.flag("Runs"), 1);
    // The button must have moved with the narrower stage, since the next double click has to hit
    // it.
    EXPECT_LT(play.find("closeButton")->toStage({32, 0}).x, 900);
    play.doubleClick("closeButton");
    EXPECT_EQ(play.read(), "Two begins.");
    EXPECT_TRUE(isKnown(TextEntity::PERSON, play.id("Edgar Voss"))) << "the intro links to him";
    play.resize(1280, 800);
    EXPECT_EQ(play.read(), "Two begins.");
    play.lookAtSettings();
    EXPECT_EQ(play.read(), "Two begins.");
    EXPECT_FALSE(play.hasMenus());
    // The intro is on the screen, but its script runs when it is closed, so the 10 is still
    // missing.
    EXPECT_EQ(play.flag("Runs"), 1);
    play.close();
    play.resize(900, 500);
    EXPECT_EQ(play.read(), "");
    EXPECT_EQ(play.flag("Runs"), 11);
    // The time that onIntro asked for has become the game's time, and the override is used up. If
    // it stayed set, the clock would not be free to go on from 21:30.
    EXPECT_EQ(GameTime::getCurrentDate(GameTime::HOUR), 21);
    EXPECT_FALSE(Global::currentGameTime->isOverrideGameTimeSet());
    EXPECT_TRUE(play.hasMenus());
    EXPECT_FALSE(Switches::chapterTransition.doingTransition);
    play.lookAtSettings();
    EXPECT_EQ(play.read(), "");
}

// Using the ticket saves the item and also ends the chapter. The answer to that save is held back
// until the new chapter exists, and arrives while either the outro or the card is open. It may
// close the inventory, but not the screen that has taken its place.
TEST(ChapterTransition, TheAnswerToAnItemsSaveClosesNeitherTheOutroNorTheCard) {
    auto options = chapters();
    options.files["extra.lua"] = R"lua(item "Ticket" { text = "One way.", status = "carried", onUse = [[
        Effects.itemStatusDestroyed(Item.Ticket) Effects.chapterSetNextAndGoto(Chapter.Two) ]] })lua";
    for (const bool isEchoLate : {false, true}) {
        Reader play(options);
        auto inventory = make<InventoryScreen>();
        Global::mainScreenDynamic->addNewSubDisplayToOverlay(inventory, false);
        inventory->setSelectedItem(play.id("Ticket"));
        play.server.hold(SAVE_ITEM);
        play.click("sub_use");
        // The next chapter has to exist before the outro is clicked away, so that the late answer
        // meets the card and not the wait for it.
        play.waitUntil([] { return Switches::chapterTransition.newInstanceCreated; });
        if (isEchoLate) play.click("closeButton");
        play.server.release(SAVE_ITEM);
        play.pass(0);
        // Without a save there would be no answer to wait for, and the checks below would prove
        // nothing.
        EXPECT_FALSE(play.server.requests(SAVE_ITEM).empty());
        EXPECT_EQ(play.read(), isEchoLate ? "Two" : "One ends.");
        EXPECT_FALSE(InventoryScreen::IsInventoryScreenOpen());
    }
}

// Scripts can close the inventory or open a tutorial while the outro is visible. Both act on
// screens, but neither may take the outro with it, bring back the menus or run onOutro a second
// time.
TEST(ChapterTransition, AnOutroStaysOpenUntilThePlayerClosesIt) {
    Reader play(chapters("onOutro = 'Effects.incrementFlag(Flag.Runs, 1)'"));
    play.run(GO_TO_TWO + std::string(" Effects.closeInventoryScreen()"));
    EXPECT_EQ(play.read(), "One ends.");
    play.run("Effects.displayTutorial(Clue.Locked)");
    // The outro has a "closeButton" too, so this one is looked up inside the tutorial's panel and
    // clicked by its place on the stage.
    play.click(play.find("tutorialPanel")->childNamed("closeButton")->toStage({16, 16}));
    play.pass(0);
    EXPECT_EQ(play.read(), "One ends.");
    EXPECT_FALSE(play.hasMenus());
    play.close();
    EXPECT_EQ(play.read(), "Two");
    EXPECT_EQ(std::pair(play.flag("Runs"), play.flag("Entered")), std::pair(1, 2));
}

// The card's own script puts a tutorial over the card, and closing the tutorial must leave the
// card open. After that, a script that closes the inventory must not close the intro, nor bring it
// back once the player has closed it. The sum 11 is one run of each script.
TEST(ChapterTransition, ACardOrIntroStaysOpenUntilItIsClosedAndRunsItsScriptOnce) {
    Reader play(chapters(
        "", R"lua(onCard = "Effects.incrementFlag(Flag.Runs, 1) Effects.displayTutorial(Clue.Locked)",
        onIntro = "Effects.incrementFlag(Flag.Runs, 10)")lua"));
    play.run(GO_TO_TWO);
    play.close();
    play.click(play.find("tutorialPanel")->childNamed("closeButton")->toStage({16, 16}));
    play.pass(0);
    EXPECT_EQ(play.read(), "Two");
    play.close();
    play.run("Effects.closeInventoryScreen()");
    EXPECT_EQ(play.read(), "Two begins.");
    play.close();
    play.run("Effects.closeInventoryScreen()");
    EXPECT_EQ(play.read(), "");
    EXPECT_EQ(play.flag("Runs"), 11);
}

// Closes the outro while both calls are still on their way. The player then sees neither a card
// nor menus until the chapter has begun, and a click on the settings in between does no harm. The
// later of the two scripts decides, so "Two" opens and not "Three".
TEST(ChapterTransition, TheNextCardWaitsForTheServerIfTheOutroIsClosedEarly) {
    Reader play(chapters());
    for (const char* call : {NAME_NEXT, CREATE}) play.server.hold(call);
    // These scripts don't go through run(), which would let time pass and give the calls a chance
    // to move on before the outro is clicked.
    LuaScriptUtility::executeScript("Effects.chapterSetNext(Chapter.Three)");
    LuaScriptUtility::executeScript(GO_TO_TWO);
    play.click("closeButton");
    // Each of the two scripts sends the call NAME_NEXT, the second only after the first call is answered.
    for (const size_t count : {1, 2}) {
        play.waitUntil([&] { return play.server.requests(NAME_NEXT).size() == count; });
        play.server.release(NAME_NEXT);
    }
    EXPECT_EQ(play.read(), "") << "the call that begins the chapter isn't answered yet";
    EXPECT_FALSE(play.hasMenus());
    play.click("setting");
    play.server.release(CREATE);
    play.pass(0);
    EXPECT_EQ(play.read(), "Two");
    EXPECT_EQ(play.flag("Entered"), 2);
    // Two scripts named a chapter, but only one chapter may begin.
    EXPECT_EQ(play.server.requests(CREATE).size(), 1u);
}

// The first call that names the next chapter gets lost, and the loss would show only after 60
// seconds. The card is there after less than 12, so the game must have given up on the call by
// itself and sent it again.
TEST(ChapterTransition, AnUnansweredCallIsSentAgainWhileThePlayerWaits) {
    const auto line = make<SimulatedConnection>(1);
    Reader play(chapters());
    bool isSilent = true;
    line->whenStarted = [&](const Transfer& transfer) {
        const bool names = transfer.address.str().ends_with("userNextChapterInstanceUpdate.php");
        // The exchange is reached only for a call that names the chapter, because && stops before
        // it for others. So `isSilent` stays true until the first such call, which is lost, and
        // the repeated one gets through.
        line->quality = {.losesOneIn = names && std::exchange(isSilent, false), .lossShowsAfter = 60'000};
    };
    play.run(GO_TO_TWO);
    play.close();
    EXPECT_EQ(play.read(), "");
    play.pass(11'000);
    EXPECT_EQ(play.read(), "Two");
}

// On this connection, the call that names the next chapter takes 14 seconds. The game cancels the first call
// after 10 seconds, but gives the second call 20 seconds, so its answer arrives.
TEST(ChapterTransition, TheNextChapterOpensEvenIfItsCallIsAlwaysSlow) {
    const auto line = make<SimulatedConnection>(1);
    Reader play(chapters());
    // This is set after the play has started, so that loading the story isn't slowed down.
    line->whenStarted = [&](const Transfer& transfer) {
        const bool names = transfer.address.str().ends_with("userNextChapterInstanceUpdate.php");
        // The distance counts once for the way there and once for the way back: 7000 twice makes
        // the 14 seconds.
        line->quality = {.distance = names ? 7000.0 : transfer.isUrgent ? 0 : 2000};
    };
    play.run("for i = 1, 8 do Effects.setFlag(Flag.Runs, i) end " + std::string(GO_TO_TWO));
    play.close();
    // The first call is cancelled after 10 seconds and the second is answered 14 seconds later,
    // about 24 in all, which fits into these 30.
    play.pass(30'000);
    EXPECT_EQ(play.read(), "Two");
}

// Everything is lost while the player reads the outro, for a moment or for 9 seconds, and for half
// a second after it is closed. One second after the connection is back the card must be open, so
// the wait before the next attempt may not have grown longer than that, however long the calls
// have failed.
TEST(ChapterTransition, TheNextChapterOpensIfTheConnectionReturnsAfterTheOutro) {
    for (const double readFor : {100, 9'000}) {
        const auto line = make<SimulatedConnection>(1);
        Reader play(chapters());
        line->quality = {.name = "cut", .losesOneIn = 1, .lossShowsAfter = 100};
        play.run(GO_TO_TWO);
        play.pass(readFor);
        // Uses press() and not close(), which would add 600 milliseconds to the reading time under
        // test.
        play.press("closeButton");
        play.pass(500);
        line->quality = {};
        play.pass(1000);
        EXPECT_EQ(play.read(), "Two") << readFor;
    }
}

// The call that begins the chapter fails, so the player gets a message in place of the card. The
// changes of "Two" must not be applied yet, hence "Entered" is 0. The play stays in "One", where
// the solve button starts the transition again.
TEST(ChapterTransition, IfTheNextChapterCannotBeginThePlayerIsToldAndCanTryAgain) {
    Reader play(chapters());
    play.server.fail(CREATE);
    play.run(GO_TO_TWO);
    play.close();
    EXPECT_TRUE(play.reads("The next chapter is not ready yet"));
    EXPECT_EQ(play.flag("Entered"), 0);
    play.close();
    play.server.release(CREATE);
    play.solve();
    play.close();
    EXPECT_EQ(play.read(), "Two");
}

// Two equal calls from the same chapter count as one, so there are 2 chapter instances: "One" and
// "Two". A later script that asks for "Two" again is a new wish and makes a third, so the
// chapter's ID alone can't decide what is a repetition.
TEST(ChapterTransition, ACallThatIsSentTwiceBeginsOnlyOneChapter) {
    Reader play(chapters());
    for (int time = 0; time < 2; ++time) make<UserCreateNextChapterInstance>(play.id("Two"))->runServerCall();
    play.pass(0);
    EXPECT_EQ(ChapterInstance::chapterInstanceDict.size(), 2u);
    play.run(GO_TO_TWO);
    EXPECT_EQ(ChapterInstance::chapterInstanceDict.size(), 3u) << "a story may repeat a chapter";
}

// The script names "One" only while "Runs" is 1, which is at its first outro. The repeated chapter
// ends with a higher count and so leads to "Two" as usual. In the second round the call that
// begins the chapter fails at first, and the retry must still lead to "One".
TEST(ChapterTransition, AChapterThatNamesItselfAsTheNextIsPlayedOnceMore) {
    for (const bool isAnswerLost : {false, true}) {
        SCOPED_TRACE(isAnswerLost);
        Reader play(chapters(R"lua(onOutro = [[ Effects.incrementFlag(Flag.Runs, 1)
            if Effects.getFlag(Flag.Runs) == 1 then Effects.chapterSetNext(Chapter.One) end ]])lua"));
        play.solve();
        if (isAnswerLost) {
            play.server.fail(CREATE);
            play.close();
            EXPECT_TRUE(play.reads("The next chapter is not ready yet"));
            play.close();
            play.server.release(CREATE);
            play.solve();
        }
        for (const char* next : {"One", "One begins.", ""}) {
            play.close();
            EXPECT_EQ(play.read(), next);
        }
        // The two instances are both of "One". The failed attempt has left none behind.
        EXPECT_EQ(ChapterInstance::chapterInstanceDict.size(), 2u);
        play.solve();
        play.close();
        EXPECT_EQ(play.read(), "Two");
    }
}

// An ID of "0" means that no chapter follows. In "One" this leads to a message, since the story
// isn't over, while after "Three", its last chapter, the menus simply return.
TEST(ChapterTransition, WithoutANextChapterThePlayerIsToldUnlessTheStoryEnds) {
    Reader play(chapters());
    ChapterInstance::getCurrentChapterInstance()->nextchapterID = "0";
    play.solve();
    play.close();
    EXPECT_TRUE(play.reads("The trail ends here for now"));
    play.close();

    play.run("Effects.chapterSetNextAndGoto(Chapter.Three)");
    // Closes the outro of "One", then the card and the intro of "Three".
    for (int view = 0; view < 3; ++view) play.close();
    play.run("Effects.chapterGotoNext()");
    EXPECT_EQ(play.read(), "Three ends.");
    play.close();
    EXPECT_EQ(play.read(), "");
    EXPECT_TRUE(play.hasMenus());
    // The one call is for "Three". Without a next chapter, none is sent.
    EXPECT_EQ(play.server.requests(CREATE).size(), 1u);
}

// The play is left in three ways while the outro is open: after the server's answers, before them,
// and without quitting at all. On return, "Two" has already begun, but the player still gets the
// outro of "One" and then the rest in order.
TEST(ChapterTransition, IfThePlayIsLeftDuringTheOutroTheNextChapterBeginsOnlyOnce) {
    enum End { quit, quitBeforeTheAnswer, killed };
    for (const End end : {quit, quitBeforeTheAnswer, killed}) {
        SCOPED_TRACE(end);
        Reader play(chapters("", "onCard = 'Effects.incrementFlag(Flag.Entered, 1)'"));
        play.mustComeBackTheSame = false;
        LuaScriptUtility::executeScript(GO_TO_TWO);
        // No time has passed since the script ran, so its calls are still unanswered when the play
        // closes.
        if (end == quitBeforeTheAnswer) UpperLayers::quitToStore();
        play.pass(0);
        if (end == quit) UpperLayers::quitToStore();
        if (end != killed) play.waitUntil([&] { return bool(play.stage->childNamed("mainInterface")); });
        play.restart();
        EXPECT_TRUE(play.isIn("Two"));
        EXPECT_EQ(play.read(), "One ends.");
        EXPECT_EQ(play.flag("Entered"), 2);
        for (const char* next : {"Two", "Two begins.", ""}) {
            play.close();
            EXPECT_EQ(play.read(), next);
        }
        play.restart();
        EXPECT_EQ(play.read(), "");
        // The changes set the flag to 2 and the card's script adds 1. A second run of the script
        // would give 4, and applying the changes again after it would put the flag back to 2.
        EXPECT_EQ(play.flag("Entered"), 3);
    }
}

// A card counts as seen once it has opened, but an intro only when it is closed. So a return to
// the play shows the intro again and skips the card. Both chapters have the same scripts, worth 11
// per chapter, which makes 22 at the end.
TEST(ChapterTransition, AnIntroOpensAgainUntilItIsClosedButNoScriptRunsTwice) {
    constexpr auto SCRIPTS = R"lua(onCard = "Effects.incrementFlag(Flag.Runs, 1)",
                                   onIntro = "Effects.incrementFlag(Flag.Runs, 10)")lua";
    auto options = chapters(SCRIPTS, SCRIPTS);
    options.keepsBriefing = true;
    Reader play(options);
    play.mustComeBackTheSame = false;
    play.press("goToMapButton");
    play.restart();
    ASSERT_EQ(play.read(), "One begins.");
    play.close();
    EXPECT_EQ(play.flag("Runs"), 11);

    play.run(GO_TO_TWO);
    play.close();
    play.close();
    play.leave();
    play.resume();
    ASSERT_EQ(play.read(), "Two begins.");
    EXPECT_FALSE(play.hasMenus());
    play.close();
    play.restart();
    EXPECT_EQ(play.read(), "");
    EXPECT_EQ(play.flag("Runs"), 22);
}

// "One" has no outro, so the card of "Two" would come at once, but its script ends the chapter.
// The outro then takes the place of card and intro, and the intro must not turn up later, not even
// after a restart.
TEST(ChapterTransition, AChapterThatTheScriptOfItsCardEndsShowsNoIntro) {
    Reader play(withPlot(ONE_QUESTION + std::string(R"lua(chapter "One" {}
        chapter "Two" { intro = "Two begins.", outro = "Two ends.", onCard = "Effects.chapterGotoNext()" })lua")));
    play.run(GO_TO_TWO);
    EXPECT_EQ(play.read(), "Two ends.");
    play.close();
    play.restart();
    EXPECT_EQ(play.read(), "");
}

// Loading the story again and changing the theme both happen in the middle of a transition. The
// screen that was open has to be there afterwards, with its script still to run once.
TEST(ChapterTransition, GoesOnAfterTheStoryIsLoadedAgainOrTheThemeChanges) {
    Reader play(chapters("", "onIntro = 'Effects.incrementFlag(Flag.Runs, 1)'"));
    play.run(GO_TO_TWO);
    MainGameData::LoadAllCaseData(true);
    play.settle();
    EXPECT_EQ(play.read(), "One ends.");
    EXPECT_FALSE(play.hasMenus());
    play.close();
    play.close();
    // A new theme comes with a new main screen. The old one is kept for comparison, because the
    // change is done when another object has replaced it.
    const Ref<MainScreenDynamic> old = Global::mainScreenDynamic;
    play.run("Effects.changeGUITheme(Theme.Night)");
    play.waitUntil([&] { return Global::mainScreenDynamic != old; });
    EXPECT_EQ(play.read(), "Two begins.");
    play.close();
    EXPECT_EQ(play.flag("Runs"), 1);
    EXPECT_EQ(play.flag("Entered"), 2);
}

// The script replaces the main screen on which its own card stands, so the card opens a second
// time. If that ran the script again, it would also change the theme again.
TEST(ChapterTransition, ACardThatChangesTheThemeRunsItsScriptOnce) {
    Reader play(
        chapters("", "onCard = 'Effects.incrementFlag(Flag.Runs, 1) Effects.changeGUITheme(Theme.Night)'"));
    const Ref<MainScreenDynamic> old = Global::mainScreenDynamic;
    play.run(GO_TO_TWO);
    play.close();
    play.waitUntil([&] { return Global::mainScreenDynamic != old; });
    EXPECT_EQ(play.read(), "Two");
    EXPECT_EQ(play.flag("Runs"), 1);
}

// Scripts don't depend on the texts: onOutro runs though there is no outro to show, and onIntro
// runs when the card is closed, which gives 1 and then 11.
TEST(ChapterTransition, WithoutOutroAndIntroThereIsOnlyTheCard) {
    Reader play(withPlot(ONE_QUESTION + std::string(R"lua(
        chapter "One" { onOutro = "Effects.incrementFlag(Flag.Runs, 1)" }
        chapter "Two" { onIntro = "Effects.incrementFlag(Flag.Runs, 10)" })lua")));
    play.run(GO_TO_TWO);
    EXPECT_EQ(play.read(), "Two");
    EXPECT_EQ(play.flag("Runs"), 1);
    play.close();
    EXPECT_EQ(play.read(), "");
    EXPECT_TRUE(play.hasMenus());
    EXPECT_EQ(play.flag("Runs"), 11);
}

// onOutro runs when the quiz is finished, before the outcome is shown. Answers count from 1, so 2
// is "No", and resetQuiz() then keeps the play in the chapter although the script has just named
// the next one.
TEST(ChapterQuiz, CanBeTriedAgainUntilItIsPassedAndIsNotAskedAfterThat) {
    Reader play(chapters(R"lua(quiz = "Early", onOutro = [[
        Effects.chapterSetNext(Chapter.Two)
        if Effects.getQuestionAnswer(Question.Early) == 2 then Effects.resetQuiz() end
    ]] } question "Early" { text = "So soon?", oneOf = { "Yes", "No" }, last = true)lua"));
    for (const char* answer : {"No", "Yes"}) {
        play.solve();
        play.press("solveButton");
        play.answer(answer);
        play.press("finalAnswerButton");
        // Compares as strings, since two character pointers would compare their addresses. After
        // "Yes" the loop stops with the outcome still open for the checks below.
        if (answer != std::string("No")) break;
        play.press("endButton");
        EXPECT_EQ(play.read(), "") << "the play stays in this chapter";
    }
    EXPECT_EQ(play.read(), "The outcome|All is well.|Go on");
    EXPECT_FALSE(play.hasMenus()) << "another screen could replace the outcome";
    play.press("endButton");
    EXPECT_EQ(play.read(), "One ends.");
    play.close();
    EXPECT_EQ(play.read(), "Two");
}

// The quiz of "One" is closed at its first screen, and a script then ends the chapter. "Two" has
// no quiz and "Runs" isn't 9, so the solve button must refuse and not go on with the old quiz.
TEST(ChapterQuiz, AQuizThatWasClosedDoesNotOpenInTheNextChapter) {
    Reader play(chapters(
        "quiz = 'Early' } question 'Early' { text = 'So soon?', oneOf = { 'Yes', 'No' }, last = true"));
    play.solve();
    EXPECT_TRUE(play.reads("Ready to solve this chapter?|One"));
    play.close();
    play.run(GO_TO_TWO);
    for (int view = 0; view < 3; ++view) play.close();
    play.solve();
    EXPECT_TRUE(play.reads("there is more to do"));
}

// The chapter and the story share the question "First", so the words on the screen tell the two
// quizzes apart: "this case" is the story's, "this chapter" would be the one left open in "One".
TEST(ChapterQuiz, AQuizThatWasLeftForTheInventoryDoesNotOpenInTheLastChapter) {
    Reader play(chapters("quiz = 'First'"));
    play.solve();
    play.press("solveButton");
    play.pressInMenu("sub_inventory");
    play.run("Effects.chapterSetNextAndGoto(Chapter.Three)");
    for (int view = 0; view < 3; ++view) play.close();
    play.solve();
    EXPECT_TRUE(play.reads("Ready to solve this case?"));
}

// onMaySolve counts its runs but never says that its conditions are met, so the story can't be
// solved. The count of 1 shows that it was asked in the last chapter only, and not for the quiz of
// "One".
TEST(ChapterQuiz, PassingItDoesNotMeetTheStorysOwnConditionForSolving) {
    Reader play(withPlot(ONE_QUESTION + std::string(R"lua(
        chapter "One" { quiz = "First", onOutro = "Effects.chapterSetNext(Chapter.Two)" } chapter "Two" {})lua"),
                         "onMaySolve = 'Effects.incrementFlag(Flag.Runs, 1)'"));
    play.solve();
    play.press("solveButton");
    play.answer("Yes");
    play.press("finalAnswerButton");
    play.press("endButton");
    EXPECT_EQ(play.read(), "Two");
    play.close();
    play.solve();
    EXPECT_TRUE(play.reads("know enough yet"));
    EXPECT_EQ(play.flag("Runs"), 1);
}

// The first attempt ends with resetQuiz() and must be repeated although the script has set a
// result. The second passes, but the call that names "Two" fails, and the transition must go on
// regardless.
TEST(ChapterQuiz, LeadsToTheNextChapterEvenIfTheCallThatNamesItFails) {
    Reader play(chapters(R"lua(quiz = "Early", onOutro = [[
        Effects.incrementFlag(Flag.Runs, 1)
        Effects.setChapterResult(Solution.Fine)
        if Effects.getQuestionAnswer(Question.Early) == 1 then Effects.chapterSetNext(Chapter.Two) else Effects.resetQuiz() end
    ]] } question "Early" { text = "So soon?", oneOf = { "Yes", "No" }, last = true)lua"));
    auto takeQuiz = [&](const char* answer) {
        play.solve();
        play.resize(1000, 700);
        EXPECT_TRUE(play.reads("Ready to solve this chapter?|One"));
        play.press("solveButton");
        play.answer(answer);
        play.press("finalAnswerButton");
    };
    takeQuiz("No");
    EXPECT_TRUE(play.reads("Try again"));
    play.press("endButton");
    EXPECT_EQ(play.read(), "");

    play.server.fail(NAME_NEXT);
    takeQuiz("Yes");
    EXPECT_TRUE(play.reads("All is well."));
    play.press("endButton");
    EXPECT_EQ(play.read(), "One ends.");
    // One run for each finished quiz. Opening the outro afterwards doesn't add a third.
    EXPECT_EQ(play.flag("Runs"), 2);

    for (int view = 0; view < 3; ++view) play.close();
    play.lookAtSettings();
    EXPECT_EQ(play.read(), "") << "the chapter's quiz doesn't open again";
    EXPECT_TRUE(play.isIn("Two"));
    // The reward belongs to the end of the story, so the quiz of a chapter must not ask for it.
    EXPECT_TRUE(play.server.requests("getCaseRewardData").empty());
}

// Uses the full test story, whose second chapter changes something of each kind. The restart comes
// before the checks, so they see what was saved and not what was merely in memory.
TEST(ChapterChanges, ChangeEntitiesOfEveryKindAndAreSaved) {
    Reader play;
    play.run("Effects.chapterSetNextAndGoto(Chapter.The_Reckoning)");
    play.close();
    play.restart();
    auto tom = PersonInstance::getPersonInstanceById(play.id("Tom Reed", "person"));
    EXPECT_EQ(tom->currentLocationID, play.id("Market", "location"));
    EXPECT_EQ(tom->knownToSleuths, 1);
    EXPECT_EQ(Person::GetNameByPersonID(play.id("Edgar Voss", "person")), "Edgar Voss");
    auto bell = ItemInstance::getItemInstanceByID(play.id("Bell", "item"));
    EXPECT_EQ(std::pair(bell->ininventory, bell->ishidden), std::pair(true, 0));
    EXPECT_TRUE(isKnown(TextEntity::TOPIC, play.id("Money", "topic")));
    EXPECT_TRUE(isKnown(TextEntity::EVENT, play.id("The Theft", "event")));
    EXPECT_TRUE(isKnown(TextEntity::CLUE, play.id("Cut Rope", "clue")));
    EXPECT_EQ(MapInstance::getMapInstance(play.id("Harbour", "map"))->ishidden, 1);
    EXPECT_NE(TextEntity::getEntity(TextEntity::ROOMDOOR, play.id("Cellar Door", "door"))->lookID, "0");
    EXPECT_EQ(play.flag("Purse"), 1);
    EXPECT_EQ(Global::sleuthToPlayAs->locationId, play.id("Market", "location"));
}

// A state of 1000 or more is split: the thousand makes a person or an item known, and the rest is
// the new hidden state. Thus 1004 makes the boot known with state 4, and 1000 leaves 0 for the
// chapel, which is then visible. Rows with an unknown ID or an ID of another kind must pass
// without effect.
TEST(ChapterChanges, AddingAThousandToAStateMakesOnlyPeopleAndItemsKnown) {
    Reader play;
    const Text tom = play.id("Tom Reed", "person"), boot = play.id("Muddy Boot", "item"),
               chapel = play.id("Chapel", "location"), money = play.id("Money", "topic");
    const struct {
        int kind;
        Text id;
        int state;
    } rows[] = {{TextEntity::PERSON, "404", 1},  {TextEntity::PERSON, tom, 1001},
                {TextEntity::ITEM, boot, 1004},  {TextEntity::LOCATION, chapel, 1000},
                {TextEntity::ITEM, money, 1002}, {TextEntity::HELP, tom, 0}};
    for (const auto& [kind, id, state] : rows) {
        auto row = make<ChapterEntities>();
        row->chapterID = "7";
        row->entityType = kind;
        row->entityID = id;
        row->worldState = state;
        row->locationID = "0";
        ChapterEntities::chapterEntityList.add("0", row);
    }
    // The boot gets a place and the chapel is hidden first, so that the rows have something to
    // change: the location "0" takes the boot's place away.
    ItemInstance::getItemInstanceByID(boot)->foundlocationid = chapel;
    LocationInstance::getLocationInstanceById(chapel)->isHidden = true;
    updateEntities("7");
    play.pass(0);
    auto person = PersonInstance::getPersonInstanceById(tom);
    EXPECT_EQ(std::tuple(person->isHidden, person->knownToSleuths, person->currentLocationID),
              std::tuple(1, 1, Text("0")));
    auto item = ItemInstance::getItemInstanceByID(boot);
    EXPECT_EQ(std::tuple(item->ishidden, item->knownToSleuths, item->ininventory), std::tuple(4, 1, 0));
    EXPECT_EQ(item->foundlocationid, "0");
    EXPECT_FALSE(LocationInstance::getLocationInstanceById(chapel)->isHidden);
    EXPECT_FALSE(isKnown(TextEntity::TOPIC, money)) << "a row for an item doesn't change a topic";
    EXPECT_EQ(play.flag("Purse"), 3) << "a row of another chapter isn't applied";
}
