// The quiz that closes a story or a chapter: an invitation, the questions, and the ending that the story's
// script makes of the answers. From there it leads to the next chapter, back to the map for another try, or
// to the end of the case. Scripts and the chapter transition steer it by Switches::quiz.
#pragma once

#include "play/play_screen.h"
#include "text/text_ids.h"

class SolveScreen2 : public PlayScreen {
public:
    void bounds(double width, double height) override;

    // Before it enters the slot: no questions, but this ending.
    void showResultsScreen(const Text& strResultID);
    // Puts it there, with nothing behind it.
    static void open(const Text& endingID, bool comesBack = false);
    // When a play is continued: opens the ending that the player has reached, and not left yet.
    static void catchUp();
    // The same for the verdict on a chapter's quiz that is passed, which leads on to the outro. False when
    // there is none to be read. Whoever has opened another screen over it finds it again here, too.
    static bool catchUpVerdict();

    // Forgets the quiz's total and its next question. The answers stay.
    static void clearSolveScreen2();

private:
    enum State { IntroState, FunctionState, ResultState, ResultNotSetState, NoStartingQuestion, Refused };

    // Asks whether the player may solve; in a chapter that is not the last it hands over to the transition.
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

    // --- what is seen, in solve_view.cpp ---
    Ref<Display> drawBox(double width, const TextID& label, const TextID& toolTip, const Callback& onClick);
    void drawIntro();
    void drawMessage(const TextID& message);
    void nopeScreen(const Text& text);
    void drawResult();

    bool isForced() const { return overrideCaseResultID.isSet(); }

    State solveTypeState = IntroState;
    double parentSizeWidth = 600, parentSizeHeight = 400;
    bool hasVerdict = false; // until the conditions' script has spoken, nothing is drawn
    Text overrideCaseResultID;
    bool comesBack = false;    // and asks nobody any more
    Text endingTextID;         // unset while the result's script has not ended
    bool hasEndedCase = false; // the rewards take its place, over the veil
};
