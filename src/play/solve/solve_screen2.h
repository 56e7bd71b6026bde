// The quiz at the end of a story or a chapter. The screen asks whether the player is ready, then shows the
// questions (QuizQuestions), and then the ending that a script has chosen for these answers. After the
// ending, the player goes on to the next chapter, back to the map to try again, or to the rewards of the
// story.
//
// Scripts and GoToNextChapter control the quiz by `Switches::quiz`.
#pragma once

#include "play/play_screen.h"
#include "text/text_ids.h"

class SolveScreen2 : public PlayScreen {
public:
    void bounds(double width, double height) override;
    // False while the player answers questions, because the answers would be lost.
    bool closesAtClickBeside() const override { return solveTypeState != FunctionState; }

    // Makes this screen show an ending instead of questions. Call it before the screen is put into the slot.
    void showResultsScreen(const Text& strResultID);
    // Closes all screens in the slot, and shows an ending there. Set `comesBack` if the player has reached
    // this ending before: then no script runs for it again.
    static void open(const Text& endingID, bool comesBack = false);
    // Call this when a play is continued. If the player left the play while reading an ending or looking at
    // its rewards, this function usually opens the ending again.
    static void catchUp();
    // Opens the ending of a chapter's quiz again if the player has passed the quiz, but hasn't gone on to the
    // chapter's outro yet. Returns whether it has opened the ending.
    static bool catchUpVerdict();

    // Resets the points and the next question of the quiz, but keeps the answers.
    static void clearSolveScreen2();

private:
    enum State { IntroState, FunctionState, ResultState, ResultNotSetState, NoStartingQuestion, Refused };

    // Decides what the player sees after a click on the solve button:
    // - In a story without chapters, and in the last chapter, the quiz about the whole story opens, if the
    //   player may solve the story now.
    // - In an earlier chapter, the screen GoToNextChapter opens. It usually leads to the chapter's quiz or to
    //   the next chapter.
    //
    // But if the end of a chapter has already begun, the click leads back to the step that the player has
    // reached:
    // - the chapter's quiz, if the player has begun it, but hasn't passed it yet
    // - the result of this quiz, if the player has passed it, but hasn't gone on to the chapter's outro yet
    // - otherwise the chapter's outro
    void entered() override;
    void left() override;
    void postConditionalOnClick();
    void enter(State state);
    void resize();

    void startQuestions();

    void finalAnswerButtonOnClick();
    void showResults();
    void postSolveScript();
    void showEnding(bool isPassed);
    void endButtonOnClick();
    void FinishResultDownload();
    void closeScreen();

    // --- drawing, in solve_view.cpp ---
    Ref<Display> drawBox(double width, const TextID& label, const TextID& toolTip, const Callback& onClick);
    void drawIntro();
    void drawMessage(const TextID& message);
    void nopeScreen(const Text& text);
    void drawResult();

    bool isEndingGiven() const { return overrideCaseResultID.isSet(); }

    State solveTypeState = IntroState;
    double parentSizeWidth = 600, parentSizeHeight = 400;
    // Whether `enter` has chosen what this screen shows. Until then, nothing is drawn.
    bool isDecided = false;
    Text overrideCaseResultID;
    // True if the player has reached this ending before and sees it again. Then `entered` runs no script.
    bool comesBack = false;
    // Id of the ending's text. Unset until `showEnding` has found the ending.
    Text endingTextID;
    // Set when the player goes on to the rewards. Closing this screen then doesn't delete the saved ending,
    // so that the ending can open again if the game is closed before the player leaves the rewards.
    bool hasEndedCase = false;
};
