/*
 * Splits a text into lines and answers where its characters, words and lines lie. A change of the
 * text, style or width runs `wrap`, which rebuilds `starts`, the place where each line begins;
 * line lookups and drawing read that list. All widths come from `widthAt`, so wrapping, finding a
 * place by its x and drawing agree, also when a password is shown as dots.
 */
#include "platform/text_lines.h"

#include <cairo.h>
#include <numbers>

namespace {

// The dots that replace the characters of a password: the distance from one dot to the next, the radius, and
// how far the centres are above the baseline. All are shares of the font's size.
constexpr double DOT_STEP = 0.55, DOT_RADIUS = 0.19, DOT_HEIGHT = 0.36;

enum class Kind { BLANK, BREAK, WORD, SIGN };

Kind kindOf(char32_t c) {
    if (c == '\n') return Kind::BREAK;
    if (c == ' ' || c == '\t' || c == 0xA0) return Kind::BLANK;
    // The test for non-ASCII comes first because `std::isalnum` accepts only small values.
    bool isWord = c > 0x7F || std::isalnum(int(c)) || c == '_' || c == '\'';
    return isWord ? Kind::WORD : Kind::SIGN;
}

} // namespace

void TextLines::replace(size_t from, size_t to, std::u32string_view with) {
    // `from` must not be greater than `to`, or the unsigned difference wraps around and the rest
    // of the text is replaced.
    text.replace(from, to - from, with);
    wrap();
}

void TextLines::setStyle(const TextStyle& newStyle) {
    textStyle = newStyle;
    // `wrap` measures with this font, so it has to be replaced first.
    font = std::make_unique<SystemFont>(textStyle);
    wrap();
}

void TextLines::setWidth(double newWidth) {
    width = newWidth;
    wrap();
}

// Finds the beginnings of the lines. A line that is too long breaks after a blank, or within a word that is
// longer than the line.
void TextLines::wrap() {
    // The first line begins at 0 even in an empty text, so `lineOf` always finds a line.
    starts = {0};
    double x = 0;
    size_t word = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        // Blanks may reach beyond the width; only the next visible character breaks the line. With
        // a width of 50 and characters 10 wide, "abc defg" breaks at "e" (x = 60), and the new
        // line begins at 4, with x = 20. Requiring `i > starts.back()` leaves at least one
        // character in each line, however narrow.
        Kind kind = kindOf(text[i]);
        x += widthAt(i);
        if (kind == Kind::BREAK) {
            starts.push_back(i + 1);
            x = 0;
        } else if (kind != Kind::BLANK && x > width && i > starts.back()) {
            starts.push_back(word > starts.back() ? word : i);
            x = widthOf(starts.back(), i + 1);
        }
        if (kind == Kind::BREAK || kind == Kind::BLANK) word = i + 1;
    }
}

// --- places ---

size_t TextLines::next(size_t place, int step) const {
    // Don't stop between a letter and an accent that joins it.
    auto isJoined = [&] { return text[place] != '\n' && widthAt(place) == 0; };
    size_t end = step < 0 ? 0 : text.size();
    if (place != end) place += size_t(step);
    while (place != end && isJoined()) place += size_t(step);
    return place;
}

// Skips blanks, then one run of the same kind. In "ab, cd", going left from 6 stops at 4, 2 and 0.
// A password is skipped whole, which doesn't reveal where its words end.
size_t TextLines::nextWord(size_t place, int step) const {
    size_t end = step < 0 ? 0 : text.size();
    if (textStyle.isPassword) return end;
    auto ahead = [&] { return kindOf(text[step < 0 ? place - 1 : place]); };
    while (place != end && ahead() == Kind::BLANK) place += size_t(step);
    if (place == end) return end;
    for (Kind kind = ahead(); place != end && ahead() == kind;) place += size_t(step);
    return place;
}

std::pair<size_t, size_t> TextLines::wordAt(size_t place) const {
    if (text.empty() || textStyle.isPassword) return {0, text.size()};
    // A place just behind a word still selects that word: in "ab, cd", place 2 gives 0 to 2.
    if (place == text.size() || (place > 0 && kindOf(text[place]) != Kind::WORD)) --place;
    size_t from = place, to = place;
    Kind kind = kindOf(text[place]);
    while (from > 0 && kindOf(text[from - 1]) == kind) --from;
    while (to < text.size() && kindOf(text[to]) == kind) ++to;
    return {from, to};
}

size_t TextLines::lineOf(size_t place) const {
    return size_t(std::upper_bound(starts.begin(), starts.end(), place) - starts.begin()) - 1;
}

size_t TextLines::endOf(size_t line) const {
    // The place where the next line begins belongs to that line, so this line's last place is one
    // before it, in front of the blank, line feed or letter that ends it.
    return line + 1 < starts.size() ? starts[line + 1] - 1 : text.size();
}

size_t TextLines::placeIn(size_t line, double x) const {
    size_t place = starts[line], end = endOf(line);
    while (place < end) {
        size_t after = next(place, 1);
        double letter = widthOf(place, after);
        // Past the middle of a letter, the place behind it is nearer.
        if (x < letter / 2) break;
        x -= letter;
        place = after;
    }
    return std::min(place, end);
}

double TextLines::widthAt(size_t place) const {
    return textStyle.isPassword ? textStyle.size * DOT_STEP : font->width(text[place]);
}

double TextLines::widthOf(size_t from, size_t to) const {
    double sum = 0;
    for (; from < to; ++from) sum += widthAt(from);
    return sum;
}

// --- drawing ---

void TextLines::draw(cairo_t* cairo, size_t line, double fromX, double toX, Point start) const {
    // Take one more character on each side, because `placeIn` rounds and would drop letters that
    // are partly visible. The step forward also includes the character behind `endOf`.
    size_t from = std::max(next(placeIn(line, fromX), -1), starts[line]), to = next(placeIn(line, toX), 1);
    start.x += widthOf(starts[line], from);
    if (textStyle.isPassword)
        drawDots(cairo, to - from, start);
    else
        font->draw(cairo, std::u32string_view(text).substr(from, to - from), start);
}

void TextLines::drawDots(cairo_t* cairo, size_t count, Point start) const {
    for (size_t i = 0; i < count; ++i) {
        // Without a new sub-path, cairo would join each dot to the previous one with a line.
        cairo_new_sub_path(cairo);
        cairo_arc(cairo, start.x + (double(i) + 0.5) * DOT_STEP * textStyle.size,
                  start.y - DOT_HEIGHT * textStyle.size, DOT_RADIUS * textStyle.size, 0,
                  2 * std::numbers::pi);
    }
    cairo_fill(cairo);
}
