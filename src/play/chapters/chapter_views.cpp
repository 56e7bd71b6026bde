/*
 * Remembers a chapter view as an ID and a kind in Global::openScreens, and builds the matching
 * screen anew from these two values. The ID "0" stands for no view, so nothing is reopened while
 * it is noted. The automatic return goes through a timer and bringBack, which acts only if the
 * slot is empty.
 */
#include "play/chapters/chapter_views.h"

#include "core/current_play.h"
#include "platform/timer.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/chapters/starting_chapter_screen.h"
#include "play/main_screen_dynamic.h"

void noteChapterView(const Text& chapterID, ChapterView view) {
    Global::openScreens.currentChapterIDForReset = chapterID;
    Global::openScreens.currentChapterScreen = view;
}

bool reopenChapterView(bool runsCardScript) {
    const Text chapterID = Global::openScreens.currentChapterIDForReset;
    const int view = Global::openScreens.currentChapterScreen;
    auto screen = MainScreenDynamic::shownUnlessEnded();
    if (!screen || chapterID == "0") return false;
    if (view == CHAPTER_OUTRO_TEXT) {
        auto transition = make<GoToNextChapter>();
        transition->showChapterOutroScreen();
        screen->addNewSubDisplayToOverlay(transition);
    } else {
        auto card = make<startingChapterScreen>(chapterID);
        card->runsScreenScript = runsCardScript;
        // A card needs no such call, because a new startingChapterScreen begins with its card.
        if (view == CHAPTER_INTRO_TEXT) card->showChapterIntroScreen(chapterID);
        screen->addNewSubDisplayToOverlay(card);
    }
    return true;
}

namespace {

// Without the card's script: it may be what has pushed the card aside, and would do so for ever.
void bringBack(MainScreenDynamic* screen) {
    if (screen->subDisplays().empty()) reopenChapterView(false);
}

} // namespace

void keepChapterView() {
    if (auto screen = MainScreenDynamic::shown();
        screen && Global::openScreens.currentChapterIDForReset != "0")
        after(0, {&bringBack, screen});
}
