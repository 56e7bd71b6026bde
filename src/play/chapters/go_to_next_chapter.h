// The screen that leads the player from one chapter to the next, in these steps:
//     1. A script decides whether the chapter may end.
//     2. The chapter's quiz opens, if there is one.
//     3. The screen shows the outro.
//     4. The screen waits until the server has begun the next chapter, and opens that chapter's title card.
// If a step isn't possible, a short text says so.
//
// The screen usually opens when the player clicks the solve button in a chapter that isn't the last, and when
// a script changes the chapter. It opens again after a passed quiz, and when the player continues a play that
// was left during the outro. script/chapter_transition.h explains the whole way from chapter to chapter.
#pragma once

#include "play/play_screen.h"

class GoToNextChapter : public PlayScreen {
public:
    void bounds(double width, double height) override;
    bool endsOnlyByItsButton() const override { return shown == outro || shown == waiting; }

    // Applies and saves the next chapter's changes if the server has already begun that chapter, but its
    // title card hasn't opened yet. Call this before a play is left, and before the program ends. Otherwise
    // the changes would be missing if the play is continued on another device.
    static void finishInterrupted();
    // Call this when a play is continued. If a chapter is just ending or beginning, this function:
    // - makes the new chapter's changes to the story's world, if they weren't saved
    // - opens the screen that the player still has to read: the result of the old chapter's quiz, the old
    //   chapter's outro, the new chapter's title card, or its intro
    static void catchUp();

    // Forgets whether the current chapter may end, whether it ends with a quiz, and whether the server has
    // begun the next chapter.
    static void clearGoToNextChapter();

private:
    enum View { nothing, outro, waiting, refused };

    void entered() override;
    void postCheckChaptersConditions();
    void showOutroWithoutScript();
    void showOutroWithScript();
    void outroScreen(const Text& chapterID, bool leadsOn);
    void outroScriptEnded();
    void closeEmptyOutro();
    void closeOutroScreen();
    void enterNextChapter();
    void openNextCard(const Text& chapterID, bool withChanges);
    void showRefusal(const Text& text);

    void show(View view);
    void drawRefusal();

    double containerWidth = 0, containerHeight = 0;
    View shown = nothing;
    Text outroChapterID, refusal;
    bool ifContinueAfterScript = false; // the player can go on to another chapter after the outro
};
