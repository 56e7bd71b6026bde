#include "ui/controls/old_fashioned_typing_ctrl.h"

namespace {

constexpr double CURSOR_PADDING = 2, BLINK_TIME = 500;

// Returns a capital letter of Latin-1, such as A or É, as a small letter. Returns all other characters
// unchanged. Used for keys that are pressed without Shift, so that Caps Lock doesn't make capital letters.
char32_t lowered(char32_t c) {
    bool isCapital = (c >= 'A' && c <= 'Z') || (c >= 0xC0 && c <= 0xDE && c != 0xD7);
    return isCapital ? c + 32 : c;
}

void drawScrollbar(ScrollTrack::Parts& parts) {
    constexpr double WIDTH = 10;
    parts.track->drawRect({0, 0, WIDTH, parts.trackLength}, parts.trackPaint);
    parts.bar->drawRoundRect({0, 0, WIDTH, parts.barLength}, WIDTH / 2, parts.barPaint);
}

// Makes the bar faint, except while the wheel scrolls the sheet or the pointer is near the scrollbar.
void makeShy(Scrollbar& scrollbar) {
    constexpr double FULL = 255, FAINT = 50;
    scrollbar.setColour(0xFFFFFF, 0.35);
    scrollbar.setBackgroundColour(0x282828);
    scrollbar.setRenderFunction({&drawScrollbar});
    scrollbar.setProximity(40, 10, 40, 10);
    scrollbar.animateOnProximity({.alpha = FULL, .time = 240, .interval = 40});
    scrollbar.animateOutProximity({.alpha = FAINT, .time = 240, .interval = 40});
    scrollbar.animateOnStartScroll({.alpha = FULL, .time = 1, .interval = 1});
    scrollbar.animateOnEndScroll({.alpha = FAINT, .time = 650});
}

} // namespace

void OldFashionedTypingCtrl::build(double x, double y, double width, double height,
                                   const Ref<TextFont>& fontToUse) {
    font = fontToUse ? fontToUse : TextLibrary::font();
    page = make<Display>();
    letters = make<Display>();
    cursor = make<Caret>(font->lineHeight() - 2, 0, 2, BLINK_TIME);
    Control::build(x, y, width, height);
    isEditable = true;
    page->addChild(letters);
    addChild(page);
    scrollbar = make<Scrollbar>(Ref<Display>(this), page, 0, 0, width, height);
    scrollbar->setX(width - Scrollbar::SCROLLBAR_WIDTH);
    scrollbar->followWheel(Ref<Display>(this), 25);
    makeShy(*scrollbar);
    onRender();
}

void OldFashionedTypingCtrl::setText(const Text& text) {
    typed = charactersOf(text);
    onRender();
}

void OldFashionedTypingCtrl::onActive() {
    clearDrawing();
    drawRect({0, 0, controlWidth, controlHeight}, {.fill = 0xFFFFFF, .line = active() ? 0x5599FF : 0x000000});
}

void OldFashionedTypingCtrl::onRender() {
    if (!scrollbar) return;
    // Break a line wherever the next letter doesn't fit, even within a word, as a typewriter does.
    std::u32string lines;
    Point end{CURSOR_PADDING, CURSOR_PADDING};
    for (char32_t c : typed) {
        bool isFull = end.x + font->charWidth(c) > scrollbar->x() - CURSOR_PADDING;
        if (isFull) lines += U'\n';
        if (isFull || c == '\n') end = {CURSOR_PADDING, end.y + font->lineHeight()};
        lines += c;
        end.x += font->charWidth(c);
    }
    letters->removeChildren();
    letters->addChild(cursor);
    font->print(letters, textOf(lines), CURSOR_PADDING, CURSOR_PADDING);
    cursor->moveTo(end.x, end.y);
    cursor->setBlinking(true);

    double height = end.y + font->lineHeight() + 8;
    page->clearDrawing();
    // An invisible background lets the player drag the page anywhere, not only at its letters.
    page->drawRect({0, 0, controlWidth, height}, {.fill = 0xFFFFFF, .opacity = 0});
    scrollbar->setTotal(height);
    scrollbar->scrollToBottom();
}

void OldFashionedTypingCtrl::onKeyDown(KeyEvent& event) {
    char32_t c = event.shift ? event.character : lowered(event.character);
    if (event.keyCode == Key::BACKSPACE && !typed.empty())
        typed.pop_back();
    else if (event.keyCode == Key::ENTER)
        typed += U'\n';
    else if (!event.control && font->haveCharInfo(c))
        typed += c;
    else
        return;
    onRender();
}
