// A face's letters, drawn from their outlines: into the packaged pages when the game is built, and for the
// texts of a screen on which a unit isn't one pixel.
//
// The game sets rectangle beside rectangle and knows no other spacing. So each letter's rectangle is as wide
// as its advance, in whole units, and the letter is fitted to it: a letter that gained or lost a part of a
// unit is stretched with its space, which keeps the rhythm of a word better than moving it would.
#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

struct FT_LibraryRec_;
struct FT_FaceRec_;

// A letter's ink, without the empty rows above and below. A blank keeps one row.
struct DrawnLetter {
    int width = 0, height = 0;
    int top = 0;                      // empty rows between the top of the line and the first one
    std::vector<unsigned char> cover; // 0 to 255 for each pixel
};

class OutlineFont {
public:
    // From a font file's bytes, which must outlive it. The size in units. Raises an error when they are none.
    OutlineFont(std::string_view file, double size, double pixelsPerUnit = 1);

    // In units.
    const double size;
    int lineHeight, below; // `below`: of a line, under the letters' feet
    int widthOf(char32_t character);
    bool has(char32_t character) const { return indexOf(character); }

    // The letter in a rectangle of so many units, whose left edge lies some quarters of a pixel to the right
    // of the ink's first column. Lives as long as the font.
    const DrawnLetter& letter(char32_t character, int width, int quarters = 0);

private:
    using Pixels = std::vector<unsigned char>;

    unsigned indexOf(char32_t character) const;
    void setSize(double pixels);
    void load(unsigned index);
    double advanceOf(unsigned index) const;
    void loadFitted(char32_t character);
    void squeezeIntoLine();
    Pixels sharpest(long left, long right, int columns);
    Pixels drawn(long x, int columns);
    DrawnLetter cropped(const Pixels& pixels, int columns) const;

    std::unique_ptr<FT_LibraryRec_, int (*)(FT_LibraryRec_*)> library;
    std::unique_ptr<FT_FaceRec_, int (*)(FT_FaceRec_*)> face;
    double pixelsPerUnit;
    int rows, rowsBelow; // of a line, in pixels
    long capitals;       // their height
    std::unordered_map<char32_t, DrawnLetter> letters;
};
