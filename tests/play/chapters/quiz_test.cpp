/*
 * Plays the quiz of a case as a player would, from the first question to the ending and the
 * rewards. Each test writes a small story in Lua, whose scripts choose the next question, allow a
 * try or pick the ending. The helpers open the quiz and answer it, and the tests compare the words
 * on the screen, the answers in Switches::quiz and the requests that reached the server. The last
 * tests skip the quiz and let a script force the ending, which must then stay open whatever the
 * player was doing.
 */
#include "case/model/solve.h"
#include "case/state/case_result.h"
#include "core/user_dellbrine_settings.h"
#include "play/conversation/relation_wheel.h"
#include "play/map/game_map.h"
#include "play/menus/corner_buttons.h"
#include "play/solve/case_reward_screen.h"
#include "play/solve/texts.h"
#include "tests/play/chapters/reader.h"
#include "ui/controls/scrolled_list.h"

namespace {

// The request that ends a play on the server. The tests count it to tell an ending that closes the
// case from one that lets the player try again.
constexpr auto CASE_END = "endCaseInstance";

// Returns the values of all answers so far, such as "2 1_3 ": option 2, then options 1 and 3.
std::string answers() {
    // A space follows each value, so an expected string ends with one, and an empty string means
    // that there are no answers.
    std::string all;
    for (const auto& answer : Switches::quiz.answers) all += answer.value.str() + " ";
    return all;
}

// Works when solve leads to the screen with the start button. If a quiz was only interrupted,
// solve goes back to its open question instead, and there is no such button to press.
void startQuiz(Reader& play) {
    play.solve();
    play.press("solveButton");
}

// For stories with a single question. It ends on the outcome, or on the message that comes in its
// place.
void finish(Reader& play, const char* answer) {
    startQuiz(play);
    play.answer(answer);
    play.press("finalAnswerButton");
}

} // namespace

TEST(Quiz, ScriptsChooseQuestionsAndThePlayerCanGoBackAndReview) {
    Reader play(withPlot(R"lua(
        question "First" { text = "Which way?", oneOf = { "Long", "Short", "Again" }, score = 1, onAnswer = [[
            local way = Effects.getQuestionAnswer(Question.First)
            if way == 1 then Effects.setNextQuestion(Question.Boxes) end
            if way == 2 then Effects.setNextQuestion(Question.Who) end
        ]] }
        question "Boxes" { text = "Which ones?", someOf = { "Red", "Green", "Blue" }, score = 10 }
        question "Who" { text = "Who was it?", people = { "Old Sexton" }, score = 100, last = true }
        question "Never" { text = "Why?", oneOf = { "Because" } })lua"));
    startQuiz(play);
    // No script chooses a next question for "Again", so the same question is asked once more.
    // These rounds don't count as steps, and there is nothing to go back to.
    for (int round = 0; round < 2; ++round) play.answer("Again");
    EXPECT_TRUE(play.reads("Which way?"));
    EXPECT_FALSE(play.find("previousButton"));
    play.answer("Long");
    play.pressWords("Red");
    // The size changes between the two choices, so "Red" has to stay chosen when the screen is
    // laid out anew.
    play.resize(900, 500);
    play.answer("Blue");
    // The player doesn't know this person yet, so the name is hidden. Choosing it is refused
    // below, and "I Don't Know" is the second choice, with the value 2.
    EXPECT_TRUE(play.reads("????|I Don't Know"));
    play.answer("????");
    EXPECT_TRUE(play.reads("Answer the question first!"));
    play.answer("I Don't Know");
    EXPECT_EQ(answers(), "1 1_3 2 ");
    EXPECT_TRUE(play.reads("----> Red, Blue|Who was it? ----> I Dont Know"));

    play.press("previousButton");
    EXPECT_FALSE(play.find("finalAnswerButton"));
    play.press("nextButton"); // keeps the answer that was given before
    // The scores 1, 10 and 100 show which questions have counted. Going back and forward again
    // must not add the 100 twice.
    EXPECT_EQ(Switches::quiz.solveScore, 111);
    play.press("previousButton");
    play.press("previousButton");
    play.pressWords("Green");
    play.press("previousButton");
    EXPECT_TRUE(play.reads("Which way?"));
    // Going back stores the new choice, so 1_3 becomes 1_2_3, and the later answer is kept. Going
    // on with another answer to the first question then removes both later ones.
    EXPECT_EQ(answers(), "1 1_2_3 2 ");
    play.answer("Short");
    EXPECT_EQ(answers(), "2 ");
    play.press("nextButton");
    EXPECT_TRUE(play.reads("Answer the question first!")) << "changing an answer removes the later ones";

    play.lookAtSettings();
    play.pass(1000);
    // The qualified name picks the press of Game that takes a key, and not the one that presses a
    // button by its name.
    play.Game::press(Key::ESCAPE);
    const Point beside{play.stage->stageWidth - 100, 300};
    const auto hit = play.stage->targetAt(beside);
    EXPECT_TRUE(Global::mainScreenDynamic->currentGameMap()->contains(hit.get()))
        << "the map can be looked at";
    // The map is hit but nothing receives the click, so the player can look at it without leaving
    // the quiz by accident.
    EXPECT_FALSE(play.stage->receiverOfClick(hit)) << "a click on the map does nothing";
    play.click(beside);
    EXPECT_TRUE(play.reads("Answer the question first!")) << "the quiz goes on where it was";
    EXPECT_EQ(answers(), "2 ");

    // Marks the choice without going on. It isn't among the answers yet, but must still be marked
    // after both ways back from the inventory, so that the next button can store it.
    play.pressWords("I Don't Know");
    for (const char* opensAgain : {"closeButton", "sub_solve"}) {
        play.pressInMenu("sub_inventory");
        EXPECT_FALSE(play.reads("Who was it?"));
        // Compares as Text, because two plain C strings would be compared by their addresses.
        opensAgain == Text("closeButton") ? play.close() : play.solve();
        EXPECT_TRUE(play.reads("Who was it?"));
    }
    play.press("nextButton");
    EXPECT_EQ(answers(), "2 2 ") << "the quiz goes on where the player left it to look something up";
    // Closing the quiz itself gives it up, unlike opening another window, so the next quiz starts
    // without answers.
    play.close();
    startQuiz(play);
    EXPECT_EQ(answers(), "");
}

TEST(Quiz, GoesOnWhenThePlayerHasLookedSomethingUp) {
    Reader play(withPlot(R"lua(
        question "First" { text = "Well?", oneOf = { "1", "2", "3", "4", "5", "6", "7", "8", "9", "Yes" } })lua"));
    // With ten choices in a small window, the list has to scroll, which the check of the offset
    // below confirms.
    play.resize(900, 500);
    startQuiz(play);
    // Looks the list up at each call, because the quiz may have built a new one after another
    // window was open.
    const auto choices = [&] { return all<ScrolledList>(play.find("questions")).at(0); };
    choices()->setOffset(10000);
    // The list limits the large value to its end, so the real offset is read back for the
    // comparisons.
    const double offset = choices()->offset();
    EXPECT_GT(offset, 0);
    for (const CornerButton& button : cornerButtons) {
        if (button.name == Text("sub_searchmap")) continue; // the next test searches
        play.press(button.menu);
        play.pass(300);
        play.press(button.name);
        play.pass(1000);
        play.Game::press(Key::ESCAPE);
        ASSERT_TRUE(play.reads("Well?")) << button.name;
        EXPECT_EQ(choices()->offset(), offset) << button.name;
        play.pass(1000);
    }
    const auto lookAtRelations = [&] {
        RelationWheel::open(play.id("Ada Quill"));
        play.pass(1000);
        play.Game::press(Key::ESCAPE);
    };
    lookAtRelations();
    EXPECT_TRUE(play.reads("Well?"));
    play.answer("Yes");
    play.press("finalAnswerButton");
    // The same detour after the final answer must lead back to the ending and not to the question.
    lookAtRelations();
    EXPECT_TRUE(play.reads("All is well.")) << "the quiz is over";
}

TEST(Quiz, BeginsAnewIfThePlayerHasGoneOnInvestigatingOrTheThemeHasChanged) {
    Reader play(withPlot(ONE_QUESTION));
    startQuiz(play);
    play.press("main_map");
    play.pass(300);
    play.press("sub_searchmap");
    play.pass(3600);
    play.solve();
    // The start button shows that the old quiz is gone. Otherwise, solve would have returned to
    // the question.
    EXPECT_TRUE(play.find("solveButton")) << "the player has found something";
    // Each of these commands changes the play or its screen while the quiz waits behind the
    // inventory. The quiz must then begin anew, although a question had been answered.
    for (const char* change :
         {"Effects.movePlayer(Location.Market)",
          "Effects.makePersonKnown(People.Ada_Quill) Effects.haveConversation(People.Ada_Quill)",
          "Effects.clearScreen()", "Effects.changeGUITheme(Theme.Night)"}) {
        startQuiz(play);
        play.answer("Yes");
        play.pressInMenu("sub_inventory");
        play.run(change);
        play.settle();
        play.solve();
        EXPECT_TRUE(play.find("solveButton")) << change;
    }
}

TEST(Quiz, ScriptsDontSeeTheLaterAnswersOfAPlayerWhoGoesBack) {
    Reader play(withPlot(R"lua(
        question "First" { text = "Which way?", oneOf = { "Long", "Short" }, onAnswer = [[
            local isOpen = Effects.getQuestionAnswer(Question.Second) == 0
            Effects.setNextQuestion(isOpen and Question.Second or Question.Third)
        ]] }
        question "Second" { text = "Who?", oneOf = { "He", "She" } }
        question "Third" { text = "Why?", oneOf = { "Because" }, last = true })lua"));
    startQuiz(play);
    for (const char* answer : {"Long", "She", "Because"}) play.answer(answer);
    // From the review, three steps lead back over "Third" and "Second" to "First".
    for (int steps = 0; steps < 3; ++steps) play.press("previousButton");
    play.answer("Short");
    // The script asks "Second" only if it has no answer. If it still saw the earlier "She", which
    // is 2, it would choose "Third", and the player would read "Why?".
    EXPECT_TRUE(play.reads("Who?"));
    EXPECT_EQ(answers(), "2 ");
}

TEST(Quiz, LargeTextEnlargesTheQuestionsTheChoicesAndTheReview) {
    Reader play(withPlot(R"lua(
        question "First" { text = "Which way?", oneOf = { "Long" } }
        question "Boxes" { text = "Which ones?", someOf = { "Red" }, last = true })lua"));
    std::map<Text, double> heights;
    const auto compare = [&](const Text& words) {
        for (const auto& text : all<PrintedText>(play.stage)) {
            if (text->words() != words) continue;
            // In the first round the map has no height yet, so `before` is 0 and any text passes.
            // In the second round, the large text must be more than 1.2 times as high as the
            // height stored in the first.
            const double height = text->measured().height, before = std::exchange(heights[words], height);
            EXPECT_GT(height, 1.2 * before) << words.str();
            return;
        }
        ADD_FAILURE() << words.str() << " is not in " << play.read();
    };
    for (const int isLarge : {0, 1}) {
        // Set before the quiz opens. Closing the quiz at the end of the round makes the second one
        // start at the first question again.
        Global::currentUserSettings->largeText = isLarge;
        startQuiz(play);
        compare("Which way?");
        compare("Long");
        play.answer("Long");
        compare("Red");
        play.answer("Red");
        compare("Which ones? ----> Red");
        play.close();
    }
}

TEST(Quiz, OffersEntitiesAsAnswersAndSurvivesMistakesInTheStory) {
    Reader play(withPlot(R"lua(
        question "First" { text = "With what?", items = { "Lantern", "Money" } }
        question "Where" { text = "Where?", locations = { "Chapel" } }
        question "When" { text = "When?", events = { "The Theft", "Evening Service" } }
        question "Odd" { text = "What?", oneOf = { "This" } })lua"));
    // Makes the topic and the location known, so that their names can be read and chosen. The
    // lantern's other look must not change its name among the choices.
    play.run("Effects.switchItemLook(Look.Item#Lantern#lit) Effects.makeTopicKnown(Topic.Money) "
             "Effects.makeLocationKnown(Location.Chapel)");
    // Gives the question a type that the story's own text didn't ask for. Its choice "This" is
    // then not offered, so "I Don't Know" comes first and has the value 1.
    Solve::getQuestionByID(play.id("Odd"))->QuestionType = 9;
    startQuiz(play);
    EXPECT_TRUE(play.reads("With what?|Lantern|Money"));
    for (const char* answer : {"Money", "Chapel", "Evening Service", "I Don't Know"}) play.answer(answer);
    EXPECT_EQ(answers(), "2 1 2 1 ");
    play.close();

    // Without questions the quiz can't start. The player gets a message with a button, and
    // pressing it must work too.
    Solve::QuestionDictionary.clear();
    startQuiz(play);
    EXPECT_TRUE(play.reads("has no first question"));
    play.savePicture("quiz-message");
    play.press("solveButton");
}

TEST(Quiz, TheStoryHasToAllowEachTryAndTheVerdictScriptRunsOnce) {
    Reader play(withPlot(ONE_QUESTION, R"lua(
        onMaySolve = "if Effects.getFlag(Flag.Entered) == 1 then Effects.quizConditionsHaveBeenMet() end",
        onSolve = [[ Effects.incrementFlag(Flag.Runs, 1) Effects.resetQuiz() Effects.setCaseResult(Solution.Poor) ]])lua"));
    play.solve();
    play.resize(900, 500);
    EXPECT_TRUE(play.reads("know enough yet"));
    play.savePicture("quiz-refusal");
    play.close();
    play.run("Effects.setFlag(Flag.Entered, 1)");
    finish(play, "No");
    EXPECT_FALSE(play.hasMenus());
    // Changing the size lays the outcome out again, but must not run the verdict script again, so
    // Runs stays 1.
    play.resize(1280, 800);
    EXPECT_EQ(play.read(), "The outcome|Not quite.|Try again");
    EXPECT_EQ(play.flag("Runs"), 1);
    play.press("endButton");
    EXPECT_TRUE(play.hasMenus());
    EXPECT_TRUE(play.server.requests(CASE_END).empty());
    // The story's permission is asked at each try, so the quiz is refused again once the flag is
    // back at 0, although one try has taken place.
    play.run("Effects.setFlag(Flag.Entered, 0)");
    play.solve();
    EXPECT_TRUE(play.reads("know enough yet"));
    play.run("Effects.setCaseResult(Solution.Fine)");
    EXPECT_TRUE(play.server.requests(CASE_END).empty())
        << "until the next outcome, this command doesn't end the play";
}

TEST(Quiz, IfTheStoryChoosesNoEndingPlayersReadTheFirstAndGetNoReward) {
    // The script chooses Poor at the first try only. At the second it does nothing, and the player
    // reads the story's first ending, which is Fine.
    Reader play(withPlot(ONE_QUESTION, R"lua(onSolve = [[ if Effects.getFlag(Flag.Runs) == 0 then
        Effects.setFlag(Flag.Runs, 1) Effects.resetQuiz() Effects.setCaseResult(Solution.Poor) end ]])lua"));
    finish(play, "No");
    EXPECT_EQ(play.read(), "The outcome|Not quite.|Try again");
    play.press("endButton");
    finish(play, "Yes");
    EXPECT_EQ(play.read(), "The outcome|All is well.|Close the case")
        << "the ending of the first try is forgotten";
    // The first request for the rewards fails, and the button "Try again" sends a second one,
    // which is why the check below looks at index 1. The ID 0 says that the story has chosen no
    // ending.
    play.server.fail("getCaseRewardData");
    play.press("endButton");
    play.server.release("getCaseRewardData");
    play.pressWords("Try again");
    EXPECT_EQ(play.server.requests("getCaseRewardData").at(1).at("caseResultID"), "0");
    EXPECT_TRUE(wordsOn(play.find(CaseRewardScreen::NAME)).ends_with("Sorry, no rewards this time."));

    // Six rewards don't all fit, so they can be scrolled. A click on a reward does nothing.
    for (int id = 0; id < 6; ++id) CaseRewards::caseRewardDictionary.add(textOf(id), make<CaseRewards>());
    play.resize(900, 500);
    // The reward screen has to stay open after this click, or the list would not be found in the
    // next line.
    play.press("reward");
    auto area = all<ScrolledList>(play.find(CaseRewardScreen::NAME)).at(0);
    area->setOffset(10000);
    EXPECT_GT(area->offset(), 400);
    play.press("backToStore");
    play.waitUntil([&] { return bool(play.stage->childNamed("caseInfo")); });
}

TEST(Quiz, ADoubleTapSkipsNeitherTheEndingNorTheRewards) {
    auto options = withPlot(ONE_QUESTION);
    options.width = 900;
    options.height = 500;
    options.isPhone = true;
    Reader play(options);
    startQuiz(play);
    play.answer("Yes");
    // The second tap lands on whatever has opened at the same place. It must not press the button
    // of the ending, and later it must not close the rewards.
    play.doubleClick(play.find("finalAnswerButton")->toStage({150, 10}));
    ASSERT_TRUE(play.reads("All is well."));
    play.doubleClick(play.find("endButton")->toStage({100, 40}));
    EXPECT_TRUE(play.find(CaseRewardScreen::NAME));
}

TEST(Quiz, IfTheStoryChoosesNoEndingItsAuthorGetsAMessage) {
    Reader play(withPlot(ONE_QUESTION, "onSolve = 'Effects.addScore(1)'"));
    // With revision 0, a missing ending brings a message instead of the story's first ending,
    // which players read in the test of stories that choose no ending.
    Global::caseInPlay->CaseClass->revisionNumber = "0";
    finish(play, "Yes");
    EXPECT_TRUE(play.reads(TextIDs::getText(TextIDs::ResultNotSet).str().substr(0, 20)));
    play.press("solveButton");
    EXPECT_TRUE(play.hasMenus());
}

TEST(Quiz, AnEndingForcedByAScriptStaysOpenInAnyChapter) {
    Reader play(withPlot(ONE_QUESTION +
                         std::string(R"lua(chapter "One" { outro = "One ends." } chapter "Two" {})lua")));
    // A next chapter is already chosen, but the forced ending goes before it. Neither the outro of
    // "One" nor a card may open.
    play.run("Effects.chapterSetNext(Chapter.Two)");
    play.run("Effects.endCaseWithResult(Solution.Poor)");
    play.resize(900, 500);
    EXPECT_EQ(play.read(), "The outcome|Not quite.|Close the case");
    // The overlay of the ending must be there once. Laying the screen out again after the new size
    // must not put a second one on top.
    const auto& layers = Global::mainScreenDynamic->mainOverlay->children();
    EXPECT_EQ(std::ranges::count(layers, "theOverpoweringOverlay", [](auto& layer) { return layer->name; }),
              1);
    play.press("endButton");
    EXPECT_NE(wordsOn(play.find(CaseRewardScreen::NAME)).find("Ending: Poor"), std::string::npos);
    EXPECT_EQ(play.server.requests(CASE_END).size(), 1u);
}

TEST(Quiz, AnEndingForcedByTheHookOfAButtonStaysOpen) {
    // Each hook runs while the game is still handling a click. The last one belongs to the closing
    // of a window, so its clicks open the timeline first and then close it.
    const struct {
        std::string hook;
        std::vector<const char*> clicks;
    } cases[] = {
        {"onBriefing", {"main_sleuth", "sub_briefing"}},
        {"onJournal", {"main_sleuth", "sub_journal"}},
        {"onPeople", {"main_notebook", "sub_people"}},
        {"onTimelineClosed", {"main_notebook", "sub_timeline", "closeButton"}},
    };
    for (const auto& [hook, clicks] : cases) {
        SCOPED_TRACE(hook);
        Reader play(withPlot(ONE_QUESTION, hook + " = 'Effects.endCaseWithResult(Solution.Poor)'"));
        for (const char* name : clicks) {
            play.click(name);
            play.pass(300);
        }
        EXPECT_EQ(play.read(), "The outcome|Not quite.|Close the case");
        // The button's own work goes on after its script, but must not bring the menus back or
        // open the journal over the ending.
        EXPECT_FALSE(play.hasMenus() || play.find("journal"));
    }
}

TEST(Quiz, AnOpenWindowDoesNotLeadAwayFromAForcedEnding) {
    Reader play(withPlot(ONE_QUESTION));
    // This window has a button that leads to the timeline. Pressing it after the ending was forced
    // must leave the ending on the screen.
    Global::mainScreenDynamic->addEntityDisplay(play.id("Evening Service"), TextEntity::EVENT);
    play.run("Effects.endCaseWithResult(Solution.Poor)");
    play.press("timelineButton");
    ASSERT_EQ(play.read(), "The outcome|Not quite.|Close the case");
    play.press("endButton");
    EXPECT_TRUE(play.find(CaseRewardScreen::NAME));
}

TEST(Quiz, AnEndingForcedByTheFirstScriptsOfAPlayStaysOpen) {
    const std::string ends = " = 'Effects.endCaseWithResult(Solution.Poor)'";
    // The clicks lead just as far as the script in question. The one of the story runs at the
    // start, the one of the card after the briefing is closed, and the one of the intro after the
    // card is closed too.
    const struct {
        std::string ofStory, ofChapter;
        std::vector<const char*> clicks;
    } cases[] = {
        {"onStart" + ends, "", {}},
        {"", "onCard" + ends, {"goToMapButton"}},
        {"", "onIntro" + ends, {"goToMapButton", "closeButton"}},
    };
    for (const auto& [ofStory, ofChapter, clicks] : cases) {
        SCOPED_TRACE(ofStory + ofChapter);
        auto options = withPlot(ONE_QUESTION + ("chapter 'One' { " + ofChapter + " }"), ofStory);
        // Without this, the first button to click would not be there, because the briefing would
        // be gone before the test begins.
        options.keepsBriefing = true;
        Reader play(options);
        for (const char* name : clicks) play.press(name);
        play.resize(900, 500);
        ASSERT_EQ(play.read(), "The outcome|Not quite.|Close the case");
        play.press("endButton");
        EXPECT_TRUE(play.find(CaseRewardScreen::NAME));
    }
}
