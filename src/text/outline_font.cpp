#include "text/outline_font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_BBOX_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace {

constexpr int PIXEL = 64; // FreeType measures in 64ths of a pixel

FT_Library openLibrary() {
    FT_Library library = nullptr;
    FT_Init_FreeType(&library);
    return library;
}

FT_Face openFace(FT_Library library, std::string_view file) {
    FT_Face face = nullptr;
    auto* bytes = reinterpret_cast<const FT_Byte*>(file.data());
    if (FT_New_Memory_Face(library, bytes, FT_Long(file.size()), 0, &face) || !FT_IS_SCALABLE(face))
        throw std::runtime_error("A font can't be read.");
    return face;
}

FT_BBox inkOf(FT_Outline& outline) {
    FT_BBox box{};
    if (outline.n_points) FT_Outline_Get_BBox(&outline, &box);
    return box;
}

} // namespace

OutlineFont::OutlineFont(std::string_view file, double size, double pixelsPerUnit)
    : size(size),
      library(openLibrary(), FT_Done_FreeType),
      face(openFace(library.get(), file), FT_Done_Face),
      pixelsPerUnit(pixelsPerUnit) {
    setSize(size);
    load(indexOf('H'));
    lineHeight = int(std::lround(size * (face->ascender - face->descender) / face->units_per_EM));
    // Leave the same space above and below the capital letters, so that a label looks centred in its button.
    below = int(lineHeight - inkOf(face->glyph->outline).yMax / PIXEL) / 2;

    setSize(size * pixelsPerUnit);
    load(indexOf('H'));
    capitals = inkOf(face->glyph->outline).yMax;
    rows = int(lineHeight * pixelsPerUnit + 1e-6);
    rowsBelow = rows - int(std::lround((lineHeight - below) * pixelsPerUnit));
}

// Returns a character's number in the font file, or 0 if the font doesn't have the character. In a typewriter
// font, most special blanks and hyphens of Unicode are drawn as a normal blank and as "-".
unsigned OutlineFont::indexOf(char32_t character) const {
    if (FT_IS_FIXED_WIDTH(face)) {
        if ((character >= 0x2002 && character <= 0x200A) || character == 0x202F) character = ' ';
        if (character == 0x2010 || character == 0x2011) character = '-';
    }
    return FT_Get_Char_Index(face.get(), character);
}

void OutlineFont::setSize(double pixels) {
    FT_Set_Char_Size(face.get(), 0, std::lround(pixels * PIXEL), 0, 0);
}

// Loads the outline of a letter. Light hinting moves the letter's top and bottom to whole rows of pixels, so
// that they are sharp. It doesn't change the letter's width.
void OutlineFont::load(unsigned index) {
    if (FT_Load_Glyph(face.get(), index, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP))
        throw std::runtime_error("A font has an unreadable letter, number " + std::to_string(index) + ".");
}

// Returns the width that the font file gives a letter (its advance), in the same units as `size`, and not
// rounded. Printed texts use the width from `widthOf` instead.
double OutlineFont::advanceOf(unsigned index) const {
    FT_Fixed designed = 0;
    FT_Get_Advance(face.get(), index, FT_LOAD_NO_SCALE, &designed);
    return size * double(designed) / face->units_per_EM;
}

void OutlineFont::loadFitted(char32_t character) {
    unsigned index = indexOf(character);
    load(index);
    double advance = advanceOf(index);
    FT_Matrix stretch{FT_Fixed(std::max(1.0, std::round(advance)) / advance * 65536), 0, 0, 65536};
    FT_Outline_Transform(&face->glyph->outline, &stretch);
    squeezeIntoLine();
}

// Squeezes a letter that is too high or too low for its line into the line. Otherwise the part outside could
// be cut off. Changes only the parts above the capital letters, such as an accent, and below the baseline,
// such as the tail of a "g".
void OutlineFont::squeezeIntoLine() {
    FT_Outline& outline = face->glyph->outline;
    FT_BBox box = inkOf(outline);
    double top = (rows - rowsBelow) * PIXEL, bottom = -rowsBelow * PIXEL;
    for (int i = 0; i < outline.n_points; ++i) {
        FT_Pos& y = outline.points[i].y;
        if (box.yMax > top && y > capitals)
            y = FT_Pos(capitals + (y - capitals) * (top - capitals) / (box.yMax - capitals));
        else if (box.yMin < bottom && y < 0)
            y = FT_Pos(y * bottom / box.yMin);
    }
}

int OutlineFont::widthOf(char32_t character) {
    loadFitted(character);
    FT_BBox box = inkOf(face->glyph->outline);
    double advance = std::round(advanceOf(indexOf(character)));
    // Make room for an accent that is wider than its letter.
    double ink = std::ceil((box.xMax - box.xMin - PIXEL / 8) / (PIXEL * pixelsPerUnit));
    return int(std::max({1.0, advance, ink}));
}

const DrawnLetter& OutlineFont::letter(char32_t character, int width, int quarters) {
    DrawnLetter& letter = letters[character * 4 + unsigned(quarters)];
    if (letter.width) return letter;
    loadFitted(character);
    long left = quarters * PIXEL / 4, right = left + std::lround(width * pixelsPerUnit * PIXEL);
    int columns = int((right + PIXEL - 1) / PIXEL);
    letter = cropped(sharpest(left, right, columns), columns);
    return letter;
}

// Draws the letter into a new picture that is `columns` pixels wide. Places the letter between `left` and
// `right`, which are in 64ths of a pixel. Then moves it sideways by up to a quarter of a pixel, so that its
// vertical strokes look as sharp as possible.
OutlineFont::Pixels OutlineFont::sharpest(long left, long right, int columns) {
    FT_BBox box = inkOf(face->glyph->outline);
    long leftmost = left - box.xMin, rightmost = right - box.xMax;
    long place = std::max(leftmost, std::min(left, rightmost));
    Pixels best;
    long most = -1;
    for (int shift : {0, 4, -4, 8, -8, 12, -12, 16, -16}) {
        long x = place + shift;
        if (shift && (x < leftmost || x > rightmost)) continue;
        Pixels pixels = drawn(x, columns);
        long sharpness = 0;
        for (int cover : pixels) sharpness += cover * cover;
        if (sharpness > most) most = sharpness, best = std::move(pixels);
    }
    return best;
}

OutlineFont::Pixels OutlineFont::drawn(long x, int columns) {
    Pixels pixels(size_t(columns) * rows);
    FT_Bitmap bitmap{};
    bitmap.width = bitmap.pitch = columns;
    bitmap.rows = rows;
    bitmap.buffer = pixels.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    FT_Outline& outline = face->glyph->outline;
    FT_Outline_Translate(&outline, x, rowsBelow * PIXEL);
    FT_Outline_Get_Bitmap(library.get(), &outline, &bitmap);
    FT_Outline_Translate(&outline, -x, -rowsBelow * PIXEL);
    return pixels;
}

DrawnLetter OutlineFont::cropped(const Pixels& pixels, int columns) const {
    auto isInk = [](unsigned char cover) { return cover > 0; };
    int first = int(std::find_if(pixels.begin(), pixels.end(), isInk) - pixels.begin()) / columns;
    int last = int(pixels.rend() - std::find_if(pixels.rbegin(), pixels.rend(), isInk) - 1) / columns;
    if (first == rows) first = last = 0;
    return {columns, last - first + 1, first,
            Pixels(pixels.begin() + first * columns, pixels.begin() + (last + 1) * columns)};
}
