#include "play/chapters/chapter_text.h"

#include "core/current_play.h"
#include "platform/timer.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/chapters/starting_chapter_screen.h"
#include "play/look/framed_panel.h"
#include "play/main_screen_dynamic.h"
#include "ui/controls/paged_text_control.h"

using namespace PlayLook;

void drawChapterText(Display& screen, double width, double height, const Text& textID, const Text& text,
                     const Call& onClose) {
    const double panelWidth = std::round(0.7 * width), panelHeight = std::round(0.75 * height);
    auto panel = make<FramedPanel>(panelWidth, panelHeight, Ground{theme().conversationBkgrdImage});
    panel->showOver(screen, width, height, 0.5);
    panel->addCloseButton(onClose);
    const double top = std::max(std::round(0.1 * panelHeight), panel->room().y - 5);
    put(*panel, make<PagedTextControl>(textID, text, 0.9 * panelWidth, 0.95 * panelHeight - top),
        std::round(0.05 * panelWidth), top);
}

void noteChapterView(const Text& chapterID, ChapterView view) {
    Global::openScreens.currentChapterIDForReset = chapterID;
    Global::openScreens.currentChapterScreen = view;
}

namespace {

bool reopen(bool runsCardScript) {
    const Text chapterID = Global::openScreens.currentChapterIDForReset;
    const int view = Global::openScreens.currentChapterScreen;
    auto screen = MainScreenDynamic::shown();
    if (!screen || chapterID == "0") return false;
    if (screen->isInSolveResultMode()) return false; // an ending that a script has forced stays
    if (view == CHAPTER_OUTRO_TEXT) {
        auto transition = make<GoToNextChapter>();
        transition->showChapterOutroScreen();
        screen->addNewSubDisplayToOverlay(transition);
    } else {
        auto card = make<startingChapterScreen>(chapterID);
        card->runsScreenScript = runsCardScript;
        if (view == CHAPTER_INTRO_TEXT) card->showChapterIntroScreen(chapterID);
        screen->addNewSubDisplayToOverlay(card);
    }
    return true;
}

// Without the card's script: it may be what has pushed the card aside, and would do so for ever.
void bringBack(MainScreenDynamic* screen) {
    if (screen->subDisplays().empty()) reopen(false);
}

} // namespace

bool reopenChapterView() { return reopen(true); }

void keepChapterView() {
    if (auto screen = MainScreenDynamic::shown();
        screen && Global::openScreens.currentChapterIDForReset != "0")
        after(0, {&bringBack, screen});
}
