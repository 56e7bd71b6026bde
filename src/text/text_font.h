// TextFont is a font in one size and one colour. It measures, wraps and prints texts. TextLibrary
// (text/text_library.h) returns the fonts of the game.
//
// All screens depend on these rules: A letter is as wide as its rectangle in the font's picture; only the
// blank has a width of its own, from the font's description. All lines have the same height. A character that
// the font doesn't have takes no room.
#pragma once

#include "platform/display.h"
#include "text/outline_font.h"
#include "text/text_char.h"

struct LinkHandlers;

// A letter in the description of a font: its rectangle in the picture `page`, and its place in a line of
// text.
struct GlyphRecord {
    int id, x, y, width, height, xoffset, yoffset, xadvance, page;
};

// The letters of a font in one size. They are white, and fonts in all colours share them.
class FontPages : public Object {
public:
    std::vector<Ref<Bitmap>> pages;
    int lineHeight = 0;

    // The font file from which the pictures were drawn, and the size of its letters in units. Empty if there
    // are only the pictures.
    std::string outlineFile;
    double size = 0;
    // Returns a font that draws the same letters at this resolution, or nullptr if there is no font file that
    // can be read. The file is read when it is first needed.
    OutlineFont* outlines(double pixelsPerUnit);

    void add(const GlyphRecord& record);
    const GlyphRecord* find(char32_t character) const {
        return character < places.size() && places[character] ? &records[places[character] - 1] : nullptr;
    }

private:
    std::vector<GlyphRecord> records;
    // For each character, its place in `records`, counted from 1. 0 if it has none.
    std::vector<uint16_t> places;
    std::string outlineBytes;
    std::map<double, OutlineFont> outlineFonts; // the key is the resolution, in pixels for each unit
};

class TextFont : public Object {
public:
    // Letters aren't printed if they are more than this number of units to the right of a text's beginning,
    // or below it.
    static constexpr int LIMIT = 8191;

    void build(const Ref<FontPages>& pages, unsigned red = 0, unsigned green = 0, unsigned blue = 0,
               unsigned opacity = 255);

    int lineHeight() const { return fontData->lineHeight; }
    const FontPages& FontCharsInfo() const { return *fontData; }
    // Returns a letter in this font's colour. Empty if the font doesn't have the character.
    Ref<TextChar> letter(char32_t character);
    // Draws a letter into a bitmap that has `pixelsPerUnit` pixels for each unit. `x` is the left edge of the
    // letter and `lineTop` the top of its line, both in pixels.
    void draw(Bitmap& target, char32_t character, double x, int lineTop, double pixelsPerUnit);
    bool hasOutlines(double pixelsPerUnit) const { return fontData->outlines(pixelsPerUnit); }
    int charWidth(char32_t character) const;
    int charYOffset(char32_t character) const;
    bool haveCharInfo(char32_t character) const { return fontData->find(character); }

    // Returns the size that a text has when it is printed, as a box at (0, 0).
    Rect getTextBoundaries(const Text& text) const;
    // Returns the text with line breaks, so that each line fits into `width`.
    Text wrapText(const Text& text, double width) const;

    void print(const Ref<Display>& container, const Text& text, double x, double y);
    void printWithWrap(const Ref<Display>& container, const Text& text, double x, double y, double width);
    void printCentered(const Ref<Display>& container, const Text& text, double width, double height,
                       bool centreVertically = true, bool centreHorizontally = true);

    // Prints a text in which links such as "<12,1>John</>" become coloured words that the player can click.
    // The text is wrapped if `wrapWidth` is set. `linkSize` is the size of the links, such as
    // TextLibrary::NORMAL. If `crop` is set, prints only what lies in this rectangle, and returns the height
    // of the whole text. Otherwise returns 0.
    //
    // Printing doesn't make the linked people and things known to the player, because a text can be printed
    // several times. A screen that opens a text of the story calls LuaScriptUtility::revealLinks for that.
    double printWithTextEntities(const Ref<Display>& container, const Text& text, double x, double y,
                                 std::optional<double> wrapWidth = {}, unsigned linkSize = 1,
                                 const std::optional<Rect>& crop = {},
                                 const LinkHandlers* handlers = nullptr);
    // The part of a text that lies in a rectangle, the place where this part begins, and the height of the
    // whole text.
    struct Cropped {
        Text text = "";
        double x = 0, y = 0, height = 0;
    };
    Cropped getCropTextFromRectWithIgnoreTags(const Text& text, const std::optional<Rect>& crop) const;
    // Returns a text with line breaks, so that each line fits into `width`. The codes of links, such as
    // "<12,1>", take no width.
    Text wrapTextWithIgnoreTags(const Text& text, double width) const;
    // Changes the lines of a text so that no link runs from one line into the next: closes such a link at the
    // end of the line, and opens it again in the next one.
    static void fixMultiLineTextEntities(std::vector<Text>& lines);

private:
    Ref<FontPages> fontData;
    unsigned red = 0, green = 0, blue = 0, opacity = 255;
    std::unordered_map<char32_t, Ref<TextChar>> fontChars; // filled when a letter is first printed
};

// Returns the pieces of a text between the separators.
std::vector<Text> split(const Text& text, char separator);
// Returns the pieces of a text between any of the separators. Each piece comes with the separator that
// follows it, or with "" if the text ends there.
std::vector<std::pair<Text, Text>> split(const Text& text, std::string_view separators);
