// A long text in a box of a fixed size, divided into pages. Its links work, and a voice can read the text
// aloud.
//
//     auto pages = make<PagedTextControl>(textID, text, width, height + PagedTextControl::spareHeight());
//     pages->on("pageForward", {this, &EntityCard::pageTurned});
//
// The example adds `spareHeight()` because the control is one line shorter than the height that it gets.
//
// The player turns the pages with the folded corners, the arrow buttons, a click on either half of the page,
// or a swipe. After such a click, the arrow keys work too. If the text has several pages, each attempt to
// turn one sends "pageForward" or "pageBackward", even on the last or the first page.
//
// When a screen is redrawn, the text opens again at the place where the player was, and its voice goes on.
// When the text leaves the screen, the voice stops.
//
// Normally, the voice starts by itself when the player opens the text. But if it was already the last voice
// that played, for example because the player opens the same text twice in a row, it doesn't start again
// until the player clicks its play button.
#pragma once

#include "ui/controls/control.h"

class Button;

struct PagesOptions {
    int pageToOpen = 1;
    // The least opacity of the page's background, from 0 to 1. A theme can make the background more opaque
    // than that. If this is 0, only the theme counts.
    double opacity = 0;
    bool isConversationText = false; // for the volume of the voice
    // Prints a short text in the middle of the page, and in larger letters. Set this for texts that appear on
    // their own, such as an ending or a lesson. Texts that are read one after the other should all begin at
    // the top and have the same size.
    bool enlargesFewWords = false;
};

class PagedTextControl : public Control {
public:
    // If `text` is empty, the control stays empty. `textID` is only used to find the voice that reads the
    // text. Pass "0" to show a text without a voice.
    void build(const Text& textID, const Text& text, double width, double height,
               const PagesOptions& options = {});
    // Returns the height of one line in the normal text size. The control is one line shorter than the
    // `height` that `build` gets. So if the control should fill a certain height, pass that height plus
    // `spareHeight()`.
    static int spareHeight();

    // The number of the page that is shown, counted from 1. When "pageForward" or "pageBackward" is sent,
    // this is already the new page.
    int currentPageNum = 1;
    // Returns the place in the text that the player has reached, for a later `goTo`. A place is counted in
    // bytes from the beginning of the text. Line breaks don't count.
    size_t place() const;
    // Shows the page that contains this place. Works even if the font size or the box has changed.
    void goTo(size_t place);
    // Returns whether the player has ever turned forward to the last page.
    bool readConvo() const { return isLastPageReached; }

protected:
    void onKeyDown(KeyEvent& event) override;

private:
    void startVoice(const Text& textID, bool isConversationText);
    void drawBox(double overrideOpacity);
    void cutIntoPages(const PagesOptions& options);
    void rememberPlace();
    int pageAt(size_t place) const;
    void addPaging();
    Ref<Display> pagingCorner(bool isRight, const Ref<Button>& button);
    void showPage();
    void placeVoiceControls();
    void printCounter();

    void previousPage();
    void nextPage();
    void pageClicked(PointerEvent& event);
    void updateCursor(PointerEvent& event);
    double fromMiddle(const PointerEvent& event) const { return event.in(*this).x - controlWidth / 2; }
    int pageCount() const { return int(pages.size()); }

    Text givenText; // the text that was passed to `build`
    Text words;     // the text that the player sees: `givenText` with the sleuth's names inserted
    bool hasVoice = false, isLastPageReached = false;
    int lineHeight = 0; // height of a line in the normal text size; the margins and the counter are as high
    std::vector<Ref<Display>> pages;
    std::vector<size_t> pageStarts; // for each page, how many bytes of the text are before it
    size_t openedAt = 0;
    Ref<Display> pageArea = make<Display>(), counter = make<Display>();
    Ref<Display> previousCorner, nextCorner; // each has a folded corner and a button
};
