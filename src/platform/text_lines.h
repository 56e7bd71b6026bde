// The text of a text field: breaks it into lines, measures and draws them, and finds places for the caret. A
// place is a position in the text, counted in characters.
#pragma once

#include "platform/system_font.h"

#include <cmath>

class TextLines {
public:
    TextLines() { setStyle({}); }

    const std::u32string& characters() const { return text; }
    void replace(size_t from, size_t to, std::u32string_view with);
    void setStyle(const TextStyle& newStyle);
    const TextStyle& style() const { return textStyle; }
    // Sets the width at which lines are broken, in units of the stage.
    void setWidth(double newWidth);

    // Return the place that is one letter or one word after `place`, or before it: `step` is 1 or -1.
    size_t next(size_t place, int step) const;
    size_t nextWord(size_t place, int step) const;
    // Returns the beginning and the end of the word at a place. A password counts as one word.
    //
    // Where there is no word, returns a row of blanks, of line breaks or of other signs. For example, a place
    // between the dots of "Wait ... now" gives all three dots, without the blanks.
    std::pair<size_t, size_t> wordAt(size_t place) const;

    size_t count() const { return starts.size(); }
    size_t lineOf(size_t place) const;
    size_t startOf(size_t line) const { return starts[line]; }
    // Returns the last place in a line where the caret can be. For example, "ab cd" is broken into "ab " and
    // "cd": the caret has the places 0 to 2 in the first line, and 3 to 5 in the second.
    size_t endOf(size_t line) const;
    size_t placeIn(size_t line, double x) const;
    double xOf(size_t place) const { return widthOf(starts[lineOf(place)], place); }
    double widthOf(size_t from, size_t to) const;

    double ascent() const { return font->ascent; }
    double descent() const { return font->descent; }
    double lineHeight() const { return ascent() + descent(); }
    double height() const { return double(count()) * lineHeight(); }
    // Draws the part of a line between `fromX` and `toX`, which are both counted from the line's beginning.
    // `start` is the left end of the whole line's baseline, even if the line's beginning isn't drawn.
    void draw(_cairo* cairo, size_t line, double fromX, double toX, Point start) const;

private:
    void wrap();
    double widthAt(size_t place) const;
    void drawDots(_cairo* cairo, size_t count, Point start) const;

    std::u32string text;
    TextStyle textStyle;
    std::unique_ptr<SystemFont> font;
    double width = INFINITY;
    std::vector<size_t> starts;
};
