// A text of the story in a box of fixed size, page by page, with its links alive. The player turns pages by
// the folded corners, the arrow buttons, a click on either half of the page, or the arrow keys. "pageForward"
// and "pageBackward" tell of every such wish, also when there is no further page. When somebody reads the
// text aloud, the voice begins, and its buttons and its progress stand at the bottom; it ends with the text.
// A few words stand in the middle of their paper. A text that is laid out anew, as in a window of another
// size, stays where its reader was.
#pragma once

#include "ui/controls/control.h"

class Button;

struct PagesOptions {
    int pageToOpen = 1;
    double opacity = 0; // of the box; 0: the theme's
    bool isConversationText = false;
    // For what comes up once and alone, as an ending or a lesson. Texts that are read one after the other
    // keep one size.
    bool enlargesFewWords = false;
};

class PagedTextControl : public Control {
public:
    // Without a text it stays empty. The text's id finds its voice: "0" for none.
    void build(const Text& textID, const Text& text, double width, double height,
               const PagesOptions& options = {});
    // It is so much lower than the height that it is given: a line.
    static int spareHeight();

    int currentPageNum = 1; // when an event tells of a turn, already the new one
    // Where the reader is: how much of the text lies before it, whatever its size. To open it there again.
    size_t place() const;
    void goTo(size_t place);
    // A forward step has landed on the last page, at any time so far.
    bool readConvo() const { return isLastPageReached; }

protected:
    void onKeyDown(KeyEvent& event) override;

private:
    void startVoice(const Text& textID, bool isConversationText);
    void drawBox(double overrideOpacity);
    void cutIntoPages(const PagesOptions& options);
    void left();
    int pageAt(size_t place) const;
    void addPaging();
    Ref<Display> pagingCorner(bool isRight, const Ref<Button>& button);
    void showPage();
    void placeVoiceControls();
    void printCounter();

    void previousPage();
    void nextPage();
    void pageClicked(PointerEvent& event);
    void pointed(PointerEvent& event);
    double fromMiddle(const PointerEvent& event) const { return event.in(*this).x - controlWidth / 2; }
    int pageCount() const { return int(pages.size()); }

    Text unnamed, words; // the second with the names of the played sleuth
    bool hasVoice = false, isLastPageReached = false;
    int lineHeight = 0;
    std::vector<Ref<Display>> pages;
    std::vector<size_t> pageStarts; // how much of the text lies before each
    size_t openedAt = 0;
    Ref<Display> pageArea = make<Display>(), counter = make<Display>();
    Ref<Display> previousCorner, nextCorner; // each with its button
};
