// A font of the machine, for what the player types into the platform's own text fields. Widths are exact and
// do not depend on the sharpness of the screen, so a text wraps the same way everywhere.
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
    bool isPassword = false; // a dot for each character, and nothing to copy
    bool operator==(const TextStyle&) const = default;
};

class SystemFont {
public:
    explicit SystemFont(const TextStyle& style);

    double ascent = 0, descent = 0; // of a line
    // An accent that joins the letter before it has none.
    double width(char32_t character) { return letter(character).width; }
    // Draws in the colour that is set.
    void draw(_cairo* cairo, std::u32string_view characters, Point baseline);

private:
    using Face = std::shared_ptr<_cairo_scaled_font>;
    struct Letter {
        size_t face = 0;
        unsigned long glyph = 0; // 0: the font's sign for what it lacks
        double width = 0;
    };
    const Letter& letter(char32_t character);
    Letter find(char32_t character);
    Letter findIn(size_t face, char32_t character) const;
    Face open(char32_t needed) const;

    TextStyle style;
    std::vector<Face> faces; // after the first, those that had to help out
    std::unordered_map<char32_t, Letter> letters;
};
