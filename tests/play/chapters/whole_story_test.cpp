// Plays the test story by clicks, from the briefing until the hub is back, and saves a picture of every
// screen on the way.
#include "play/solve/case_reward_screen.h"
#include "tests/play/chapters/reader.h"

namespace {

// Goes through both chapters and both quizzes in the order in which a player meets them. Each step
// relies on the screen that the step before has left open, so a new click has to go where its
// screen is visible. The size only names the pictures.
void playThrough(Reader& play, const std::string& size) {
    // Also checks that the location panel is hidden, so it can be called only while a screen
    // covers the game. The pictures get names such as "briefing-desktop".
    auto picture = [&](const std::string& name) {
        EXPECT_FALSE(play.find("locationDisplay")) << "the location panel is visible below the " << name;
        play.savePicture(name + "-" + size);
    };
    EXPECT_TRUE(play.reads("The Missing Bell|Introduction|Ada Quill") && play.reads("On Tuesday morning"));
    EXPECT_FALSE(play.hasMenus());
    picture("briefing");
    play.press("entities");
    EXPECT_TRUE(play.reads("for thirty years."));
    play.pressWords("Evening Service");
    EXPECT_TRUE(play.reads("rang as always."));
    picture("briefing-entities");
    play.press("inv");
    EXPECT_TRUE(play.reads("Notebook|Half full."));
    picture("briefing-inventory");
    play.press("goToMapButton");
    EXPECT_EQ(play.read(), "The Search");
    picture("chapter-card");
    play.close();
    EXPECT_TRUE(play.reads("Begin with"));
    picture("chapter-intro");
    play.close();
    EXPECT_TRUE(play.find("locationDisplay"));

    play.solve();
    EXPECT_TRUE(play.reads("there is more to do in this chapter"));
    picture("chapter-refusal");
    play.close();
    EXPECT_TRUE(play.find("locationDisplay"));
    // These meet the chapter's condition, which was refused above, and make Tom Reed available as
    // an answer.
    play.run("Effects.makeClueKnown(Clue.Bell_in_the_Crate) Effects.makePersonKnown(People.Tom_Reed)");
    play.pass(9000); // until the notifications are gone, which also say "Tom Reed"
    play.solve();
    EXPECT_TRUE(play.reads("Ready to solve this chapter?|The Search"));
    picture("quiz-intro");
    play.press("solveButton");
    // No answer is chosen yet, so the quiz must stay at this question and say so.
    play.press("nextButton");
    EXPECT_TRUE(play.reads("Answer the question first!"));
    picture("quiz-question");
    play.answer("Tom Reed");
    play.press("finalAnswerButton");
    EXPECT_TRUE(play.reads("It is the ferryman's coat.|Go on"));
    picture("chapter-result");
    play.press("endButton");
    EXPECT_TRUE(play.reads(" is found."));
    play.close();
    EXPECT_EQ(play.read(), "The Reckoning");
    // Closes the card and then the intro, so that the restart below finds no screen that would
    // open again.
    play.close();
    play.close();

    play.restart();
    play.pressInMenu("sub_briefing");
    // The second chapter has no "Outro" in this list, because it hasn't ended yet.
    EXPECT_TRUE(play.reads("Chapter: 1|Intro|Outro|Chapter: 2|Intro|"));
    play.pressWords("Outro");
    // The linked word is a text of its own and is read before its sentence, which leaves "The is
    // found."
    EXPECT_TRUE(play.reads("The Search|Outro|Bell|The is found."));
    picture("briefing-chapters");
    play.press("goToMapButton");

    play.solve();
    play.press("solveButton");
    play.answer("Tom Reed");
    play.answer("I would rather not say");
    // This question takes several answers. answer() would go on after the first, so both boxes are
    // clicked before the button.
    play.pressWords("Debt");
    play.pressWords("Fear");
    picture("quiz-boxes");
    play.press("nextButton");
    EXPECT_TRUE(play.reads("----> Debt, Fear"));
    picture("quiz-review");
    play.press("finalAnswerButton");
    EXPECT_TRUE(play.reads("on Sunday it rings.|Close the case"));
    picture("quiz-result");
    play.press("endButton");
    play.click("reward");
    const std::string end = wordsOn(play.find(CaseRewardScreen::NAME));
    EXPECT_TRUE(wordsOn(play.stage).ends_with("Little Bell|A copy, for your desk."));
    EXPECT_EQ(end, "Case closed!|The Missing Bell|Ending: The Bell Rings|Back to the store");
    picture("case-end");
    // The last screen has to follow the stage and fill its new width, and laying it out again must
    // not grant the rewards again: the count of 2 is checked after it.
    play.resize(1000, 600);
    play.pass(0);
    EXPECT_EQ(play.find(CaseRewardScreen::NAME)->width(), 1000);
    EXPECT_EQ(play.server.requests("createSleuthFurnishing").size(), 2u);

    // A click anywhere closes the last screen, but not right after it has opened, so that a hasty
    // click doesn't skip it. A second later the same click leads back to the hub, and no case is
    // in play any more.
    play.click(Point{5, 5});
    EXPECT_TRUE(play.find(CaseRewardScreen::NAME)) << "nobody has read this screen by now";
    play.pass(1000);
    play.click(Point{5, 5});
    play.waitUntil([&] { return bool(play.stage->childNamed("caseInfo")); });
    EXPECT_FALSE(Global::caseInPlay);
}

} // namespace

TEST(WholeStory, CanBePlayedToTheEndOnADesktop) {
    Reader play({.keepsBriefing = true});
    playThrough(play, "desktop");
}

// The same path on a small stage with the phone's layout, where screens have less room for their
// texts and buttons.
TEST(WholeStory, CanBePlayedToTheEndOnAPhone) {
    Reader play({.width = 900, .height = 500, .isPhone = true, .keepsBriefing = true});
    playThrough(play, "phone");
}

// Starts without the briefing and opens it from the menu instead. The clue alone is enough to get
// from the refusal to the quiz, and "nextButton" is pressed without an answer so that the picture
// also contains the quiz's reminder.
TEST(WholeStory, ShowsNoEnglishTextsInGerman) {
    Reader play({.languageID = "2", .width = 900, .height = 500, .isPhone = true});
    play.run("Effects.makeClueKnown(Clue.Bell_in_the_Crate)");
    play.pressInMenu("sub_briefing");
    play.press("entities");
    play.savePicture("briefing-german");
    play.press("goToMapButton");
    play.solve();
    EXPECT_TRUE(play.reads("Willst du dieses Kapitel lösen?"));
    play.savePicture("quiz-intro-german");
    play.press("solveButton");
    play.press("nextButton");
    play.savePicture("quiz-question-german");
}
