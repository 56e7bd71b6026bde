// Measures and draws the letters of text fields, in a font that is installed on this machine. The widths of
// letters are not rounded to pixels, so a text wraps in the same places however fine the screen's pixels are.
#pragma once

#include "platform/geometry.h"

#include <memory>
#include <unordered_map>
#include <vector>

struct _cairo;
struct _cairo_scaled_font;

struct TextStyle {
    double size = 16;
    int colour = 0;
    bool isPassword = false; // shows a dot for each character, and can't be copied
    bool operator==(const TextStyle&) const = default;
};

class SystemFont {
public:
    explicit SystemFont(const TextStyle& style);

    double ascent = 0, descent = 0; // how far a line reaches above and below its baseline
    // Returns the width of a character in units of the stage. It is 0 for a line break, and for an accent
    // that joins the letter before it.
    double width(char32_t character) { return letter(character).width; }
    // Draws characters in the colour that is set in `cairo`.
    void draw(_cairo* cairo, std::u32string_view characters, Point baseline);

private:
    using Face = std::shared_ptr<_cairo_scaled_font>;
    struct Letter {
        size_t face = 0;
        unsigned long glyph = 0; // the letter's number in the font; 0 is the font's sign for a missing letter
        double width = 0;
    };
    const Letter& letter(char32_t character);
    Letter find(char32_t character);
    Letter findIn(size_t face, char32_t character) const;
    Face open(char32_t needed) const;

    TextStyle style;
    // The font of the text, followed by the fonts that were opened for characters missing in it.
    std::vector<Face> faces;
    std::unordered_map<char32_t, Letter> letters;
};
