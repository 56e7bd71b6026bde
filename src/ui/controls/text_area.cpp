#include "ui/controls/text_area.h"

#include "platform/system.h"
#include "text/text_links.h"

namespace {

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
    font->printWithTextEntities(textLayer, text(), MARGIN, 0, controlWidth - MARGIN);
    Point place = places()[cursorIndex];
    cursor->moveTo(MARGIN + place.x, place.y);
}

// Returns the position of each character in the drawn text, and after them the position at which the last
// character ends.
std::vector<Point> TextArea::places() const {
    std::vector<Point> places;
    Point pen;
    const Text wrapped = font->wrapTextWithIgnoreTags(text(), controlWidth - MARGIN);
    size_t codeEnd = 0; // end of the latest link code, such as <12,1>, which isn't drawn
    bool isInLink = false;
    for (size_t at = 0; at < wrapped.str().size();) {
        if (at >= codeEnd) codeEnd = std::max(codeEnd, endOfLinkCode(wrapped, at, isInLink));
        const bool isCode = at < codeEnd;
        char32_t c = nextCharacter(wrapped, at);
        size_t index = places.size();
        // Add a position only for characters of `unmodText`, not for line breaks that wrapping has added.
        if (index < unmodText.size() && unmodText[index] == c) places.push_back(pen);
        if (c == '\n')
            pen = {0, pen.y + font->lineHeight()};
        else if (!isCode)
            pen.x += font->charWidth(c);
    }
    places.resize(unmodText.size() + 1, pen);
    return places;
}

void TextArea::onMouseClick(PointerEvent& event) {
    Point clicked = event.in(*this);
    auto distance = [&](Point place) {
        double lines = std::floor((clicked.y - place.y) / font->lineHeight());
        return std::pair(std::abs(lines), std::abs(clicked.x - MARGIN - place.x));
    };
    auto all = places();
    auto nearest =
        std::min_element(all.begin(), all.end(), [&](Point a, Point b) { return distance(a) < distance(b); });
    cursorIndex = size_t(nearest - all.begin());
    onRender();
    cursor->setBlinking(true);
}

void TextArea::moveCursor(unsigned direction, size_t amount) {
    if (direction == LEFT)
        cursorIndex -= std::min(amount, cursorIndex);
    else if (cursorIndex + amount <= unmodText.size())
        cursorIndex += amount;
    onRender();
    cursor->setBlinking(true);
}

void TextArea::onActive() {
    renderBorder();
    cursor->setBlinking(active());
}

void TextArea::onKeyDown(KeyEvent& event) {
    char32_t typed = event.keyCode == Key::ENTER ? U'\n' : event.character;
    if (event.keyCode == Key::BACKSPACE) {
        if (cursorIndex > 0) unmodText.erase(--cursorIndex, 1);
    } else if (event.keyCode == Key::LEFT) {
        return moveCursor(LEFT, 1);
    } else if (event.keyCode == Key::RIGHT) {
        return moveCursor(RIGHT, 1);
    } else if (event.keyCode == Key::ENTER || (!event.control && font->haveCharInfo(typed))) {
        unmodText.insert(cursorIndex++, 1, typed);
    }
    onRender();
    cursor->setBlinking(true);
}

// Copies the whole text at Ctrl+C. Only then does the control begin to listen for "paste", so Ctrl+V has no
// effect before the first Ctrl+C. This is odd, but tests/ui/text_area_test.cpp expects it.
void TextArea::copy(KeyEvent& event) {
    if (!event.control || event.keyCode != Key::C) return;
    System::setClipboardText(text());
    on("paste", {this, &TextArea::paste});
}

void TextArea::paste(Event&) {
    Text pasted = System::clipboardText();
    if (pasted.isSet()) setText(text() + pasted);
}
