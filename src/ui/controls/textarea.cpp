/*
 * Edits a text that is kept as a string of whole characters, with the caret as an index into it.
 * Keys and `setText` change these two and then call `onRender`, which prints everything again and
 * asks `placeOf` where the caret belongs. `cursorIndex` must stay between 0 and the length of the
 * text, because inserting and erasing rely on it.
 */
#include "ui/controls/textarea.h"

#include "platform/system.h"

namespace {

constexpr int BACKSPACE = 8, ENTER = 13, LEFT = 37, RIGHT = 39, KEY_C = 67;
constexpr int BORDER = 0x000000, ACTIVE_BORDER = 0x5599FF;
constexpr double MARGIN = 2;

} // namespace

void TextArea::build(double x, double y, double width, double height, const Ref<TextFont>& newFont) {
    font = newFont ? newFont : TextLibrary::font();
    textLayer = make<Display>();
    cursor = make<Caret>(font->lineHeight());
    Control::build(x, y, width, height);
    isEditable = true;
    on("keyUp", {this, &TextArea::copy});
    addChild(textLayer);
    addChild(cursor);
    // This must come last, because it runs `onRender`, which needs the font, the text layer and
    // the caret.
    clear();
}

void TextArea::setText(const Text& text) {
    unmodText = charactersOf(text);
    cursorIndex = unmodText.size();
    onRender();
}

void TextArea::resize(double width, double height) {
    controlWidth = width;
    controlHeight = height;
    renderBorder();
    onRender();
}

void TextArea::renderBorder() {
    clearDrawing();
    drawRect({0, 0, controlWidth, controlHeight},
             {.fill = 0xFFFFFF, .line = active() ? ACTIVE_BORDER : BORDER});
}

void TextArea::onRender() {
    textLayer->removeChildren();
    // `placeOf` must wrap the text at the same width, or the caret would leave its character.
    font->printWithWrap(textLayer, text(), MARGIN, 0, controlWidth - MARGIN);
    Point place = placeOf(cursorIndex);
    cursor->moveTo(MARGIN + place.x, place.y);
}

// Where a character begins in the text as it is drawn.
Point TextArea::placeOf(size_t index) const {
    // If "abcd" is wrapped to "ab", a line feed and "cd", index 2 is passed over at the line feed,
    // which isn't "c", and found at the start of the second line. For index 4, the loop runs to
    // its end, and the place is behind the "d".
    Point place;
    size_t passed = 0;
    for (char32_t c : charactersOf(font->wrapText(text(), controlWidth - MARGIN))) {
        bool isOwn = passed < unmodText.size() && unmodText[passed] == c; // and not a line feed of the wrap
        if (isOwn && passed++ == index) break;
        place =
            c == '\n' ? Point{0, place.y + font->lineHeight()} : Point{place.x + font->charWidth(c), place.y};
    }
    return place;
}

void TextArea::onActive() {
    renderBorder();
    cursor->setBlinking(active());
}

void TextArea::onKeyDown(KeyEvent& event) {
    char32_t typed = event.keyCode == ENTER ? U'\n' : event.character;
    if (event.keyCode == BACKSPACE) {
        // The index moves first: in "abc" with the caret at 2, this erases the "b" and leaves the
        // caret at 1.
        if (cursorIndex > 0) unmodText.erase(--cursorIndex, 1);
    } else if (event.keyCode == LEFT) {
        if (cursorIndex > 0) --cursorIndex;
    } else if (event.keyCode == RIGHT) {
        if (cursorIndex < unmodText.size()) ++cursorIndex;
    } else if (event.keyCode == ENTER || (!event.control && font->haveCharInfo(typed))) {
        unmodText.insert(cursorIndex++, 1, typed);
    }
    onRender();
    cursor->setBlinking(true);
}

void TextArea::copy(KeyEvent& event) {
    if (!event.control || event.keyCode != KEY_C) return;
    System::setClipboardText(text());
    on("paste", {this, &TextArea::paste});
}

void TextArea::paste(Event&) {
    // The pasted text goes to the end, wherever the caret is, and `setText` moves the caret behind
    // it.
    Text pasted = System::clipboardText();
    if (pasted.isSet()) setText(text() + pasted);
}
