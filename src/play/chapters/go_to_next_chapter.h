// Carries a play from one chapter to the next:
//
//     the chapter's conditions -> its quiz, if it has one -> its outro -> the next one's changes and card
//
// The solve button begins at the conditions; a script that forces the change skips them. The quiz takes the
// slot for itself, and a new controller goes on behind it. So all that the steps tell each other lies in
// Switches::chapterTransition. A step that can't go on says why in a short text.
#pragma once

#include "play/play_screen.h"

class GoToNextChapter : public PlayScreen {
public:
    // The first call begins the transition.
    void bounds(double width, double height) override;

    // Before it enters the slot: it shows the outro that Global::openScreens notes, and runs no script.
    void showChapterOutroScreen();

    // The server has answered for the next chapter, or never will.
    static void chapterCallEnded();
    // Before a play is left or loaded again. Where the server is in the next chapter already, while the
    // player still reads the outro, that chapter's changes must not be lost.
    static void finishInterrupted();
    // When a play is continued. Where it ended before its chapter was opened, this applies the changes that
    // are still owed, and notes the card or the intro as open.
    static void catchUp();

    // Forgets the verdict and the server's confirmation, but not which chapter is left and entered.
    static void clearGoToNextChapter();

protected:
    void left() override;

private:
    void begin();
    void checkConditionals(const Text& chapterID);
    void postCheckChaptersConditions();
    void runJunction(const Text& chapterID);
    void runJunctionQuiz(const Text& chapterID);
    void mayContinue(bool may);

    void outroScreen(const Text& chapterID);
    void closeOutroScreen();
    void runIntro();
    static void enterNextChapter();

    void textScreen(const Text& text);
    void closeScreen();
    void resize();
    void drawRefusal();

    double containerWidth = 0, containerHeight = 0;
    bool hasStarted = false;
    bool ifContinueAfterScript = false; // the outro leads on
    // What is shown: the outro of this chapter, or this text, or nothing.
    Text outroChapterID, refusal;
};
