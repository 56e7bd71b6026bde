// A text field for the player, with one line or with several that wrap.
//
// Add the field to any display, or to Stage::overlay, where the field is above all screens and has the
// stage's coordinates. The field has no background and no border. Draw a border on the field itself. Draw a
// background on a display behind the field, because drawings on the field cover its text.
#pragma once

#include "platform/display.h"
#include "platform/text_lines.h"
#include "platform/timer.h"

// Sends "change" after each change that the player makes. To make the field ignore a key, cancel its
// "keyDown". The public functions count positions in UTF-16 units, the private ones in characters.
class TextField : public Display {
public:
    void build(bool multiLine = false);

    // Sets the size of the field. Don't use `setWidth` and `setHeight`, which would scale it.
    void resize(double width, double height);
    void setStyle(const TextStyle& style);
    const TextStyle& style() const { return lines.style(); }
    double ascent() const { return lines.ascent(); }
    double descent() const { return lines.descent(); }

    Text text() const;
    void setText(const Text& text);
    int maxLength = 0; // the longest text that the player can make, in UTF-16 units; 0: no limit
    // If set, gets what the player types or pastes, and returns the text to insert instead.
    std::function<std::u32string(std::u32string)> filter;
    // Prepares a text for a field: joins letters with their accents, removes ASCII's control characters
    // except tabs, and writes each line break as a line feed. For a field of one line, also removes the line
    // feeds at the beginning and the end, and turns all others, tabs and special blanks into plain blanks.
    static std::u32string cleaned(std::string_view text, bool isMultiLine = false);
    // Joins a letter and its accent into one character. Returns an empty text if there is no such character.
    // This is for keyboards that type the accent by itself, after the letter.
    static std::u32string accented(char32_t letter, char32_t accent);

    void selectRange(size_t anchorIndex, size_t activeIndex);
    size_t selectionAnchorIndex() const;
    size_t selectionActiveIndex() const; // the end of the selection where the caret is

    // Returns a picture of what the field shows now, without the caret. The picture is as sharp as the field
    // on the stage.
    Ref<Bitmap> view() const;

protected:
    void takeKey(const KeyEvent& key) override;
    void paintOwn(Canvas& canvas, double opacity) const override;
    std::optional<Rect> ownBox() const override { return Rect{0, 0, size.x, size.y}; }

private:
    void press(PointerEvent& event);
    void drag(PointerEvent& event);
    void letGo();
    void selectWord(PointerEvent& event);
    void turnWheel(PointerEvent& event);
    void paste(Event& event);
    void takeCommand(int key);
    void focusChanged();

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
    Rect scrollThumb() const;
    Rect caretBox() const;
    double caretWidth() const { return std::max(1.0, style().size / 16); }
    void showCaret();
    void scrollTo(double y);
    void redraw();
    Ref<Bitmap> drawn(double sharpness) const;
    void outlineSelection(_cairo* cairo, size_t line, Point corner) const;

    bool isMultiLine = false;
    Point size;
    TextLines lines;
    size_t anchor = 0, caret = 0; // the two ends of the selection
    // The x that the caret keeps while the player moves it up and down. In a line that is too short, the
    // caret stands at the line's end. In the next line that is long enough, it returns to this x.
    std::optional<double> aimedX;
    Point scrolled; // how far the text has moved beyond the left and the upper edge
    // While the player drags the scrollbar's thumb: how far below the thumb's top the mouse holds it.
    // Otherwise unset.
    std::optional<double> heldThumb;

    Ref<Timer> blinking;
    bool isCaretShown = false;
    mutable Ref<Bitmap> drawnPicture; // the drawn text, until something changes
    mutable double drawnSharpness = 0;
};
