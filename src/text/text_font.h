// TextFont is a font in one size and one colour. It measures, wraps and prints texts. TextLibrary
// (text/text_library.h) returns the fonts of the game.
//
// The layout of all screens depends on these rules, so don't change them:
// - A letter is as wide as its picture. Only the width of the blank is `xadvance` in the font's description.
// - All lines have the same height.
// - A character that the font doesn't have takes no width.
#pragma once

#include "platform/display.h"
#include "text/outline_font.h"
#include "text/text_char.h"

struct LinkHandlers;

// A letter in the description of a font: its rectangle in the picture `page`, and the numbers that place it
// in a line of text.
struct GlyphRecord {
    int id, x, y, width, height, xoffset, yoffset, xadvance, page;
};

// The pictures of a font's letters in one size. The letters are white. Each TextFont makes its own coloured
// copies, so fonts in all colours can share these pictures.
class FontPages : public Object {
public:
    std::vector<Ref<Bitmap>> pages;
    int lineHeight = 0;

    // The font file from which the pictures in `pages` were drawn, and the size of its letters, in units of
    // the stage. `outlineFile` is empty if there is no font file, or after `outlines` couldn't read it.
    std::string outlineFile;
    double size = 0;
    // Returns an OutlineFont that draws the letters of this font in the resolution `pixelsPerUnit`, or
    // nullptr if no font file can be read. Don't keep the returned OutlineFont: the next call of this
    // function may delete it.
    OutlineFont* outlines(double pixelsPerUnit);

    void add(const GlyphRecord& record);
    const GlyphRecord* find(char32_t character) const {
        return character < places.size() && places[character] ? &records[places[character] - 1] : nullptr;
    }

private:
    std::vector<GlyphRecord> records;
    // For each character, the position of its record in `records`, counted from 1. 0 if the font doesn't have
    // the character.
    std::vector<uint16_t> places;
    std::string outlineBytes;
    // The key is the resolution, in pixels for each unit of the text's width and height.
    std::map<double, OutlineFont> outlineFonts;
};

class TextFont : public Object {
public:
    // The largest distance from the left edge and from the top of a text at which letters are still printed,
    // in the units in which screens are laid out.
    static constexpr int LIMIT = 8191;

    void build(const Ref<FontPages>& pages, unsigned red = 0, unsigned green = 0, unsigned blue = 0,
               unsigned opacity = 255);

    unsigned size = 1; // TextLibrary::NORMAL, or another size of TextLibrary
    int lineHeight() const { return fontData->lineHeight; }
    const FontPages& FontCharsInfo() const { return *fontData; }
    // Returns a letter in this font's colour. Empty if the font doesn't have the character.
    Ref<TextChar> letter(char32_t character);
    // Draws a letter into a bitmap that has `pixelsPerUnit` pixels for each unit of the text's width and
    // height. `x` is the left edge of the letter and `lineTop` the top of its line, both in pixels.
    void draw(Bitmap& target, char32_t character, double x, int lineTop, double pixelsPerUnit);
    bool hasOutlines(double pixelsPerUnit) const { return fontData->outlines(pixelsPerUnit); }
    int charWidth(char32_t character) const;
    int charYOffset(char32_t character) const;
    bool haveCharInfo(char32_t character) const { return fontData->find(character); }

    // Returns the size that a text has when it is printed, as a box at (0, 0).
    Rect getTextBoundaries(const Text& text) const;
    // Returns the text with line breaks, so that the words of each line fit into `width`.
    Text wrapText(const Text& text, double width) const;

    void print(const Ref<Display>& container, const Text& text, double x, double y);
    void printWithWrap(const Ref<Display>& container, const Text& text, double x, double y, double width);
    void printCentered(const Ref<Display>& container, const Text& text, double width, double height,
                       bool centreVertically = true, bool centreHorizontally = true);

    // Prints a text in which links such as "<12,1>John</>" become coloured words that the player can click.
    // The links are as large as the words around them. Wraps the text if `wrapWidth` is set.
    //
    // If `crop` is set, prints only the part of the text in this rectangle, and returns the height of the
    // whole text. The rectangle must begin at the left edge of the text. Without `crop`, returns 0.
    //
    // Never call LuaScriptUtility::revealLinks in this function. That call makes the linked people and things
    // known to the player, and must happen only once, when the player opens the text. This function also runs
    // at each redraw.
    double printWithTextEntities(const Ref<Display>& container, const Text& text, double x, double y,
                                 std::optional<double> wrapWidth = {}, const std::optional<Rect>& crop = {},
                                 const LinkHandlers* handlers = nullptr);
    // The part of a text that lies in a rectangle:
    //
    //     text     the part itself
    //     x        always 0
    //     y        the distance from the top of the whole text to the first line in `text` that isn't empty
    //     height   the height of the whole text
    //
    // Without a rectangle, `text` is the whole text, and all numbers are 0.
    struct Cropped {
        Text text = "";
        double x = 0, y = 0, height = 0;
    };
    Cropped getCropTextFromRectWithIgnoreTags(const Text& text, const std::optional<Rect>& crop) const;
    // Returns a text with line breaks, so that the words of each line fit into `width`. The codes of links,
    // such as "<12,1>", take no width.
    Text wrapTextWithIgnoreTags(const Text& text, double width) const;
    // Changes the lines of a text so that no link runs from one line into the next: closes such a link at the
    // end of the line, and opens it again in the next one.
    static void fixMultiLineTextEntities(std::vector<Text>& lines);

private:
    Ref<FontPages> fontData;
    unsigned red = 0, green = 0, blue = 0, opacity = 255;
    std::unordered_map<char32_t, Ref<TextChar>> fontChars; // the letters that `letter` has made so far
};

std::vector<Text> split(const Text& text, char separator);
// Returns the pieces of a text between any of the separators. Each piece comes with the separator that
// follows it, or with "" if the text ends there.
std::vector<std::pair<Text, Text>> split(const Text& text, std::string_view separators);
