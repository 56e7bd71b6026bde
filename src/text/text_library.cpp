/*
 * Reads the font descriptions of two faces in four sizes, and makes coloured fonts from them on
 * request. `initFromLoaderUtility` must run first, because `request` finds a face only in the map
 * that it fills. Fonts that differ only in colour or opacity share one FontPages. Each font that
 * has been made stays in a second map, so later requests reuse it.
 */
#include "text/text_library.h"

#include "core/global.h"
#include "core/loader_utility.h"
#include "platform/files.h"

#include <pugixml.hpp>

namespace {

struct Face {
    const char* name;
    // `request` uses the size as an index into this order, so a file in the wrong place would give
    // letters of the wrong size.
    const char* files[4]; // one for each size: LARGE, NORMAL, SMALL, XLARGE
};

constexpr Face libFontFiles[] = {
    {TextLibrary::MAINFONT,
     {"robotoLarge.xml", "robotoNormal.xml", "robotoSmall.xml", "robotoExtraLarge.xml"}},
    {TextLibrary::SUBFONT,
     {"courierNewLarge.xml", "courierNewNormal.xml", "courierNewSmall.xml", "courierNewExtraLarge.xml"}},
};

std::map<std::string, std::array<Ref<FontPages>, 4>> faces;
// The key is the face, the size, red, green, blue and the opacity.
std::map<std::tuple<std::string, unsigned, unsigned, unsigned, unsigned, unsigned>, Ref<TextFont>> libFonts;

GlyphRecord recordIn(const pugi::xml_node& letter) {
    auto number = [&](const char* attribute) { return letter.attribute(attribute).as_int(); };
    return {number("id"),      number("x"),       number("y"),        number("width"), number("height"),
            number("xoffset"), number("yoffset"), number("xadvance"), number("page")};
}

Ref<FontPages> readFont(const char* file) {
    auto document = LoaderUtility::getLoadedXML(file);
    pugi::xml_node font = document->first_child();
    auto read = make<FontPages>();
    read->lineHeight = font.child("common").attribute("lineHeight").as_int();
    if (auto outlines = font.child("outlines")) {
        Text face = outlines.attribute("file").as_string();
        read->outlineFile = Files::programFolder() + Global::getFileAssetPath(face).str();
        read->size = outlines.attribute("size").as_double();
    }
    for (const auto& page : font.child("pages").children("page")) {
        Text picture = page.attribute("file").as_string();
        size_t place = page.attribute("id").as_uint();
        // The pages can be listed in any order. If id 2 comes first, the list grows to three
        // places, and 0 and 1 stay empty until their own entries are read.
        read->pages.resize(std::max(read->pages.size(), place + 1));
        read->pages[place] = LoaderUtility::getLoadedImage(picture);
        if (!read->pages[place]) throw Error("The packaged file " + picture.str() + " is missing.");
    }
    for (const auto& letter : font.child("chars").children("char")) {
        GlyphRecord record = recordIn(letter);
        // The cast turns a negative page into a huge number, so one comparison rejects both ends.
        // The pages must be read before the letters, or every letter would fail here.
        if (size_t(record.page) >= read->pages.size() || record.id < 0 || record.id > 0xFFFF)
            throw Error("The packaged file " + std::string(file) + " names a letter that can't be there.");
        read->add(record);
    }
    return read;
}

} // namespace

void TextLibrary::initFromLoaderUtility() {
    if (!faces.empty()) return;
    for (const auto& face : libFontFiles) {
        std::array<Ref<FontPages>, 4> sizes;
        std::transform(std::begin(face.files), std::end(face.files), sizes.begin(), readFont);
        faces[face.name] = sizes;
    }
}

Ref<TextFont> TextLibrary::request(const Text& face, unsigned size, unsigned red, unsigned green,
                                   unsigned blue, unsigned opacity) {
    auto known = faces.find(face.str());
    if (known == faces.end()) return {};
    // `at` throws std::out_of_range for a size above 3.
    const auto& pages = known->second.at(size);
    // A new key gets an empty Ref here, which the next lines fill through the reference.
    auto& font = libFonts[{face.str(), size, red, green, blue, opacity}];
    if (!font) {
        font = make<TextFont>(pages, red, green, blue, opacity);
        font->size = size;
    }
    return font;
}

Ref<TextFont> TextLibrary::requestTextColour(const Text& face, unsigned size, double colour, double opacity) {
    // 0xFF8000 becomes red 255, green 128 and blue 0. NaN is handled first, because converting it
    // to an integer is undefined.
    unsigned rgb = std::isnan(colour) ? 0 : unsigned(int64_t(colour));
    // The fraction is cut off, so 0.5 gives 127. Values outside 0 to 1 are clamped before they are
    // scaled.
    unsigned cover = std::isnan(opacity) ? 0 : unsigned(std::clamp(opacity, 0.0, 1.0) * 255);
    return request(face, size, rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255, cover);
}

double TextLibrary::returnStringWidthInPixels(const Ref<TextFont>& font, const Text& text) {
    return text.empty() ? 0 : font->getTextBoundaries(text).width;
}
