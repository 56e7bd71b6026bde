// Makes a bitmap font for the game from a TrueType file: an XML description, and PNG pages with white
// letters.
//
//     make-font FACE.ttf PIXELS PAGES ASSETS NAME
//
// For example, this makes a font of 24 pixels, and spreads its letters over 2 pages:
//
//     make-font Roboto-Regular.ttf 24 2 Assets robotoLarge
//
// It writes Assets/xml/robotoLarge.xml, Assets/png/robotoLarge_0.png and Assets/png/robotoLarge_1.png.
#include "text/outline_font.h"

#include <png.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>
#include <vector>

constexpr struct {
    int first, last;
} CHARACTERS[] = {
#include "assets/letters.inc"
    {0x2190, 0x2195}, // arrows, which only the monospaced font has
};
constexpr int PAGE_WIDTH = 512;

struct Letter : DrawnLetter {
    int character;
    int x = 0, y = 0, page = 0;
};

std::vector<Letter> lettersOf(OutlineFont& font) {
    std::vector<Letter> letters;
    for (auto [first, last] : CHARACTERS)
        for (int character = first; character <= last; ++character)
            if (font.has(character))
                letters.push_back({font.letter(character, font.widthOf(character)), character});
    return letters;
}

// Places all letters on the pages. Letters of similar height share a row, so that little space is lost.
// Returns the height of the fullest page, which is used for all pages.
int layOut(std::vector<Letter>& letters, int pages) {
    std::ranges::stable_sort(letters, {}, &Letter::height);
    int pageHeight = 0;
    for (int page = 0; page < pages; ++page) {
        int x = 0, y = 0, rowHeight = 0;
        for (size_t i = page; i < letters.size(); i += pages) {
            Letter& letter = letters[i];
            if (x + letter.width > PAGE_WIDTH) {
                x = 0;
                y += rowHeight + 1;
            }
            letter.page = page;
            letter.x = x;
            letter.y = y;
            // Leave one pixel free, because a letter that is scaled would otherwise show a part of its
            // neighbour.
            x += letter.width + 1;
            rowHeight = letter.height;
            pageHeight = std::max(pageHeight, y + rowHeight);
        }
    }
    return pageHeight;
}

// Writes a page as a PNG with one byte per pixel: its palette is white in 256 opacities. The PNG has no
// filters, so that the game can read it quickly at each start.
void writePage(const std::vector<Letter>& letters, int page, int height, const std::string& file) {
    std::vector<unsigned char> pixels(size_t(PAGE_WIDTH) * height);
    for (const Letter& letter : letters) {
        if (letter.page != page) continue;
        for (int i = 0; i < letter.width * letter.height; ++i)
            pixels[(letter.y + i / letter.width) * PAGE_WIDTH + letter.x + i % letter.width] =
                letter.cover[i];
    }
    struct {
        uint8_t white = 255, opacity = 0;
    } colours[256];
    for (int opacity = 0; opacity < 256; ++opacity) colours[opacity].opacity = uint8_t(opacity);
    png_image picture{};
    picture.version = PNG_IMAGE_VERSION;
    picture.width = PAGE_WIDTH;
    picture.height = png_uint_32(height);
    picture.format = PNG_FORMAT_GA | PNG_FORMAT_FLAG_COLORMAP;
    picture.flags = PNG_IMAGE_FLAG_FAST;
    picture.colormap_entries = std::size(colours);
    if (!png_image_write_to_file(&picture, file.c_str(), 0, pixels.data(), 0, colours))
        throw std::runtime_error("cannot write " + file);
}

void writeDescription(const OutlineFont& font, const std::vector<Letter>& letters, int pages, int pageHeight,
                      const std::string& face, const std::string& name, const std::string& file) {
    std::ofstream out(file);
    out << "<?xml version=\"1.0\"?>\n<font>\n"
        << "  <common lineHeight=\"" << font.lineHeight << "\" base=\"" << font.lineHeight - font.below
        << "\" scaleW=\"" << PAGE_WIDTH << "\" scaleH=\"" << pageHeight << "\" pages=\"" << pages << "\"/>\n"
        << "  <outlines file=\"" << face << "\" size=\"" << font.size << "\"/>\n"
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
    std::filesystem::path face = arguments[1];
    std::ifstream file(face, std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(file), {});
    OutlineFont font(bytes, std::stod(arguments[2]));
    int pages = std::stoi(arguments[3]);
    std::string assets = arguments[4], name = arguments[5];

    std::vector<Letter> letters = lettersOf(font);
    int pageHeight = layOut(letters, pages);
    for (int page = 0; page < pages; ++page)
        writePage(letters, page, pageHeight, assets + "/png/" + name + "_" + std::to_string(page) + ".png");
    writeDescription(font, letters, pages, pageHeight, face.filename(), name,
                     assets + "/xml/" + name + ".xml");
} catch (const std::exception& error) {
    std::fprintf(stderr, "make-font: %s\n", error.what());
    return 1;
}
