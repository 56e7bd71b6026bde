// OutlineFont draws the letters of a font file at any size. The build uses it to draw the pictures of letters
// that come with the game. The game itself uses it for texts that are larger or smaller than these pictures.
//
// Each letter has a rectangle that is a whole number of units wide. The letter is stretched or narrowed a
// little to fill the rectangle. A printed text consists of these rectangles side by side, without gaps.
#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

struct FT_LibraryRec_;
struct FT_FaceRec_;

// A letter as pixels, without the empty rows above and below it. A blank has one empty row, so that its
// picture isn't empty.
struct DrawnLetter {
    int width = 0, height = 0;
    int top = 0;                      // empty rows between the top of the line and the letter
    std::vector<unsigned char> cover; // how much the letter covers each pixel, from 0 to 255
};

class OutlineFont {
public:
    // `file` is the content of a font file, and must exist as long as this object. `size` is in units of the
    // stage. Throws an exception if `file` isn't a font.
    OutlineFont(std::string_view file, double size, double pixelsPerUnit = 1);

    // These sizes are in units of the stage, like all sizes on a screen. A unit is `pixelsPerUnit` pixels
    // wide.
    const double size;     // of the letters
    int lineHeight, below; // the height of a line, and of its part below the baseline
    int widthOf(char32_t character);
    bool has(char32_t character) const { return indexOf(character); }

    // Returns a letter, drawn into a rectangle that is `width` units wide. `quarters` (0 to 3) moves the
    // rectangle to the right by quarters of a pixel.
    //
    // The font draws a letter only once for each value of `quarters`, and keeps the pictures as long as it
    // exists. Later calls ignore `width`, so always pass the same `width` for a character.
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
    // The height of a line, and of its part below the baseline, in pixels.
    int rows, rowsBelow;
    // The height of the capital letters, in 64ths of a pixel.
    long capitals;
    std::unordered_map<char32_t, DrawnLetter> letters;
};
