// A text set in lines, as a text field shows it: where each letter stands, and where a step leads. A place is
// the number of characters before it.
#pragma once

#include "platform/system_font.h"

#include <cmath>

class TextLines {
public:
    TextLines() { setStyle({}); }

    const std::u32string& characters() const { return text; }
    void replace(size_t from, size_t to, std::u32string_view with);
    void setStyle(const TextStyle& newStyle);
    const TextStyle& style() const { return look; }
    // Lines that are wider are broken.
    void setWidth(double newWidth);

    // From one letter or word to the next; a step is 1 or -1.
    size_t next(size_t place, int step) const;
    size_t nextWord(size_t place, int step) const;
    // Where the word, the blanks or the signs beside a place begin and end.
    std::pair<size_t, size_t> wordAt(size_t place) const;

    size_t count() const { return starts.size(); }
    size_t lineOf(size_t place) const;
    size_t startOf(size_t line) const { return starts[line]; }
    // The last place in it; where the next line begins belongs to that one.
    size_t endOf(size_t line) const;
    size_t placeIn(size_t line, double x) const;
    double xOf(size_t place) const { return widthOf(starts[lineOf(place)], place); }
    double widthOf(size_t from, size_t to) const;

    double ascent() const { return font->ascent; }
    double descent() const { return font->descent; }
    double lineHeight() const { return ascent() + descent(); }
    double height() const { return double(count()) * lineHeight(); }
    // Draws what a line shows between two x of its own. `start` is where its feet begin.
    void draw(_cairo* cairo, size_t line, double fromX, double toX, Point start) const;

private:
    void wrap();
    double widthAt(size_t place) const;
    void drawDots(_cairo* cairo, size_t count, Point start) const;

    std::u32string text;
    TextStyle look;
    std::unique_ptr<SystemFont> font;
    double width = INFINITY;
    std::vector<size_t> starts;
};
