// The platform's own text field: one line, or several that wrap. It lies in the display tree like any other
// display, or floats over everything as a child of Stage::overlay, in the stage's coordinates. Its ground and
// border are drawn by whoever places it: the ground below it, the border as a figure of the field.
#pragma once

#include "platform/display.h"
#include "platform/text_lines.h"
#include "platform/timer.h"

// Sends "change" after each change that the player makes. A "keyDown" that a handler cancels does nothing in
// it. Positions are UTF-16 units.
class TextField : public Display {
public:
    void build(bool multiLine = false);

    // Gives it room. Writing its width or height would scale it.
    void resize(double width, double height);
    void setStyle(const TextStyle& style);
    const TextStyle& style() const { return lines.style(); }
    double ascent() const { return lines.ascent(); }
    double descent() const { return lines.descent(); }

    Text text() const;
    void setText(const Text& text);
    int maxLength = 0; // of what the player makes of it; 0: as long as he likes
    std::function<std::u32string(std::u32string)> takes; // what becomes of what the player adds
    // A text as it can stand in a field: lines end with a line feed, or follow each other in the only one.
    static std::u32string readable(std::string_view text, bool isMultiLine = false);
    // Some keyboards type a letter's accent by itself, behind it. Gives the one sign for both, or nothing.
    static std::u32string accented(char32_t letter, char32_t accent);

    void selectRange(size_t anchorIndex, size_t activeIndex);
    size_t selectionAnchorIndex() const;
    size_t selectionActiveIndex() const; // where the caret stands

    // What it shows now, without the caret, at the stage's sharpness.
    Ref<Bitmap> view() const;

protected:
    void takeKey(const KeyEvent& key) override;
    void paintOwn(Canvas& canvas, double opacity) const override;
    std::optional<Rect> ownBox() const override { return Rect{0, 0, room.x, room.y}; }

private:
    // What the player does.
    void press(PointerEvent& event);
    void drag(PointerEvent& event);
    void letGo();
    void selectWord(PointerEvent& event);
    void turnWheel(PointerEvent& event);
    void paste(Event& event);
    void takeCommand(int key);
    void moveFocus();

    void replace(size_t from, size_t to, std::u32string with);
    void typeCharacter(char32_t character);
    void replaceSelection(std::u32string with) { replace(selectionStart(), selectionEnd(), std::move(with)); }
    size_t selectionStart() const { return std::min(anchor, caret); }
    size_t selectionEnd() const { return std::max(anchor, caret); }

    std::optional<size_t> placeByKey(int key, bool isFar) const;
    int linesByKey(int key) const;
    void moveByLines(int count, bool isSelecting);
    size_t placeAt(Point own) const;
    void moveCaret(size_t place, bool isSelecting);
    bool hasFocus() const;
    void startBlinking();
    void blink();

    Rect textBox() const;
    Rect scrollMark() const;
    Rect caretBox() const;
    double caretWidth() const { return std::max(1.0, style().size / 16); }
    void showCaret();
    void scrollTo(double y);
    void redraw();
    Ref<Bitmap> drawn(double sharpness) const;
    void outlineSelection(_cairo* cairo, size_t line, Point corner) const;

    bool isMultiLine = false;
    Point room;
    TextLines lines;
    size_t anchor = 0, caret = 0;   // the selection lies between them
    std::optional<double> aimedX;   // kept while the caret moves up and down
    Point scrolled;                 // how much of the text lies beyond the left and the upper edge
    std::optional<double> heldMark; // where the player holds the scroll mark

    Ref<Timer> blinking;
    bool isCaretShown = false;
    mutable Ref<Bitmap> kept; // until something changes
    mutable double keptSharpness = 0;
};
