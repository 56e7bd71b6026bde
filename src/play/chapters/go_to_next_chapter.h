// Leads a play out of a chapter: it asks the chapter's conditions, hands over to its quiz, shows its outro,
// and waits for the server to begin the next one, whose card takes its place. A step that can't go on says
// why in a short text. script/chapter_transition.h tells of the whole way.
#pragma once

#include "play/play_screen.h"

class GoToNextChapter : public PlayScreen {
public:
    void bounds(double width, double height) override;
    bool endsOnlyByItsButton() const override { return shown == outro || shown == waiting; }

    // Before a play is left. Where the server is in the next chapter already, while the player still reads
    // the outro, that chapter's changes must not be lost.
    static void finishInterrupted();
    // When a play is continued that was left between two chapters. This applies the changes that are still
    // owed, and opens the outro, the card or the intro.
    static void catchUp();

    // Forgets the verdict and the server's confirmation.
    static void clearGoToNextChapter();

private:
    enum View { nothing, outro, waiting, refused };

    void entered() override;
    void postCheckChaptersConditions();
    void showOutroAlone();
    void runJunction();
    void outroScreen(const Text& chapterID, bool leadsOn);
    void outroScriptEnded();
    void closeEmptyOutro();
    void closeOutroScreen();
    void enterNextChapter();
    void openNextCard(const Text& chapterID, bool withChanges);
    void textScreen(const Text& text);

    void show(View view);
    void drawRefusal();

    double containerWidth = 0, containerHeight = 0;
    View shown = nothing;
    Text outroChapterID, refusal;
    bool ifContinueAfterScript = false; // the outro leads on
};
