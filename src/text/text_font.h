// A face in one size and one colour. It measures, wraps and prints, by rules on which every screen's layout
// rests: a letter is as wide as its rectangle on the page, only the blank has an advance of its own, and
// every line is one line height tall. A character that the font doesn't have takes no room.
#pragma once

#include "platform/display.h"
#include "text/outline_font.h"
#include "text/text_char.h"

struct LinkHandlers;

// A letter as the font's description tells it.
struct GlyphRecord {
    int id, x, y, width, height, xoffset, yoffset, xadvance, page;
};

// The letters of one face and size. Every colour of it shares them.
class FontPages : public Object {
public:
    std::vector<Ref<Bitmap>> pages;
    int lineHeight = 0;

    // The font file that the pages were made from, and their size in units.
    std::string outlineFile;
    double size = 0;
    // The same letters with so many pixels to a unit; empty where there are only the pages. The file is read
    // when a text first needs it.
    OutlineFont* outlines(double pixelsPerUnit);

    void add(const GlyphRecord& record);
    const GlyphRecord* find(char32_t character) const {
        return character < places.size() && places[character] ? &records[places[character] - 1] : nullptr;
    }

private:
    std::vector<GlyphRecord> records;
    std::vector<uint16_t> places; // by character: its place in `records`, counted from 1
    std::string outlineBytes;
    std::map<double, OutlineFont> outlineFonts; // by pixels to a unit
};

class TextFont : public Object {
public:
    // No surface is much larger, across or down.
    static constexpr int LIMIT = 8191;

    void build(const Ref<FontPages>& pages, unsigned red = 0, unsigned green = 0, unsigned blue = 0,
               unsigned opacity = 255);

    int lineHeight() const { return fontData->lineHeight; }
    const FontPages& FontCharsInfo() const { return *fontData; }
    // The tinted letter; empty for a character that the font doesn't have.
    Ref<TextChar> letter(char32_t character);
    // Draws a letter, with its line's top-left corner at a place in pixels of which a unit has so many.
    void draw(Bitmap& target, char32_t character, double x, int lineTop, double pixelsPerUnit);
    bool hasOutlines(double pixelsPerUnit) const { return fontData->outlines(pixelsPerUnit); }
    int charWidth(char32_t character) const;
    int charYOffset(char32_t character) const;
    bool haveCharInfo(char32_t character) const { return fontData->find(character); }

    // The size that a print of the text takes, at (0, 0).
    Rect getTextBoundaries(const Text& text) const;
    // The text with line feeds where it would pass the width.
    Text wrapText(const Text& text, double width) const;

    void print(const Ref<Display>& container, const Text& text, double x, double y);
    void printWithWrap(const Ref<Display>& container, const Text& text, double x, double y, double width);
    void printCentered(const Ref<Display>& container, const Text& text, double width, double height,
                       bool centreVertically = true, bool centreHorizontally = true);

    // Prints a text whose entity links ("<12,1>John</>") become coloured words that can be clicked. It is the
    // general print for wrapped text, with links or without. Who opens a text of the story also tells what it
    // reveals (LuaScriptUtility::revealLinks): a print can be repeated. The links' own size is TextLibrary's.
    // With a crop only what lies in it is printed, and the height of the whole text is given; else 0. Defined
    // with the controls.
    double printWithTextEntities(const Ref<Display>& container, const Text& text, double x, double y,
                                 std::optional<double> wrapWidth = {}, unsigned linkSize = 1,
                                 const std::optional<Rect>& crop = {},
                                 const LinkHandlers* handlers = nullptr);
    // The part of a text with links that lies in a rectangle, where that part begins, and how high the whole
    // is.
    struct Cropped {
        Text text = "";
        double x = 0, y = 0, height = 0;
    };
    Cropped getCropTextFromRectWithIgnoreTags(const Text& text, const std::optional<Rect>& crop) const;
    // Wraps a text with links, whose codes take no width.
    Text wrapTextWithIgnoreTags(const Text& text, double width) const;
    // Closes a link that runs over a line's end there, and opens it again on the next line.
    static void fixMultiLineTextEntities(std::vector<Text>& lines);

private:
    Ref<FontPages> fontData;
    unsigned red = 0, green = 0, blue = 0, opacity = 255;
    std::unordered_map<char32_t, Ref<TextChar>> fontChars; // tinted when first printed
};

// A text cut at every separator.
std::vector<Text> split(const Text& text, char separator);
// A text cut at any of several separators, each piece with the one behind it; the last may have none.
std::vector<std::pair<Text, Text>> split(const Text& text, std::string_view separators);
