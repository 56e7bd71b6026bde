// Makes one packaged bitmap font: a description and its pages of white letters, from a face of the system.
//
//     make-font FACE.ttf PIXELS PAGES ASSETS NAME
//
// The game sets rectangle beside rectangle and knows no other spacing. So each letter's rectangle is as wide
// as its advance, in whole pixels, and the letter is fitted to it: a letter that gained or lost a part of a
// pixel is stretched with its space, which keeps the rhythm of a word better than moving it would.
#include <cairo.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_BBOX_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <stdexcept>
#include <string>
#include <vector>

// The letters of Western and Central Europe and the signs of printed text. The soft hyphen is left out: a
// line is never broken at one, and without a letter for it nothing is shown.
constexpr struct {
    int first, last;
} CHARACTERS[] = {
    {0x0020, 0x007E}, {0x00A0, 0x00AC}, {0x00AE, 0x017F}, {0x0218, 0x021B}, {0x1E80, 0x1E85},
    {0x1E9E, 0x1E9E}, {0x1EF2, 0x1EF3}, {0x2002, 0x200A}, {0x2010, 0x2015}, {0x2018, 0x2022},
    {0x2026, 0x2026}, {0x202F, 0x2030}, {0x2032, 0x2033}, {0x2039, 0x203A}, {0x2044, 0x2044},
    {0x20AC, 0x20AC}, {0x2116, 0x2116}, {0x2122, 0x2122}, {0x215B, 0x215E}, {0x2190, 0x2195},
    {0x2212, 0x2212}, {0x221E, 0x221E}, {0x2248, 0x2248}, {0x2260, 0x2260}, {0x2264, 0x2265},
};
constexpr int PIXEL = 64; // FreeType measures in parts of a pixel
constexpr int PAGE_WIDTH = 512;

using Pixels = std::vector<unsigned char>;

struct Letter {
    int character;
    int width, height;
    int top; // empty rows between the top of the line and the rectangle
    Pixels pixels;
    int x = 0, y = 0, page = 0;
};

class Font {
public:
    Font(const char* file, double size) {
        if (FT_Init_FreeType(&library) || FT_New_Face(library, file, 0, &face) ||
            FT_Set_Char_Size(face, 0, std::lround(size * PIXEL), 0, 0))
            throw std::runtime_error(std::string("no scalable face: ") + file);
        lineHeight = std::lround(size * (face->ascender - face->descender) / face->units_per_EM);
        capitals = load('H').yMax;
        below = (lineHeight - capitals / PIXEL) / 2; // so that a label looks centred in its button
    }

    std::vector<Letter> letters() {
        std::vector<Letter> all;
        for (auto [first, last] : CHARACTERS)
            for (int character = first; character <= last; ++character)
                if (indexOf(character)) all.push_back(letter(character));
        return all;
    }

    int lineHeight;
    int below; // rows of a line under the letters' feet

private:
    // A typewriter face has one blank for all widths.
    int indexOf(int character) const {
        bool isBlank = (character >= 0x2002 && character <= 0x200A) || character == 0x202F;
        return FT_Get_Char_Index(face, isBlank && FT_IS_FIXED_WIDTH(face) ? ' ' : character);
    }

    FT_Outline& outline() const { return face->glyph->outline; }
    FT_BBox ink() const {
        FT_BBox box{};
        if (outline().n_points) FT_Outline_Get_BBox(&outline(), &box);
        return box;
    }
    // Light hinting sets the letters' feet and heads on whole rows and leaves their widths alone.
    FT_BBox load(int character) {
        if (FT_Load_Glyph(face, indexOf(character), FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP))
            throw std::runtime_error("unreadable letter " + std::to_string(character));
        return ink();
    }

    Letter letter(int character) {
        load(character);
        double advance = face->glyph->linearHoriAdvance / 65536.0;
        int width = std::max(1L, std::lround(advance));
        FT_Matrix stretch{FT_Fixed(width / advance * 65536), 0, 0, 65536};
        FT_Outline_Transform(&outline(), &stretch);
        squeezeIntoLine();

        // An accent may be wider than its letter.
        FT_BBox box = ink();
        width = std::max<int>(width, std::ceil(double(box.xMax - box.xMin - PIXEL / 8) / PIXEL));
        return cropped(character, width, sharpest(width));
    }

    // The game cuts off what stands out of the first or the last line, so high accents and low commas are
    // pressed into it. The letter itself stays as it is.
    void squeezeIntoLine() {
        FT_BBox box = ink();
        double top = (lineHeight - below) * PIXEL, bottom = -below * PIXEL;
        for (int i = 0; i < outline().n_points; ++i) {
            FT_Pos& y = outline().points[i].y;
            if (box.yMax > top && y > capitals)
                y = capitals + (y - capitals) * (top - capitals) / (box.yMax - capitals);
            else if (box.yMin < bottom && y < 0)
                y = y * bottom / box.yMin;
        }
    }

    // The letter in its rectangle, at most a quarter of a pixel from its place: where its stems fall on whole
    // pixels best. Without it the l of one word is black and the i beside it grey.
    Pixels sharpest(int width) {
        FT_BBox box = ink();
        int leftmost = -box.xMin, rightmost = width * PIXEL - box.xMax;
        int place = std::max(leftmost, std::min(0, rightmost));
        Pixels best;
        double most = -1;
        for (int shift : {0, 4, -4, 8, -8, 12, -12, 16, -16}) {
            int x = place + shift;
            if (shift && (x < leftmost || x > rightmost)) continue;
            Pixels pixels = drawn(width, x);
            double sharpness = 0;
            for (double coverage : pixels) sharpness += coverage * coverage;
            if (sharpness > most) most = sharpness, best = pixels;
        }
        return best;
    }

    Pixels drawn(int width, int x) {
        Pixels pixels(width * lineHeight);
        FT_Bitmap bitmap{};
        bitmap.width = bitmap.pitch = width;
        bitmap.rows = lineHeight;
        bitmap.buffer = pixels.data();
        bitmap.num_grays = 256;
        bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
        FT_Outline_Translate(&outline(), x, below * PIXEL);
        FT_Outline_Get_Bitmap(library, &outline(), &bitmap);
        FT_Outline_Translate(&outline(), -x, -below * PIXEL);
        return pixels;
    }

    // Without the empty rows above and below. A blank keeps one row.
    Letter cropped(int character, int width, const Pixels& pixels) {
        auto isInk = [](unsigned char coverage) { return coverage > 0; };
        int first = (std::find_if(pixels.begin(), pixels.end(), isInk) - pixels.begin()) / width;
        int last = (pixels.rend() - std::find_if(pixels.rbegin(), pixels.rend(), isInk) - 1) / width;
        if (first == lineHeight) first = last = 0;
        return {character, width, last - first + 1, first,
                Pixels(pixels.begin() + first * width, pixels.begin() + (last + 1) * width)};
    }

    FT_Library library = nullptr;
    FT_Face face = nullptr;
    FT_Pos capitals = 0;
};

// Gives every letter its place, an equal share of them on each page. Returns the height that all pages need.
int layOut(std::vector<Letter>& letters, int pages) {
    int x = 0, y = 0, rowHeight = 0, pageHeight = 0;
    for (size_t i = 0; i < letters.size(); ++i) {
        Letter& letter = letters[i];
        letter.page = i * pages / letters.size();
        if (i && letter.page != letters[i - 1].page) {
            x = y = rowHeight = 0;
        } else if (x + letter.width > PAGE_WIDTH) {
            x = 0;
            y += rowHeight + 1;
            rowHeight = 0;
        }
        letter.x = x;
        letter.y = y;
        x += letter.width + 1; // a free pixel, so that a smoothed letter takes nothing from its neighbour
        rowHeight = std::max(rowHeight, letter.height);
        pageHeight = std::max(pageHeight, y + rowHeight);
    }
    return pageHeight;
}

void writePage(const std::vector<Letter>& letters, int page, int height, const std::string& file) {
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, PAGE_WIDTH, height);
    auto* pixels = reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface));
    for (const Letter& letter : letters) {
        if (letter.page != page) continue;
        for (int i = 0; i < letter.width * letter.height; ++i)
            pixels[(letter.y + i / letter.width) * PAGE_WIDTH + letter.x + i % letter.width] =
                letter.pixels[i] * 0x01010101u;
    }
    cairo_surface_mark_dirty(surface);
    if (cairo_surface_write_to_png(surface, file.c_str()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error("cannot write " + file);
    cairo_surface_destroy(surface);
}

void writeDescription(const Font& font, const std::vector<Letter>& letters, int pages, int pageHeight,
                      const std::string& name, const std::string& file) {
    std::ofstream out(file);
    out << "<?xml version=\"1.0\"?>\n<font>\n"
        << "  <common lineHeight=\"" << font.lineHeight << "\" base=\"" << font.lineHeight - font.below
        << "\" scaleW=\"" << PAGE_WIDTH << "\" scaleH=\"" << pageHeight << "\" pages=\"" << pages << "\"/>\n"
        << "  <pages>\n";
    for (int page = 0; page < pages; ++page)
        out << "    <page id=\"" << page << "\" file=\"" << name << "_" << page << ".png\"/>\n";
    out << "  </pages>\n  <chars count=\"" << letters.size() << "\">\n";
    for (const Letter& letter : letters)
        out << "    <char id=\"" << letter.character << "\" x=\"" << letter.x << "\" y=\"" << letter.y
            << "\" width=\"" << letter.width << "\" height=\"" << letter.height
            << "\" xoffset=\"0\" yoffset=\"" << letter.top << "\" xadvance=\"" << letter.width << "\" page=\""
            << letter.page << "\"/>\n";
    out << "  </chars>\n</font>\n";
    if (!out.flush()) throw std::runtime_error("cannot write " + file);
}

int main(int count, char** arguments) try {
    if (count != 6) throw std::runtime_error("usage: make-font FACE.ttf PIXELS PAGES ASSETS NAME");
    Font font(arguments[1], std::stod(arguments[2]));
    int pages = std::stoi(arguments[3]);
    std::string assets = arguments[4], name = arguments[5];

    std::vector<Letter> letters = font.letters();
    int pageHeight = layOut(letters, pages);
    for (int page = 0; page < pages; ++page)
        writePage(letters, page, pageHeight, assets + "/png/" + name + "_" + std::to_string(page) + ".png");
    writeDescription(font, letters, pages, pageHeight, name, assets + "/xml/" + name + ".xml");
} catch (const std::exception& error) {
    std::fprintf(stderr, "make-font: %s\n", error.what());
    return 1;
}
