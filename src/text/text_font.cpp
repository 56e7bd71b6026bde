/*
 * Turns a text into placed letters, and draws each letter when it is asked to. `print` measures
 * the text, lists its letters with their positions, and adds a PrintedText with this list to the
 * container. When that display is painted, it calls `draw`, which copies a coloured bitmap at
 * resolution 1 and uses outlines otherwise. The FontPages given to `build` hold the glyph records
 * and outlines, while each TextFont keeps bitmaps in its own colour.
 */
#include "text/text_font.h"

#include "platform/files.h"
#include "platform/loop.h"
#include "text/printed_text.h"

namespace {

// The largest number of resolutions for which a font keeps its drawn letters. The limit saves memory, because
// letters may be drawn in many resolutions while the player resizes the window.
constexpr size_t MOST_SIZES = 6;

} // namespace

void FontPages::add(const GlyphRecord& record) {
    size_t character = size_t(record.id);
    if (character >= places.size()) places.resize(character + 1);
    // `places` holds the index in `records` plus 1, so that 0 can mean that the character has no
    // record. A second record for a character replaces the first.
    if (places[character]) {
        records[places[character] - 1] = record;
        return;
    }
    records.push_back(record);
    places[character] = uint16_t(records.size());
}

OutlineFont* FontPages::outlines(double pixelsPerUnit) {
    if (outlineFile.empty()) return nullptr;
    // A seventh resolution removes the letters of all six others. Pointers returned earlier are
    // then invalid, so callers must not keep them.
    if (outlineFonts.size() >= MOST_SIZES && !outlineFonts.contains(pixelsPerUnit)) outlineFonts.clear();
    try {
        if (outlineBytes.empty()) outlineBytes = Files::read(outlineFile);
        return &outlineFonts.try_emplace(pixelsPerUnit, outlineBytes, size, pixelsPerUnit).first->second;
    } catch (const std::exception& error) {
        logError("Texts are less sharp without " + outlineFile + ": " + error.what());
        // Without a file name, later calls return at once. The error is logged only once, and the
        // file isn't read again for every letter.
        outlineFile.clear();
        return nullptr;
    }
}

void TextFont::build(const Ref<FontPages>& pages, unsigned newRed, unsigned newGreen, unsigned newBlue,
                     unsigned newOpacity) {
    fontData = pages;
    red = newRed;
    green = newGreen;
    blue = newBlue;
    opacity = newOpacity;
}

Ref<TextChar> TextFont::letter(char32_t character) {
    // A character without a record gets an empty entry, and the result is null.
    auto& letter = fontChars[character];
    const GlyphRecord* record = letter ? nullptr : fontData->find(character);
    if (record)
        letter = make<TextChar>(*fontData->pages.at(size_t(record->page)), record->x, record->y,
                                record->width, record->height, red, green, blue, opacity);
    return letter;
}

// At a resolution other than 1, the font must have outlines and a record for the character.
// PrintedText asks `hasOutlines` first, and `print` leaves out characters without a record.
void TextFont::draw(Bitmap& target, char32_t character, double x, int lineTop, double pixelsPerUnit) {
    if (pixelsPerUnit == 1)
        return letter(character)->display(target, int(x), lineTop + charYOffset(character));
    // Round `x` to a quarter of a pixel, which is exact enough for even spacing. The font keeps its drawn
    // letters, so it needs only four pictures of a letter in this resolution: one for each quarter.
    int quarters = int(std::lround(x * 4));
    // For example, x = 10.3 gives 41 quarters: column 41 / 4 = 10, and the picture for quarter 41
    // % 4 = 1.
    const DrawnLetter& drawn =
        fontData->outlines(pixelsPerUnit)->letter(character, fontData->find(character)->width, quarters % 4);
    target.addInk(drawn.cover, drawn.width, quarters / 4, lineTop + drawn.top,
                  opacity << 24 | red << 16 | green << 8 | blue);
}

int TextFont::charWidth(char32_t character) const {
    const GlyphRecord* record = fontData->find(character);
    // A blank has no visible width, so its advance counts instead.
    return !record ? 0 : character == ' ' ? record->xadvance : record->width;
}

int TextFont::charYOffset(char32_t character) const {
    const GlyphRecord* record = fontData->find(character);
    return record ? record->yoffset : 0;
}

Rect TextFont::getTextBoundaries(const Text& text) const {
    int width = 1, height = lineHeight(), lineWidth = 0;
    std::string_view characters = text;
    for (size_t at = 0; at < characters.size();) {
        char32_t c = nextCharacter(characters, at);
        if (c == '\n') {
            height += lineHeight();
            // This compares only lines that end with a line break. The last line is compared in
            // the final `return`.
            width = std::max(width, std::exchange(lineWidth, 0));
            if (height > LIMIT) return {0, 0, double(width), double(height)};
        } else {
            lineWidth += charWidth(c);
        }
    }
    return {0, 0, double(std::max(width, lineWidth)), double(height)};
}

void TextFont::print(const Ref<Display>& container, const Text& text, double x, double y) {
    if (text.empty()) return;
    Rect size = getTextBoundaries(text);
    std::vector<PlacedLetter> letters;
    letters.reserve(text.str().size());
    int penX = 0, penY = 0;
    std::string_view characters = text;
    for (size_t at = 0; at < characters.size() && penY <= LIMIT;) {
        char32_t c = nextCharacter(characters, at);
        if (c == ' ') {
            penX += charWidth(c);
        } else if (c == '\n') {
            penX = 0;
            penY += lineHeight();
        } else if (penX < LIMIT && haveCharInfo(c)) {
            // Only the position is stored. A character that is left out doesn't move the pen, so
            // it leaves no gap.
            letters.push_back({c, penX, penY});
            penX += charWidth(c);
        }
    }
    auto printed =
        make<PrintedText>(Ref<TextFont>(this), int(size.width), int(size.height), std::move(letters));
    printed->moveTo(std::trunc(x), std::trunc(y));
    container->addChild(printed);
}

void TextFont::printWithWrap(const Ref<Display>& container, const Text& text, double x, double y,
                             double width) {
    print(container, wrapText(text, width), x, y);
}

void TextFont::printCentered(const Ref<Display>& container, const Text& text, double width, double height,
                             bool centreVertically, bool centreHorizontally) {
    // The text goes into a display of its own first, because its size must be known before it can
    // be centred.
    auto printed = make<Display>();
    print(printed, text, 0, 0);
    printed->moveTo(centreHorizontally ? (width - printed->width()) * 0.5 : 0,
                    centreVertically ? (height - printed->height()) * 0.5 : 0);
    container->addChild(printed);
}

std::vector<Text> split(const Text& text, char separator) {
    std::vector<Text> pieces;
    std::string_view rest = text;
    for (size_t at; (at = rest.find(separator)) != rest.npos; rest.remove_prefix(at + 1))
        pieces.emplace_back(rest.substr(0, at));
    // The rest is added even if it is empty: "a,b," split at ',' gives "a", "b" and "".
    pieces.emplace_back(rest);
    return pieces;
}

std::vector<std::pair<Text, Text>> split(const Text& text, std::string_view separators) {
    std::vector<std::pair<Text, Text>> pieces;
    std::string_view rest = text;
    for (size_t at; (at = rest.find_first_of(separators)) != rest.npos; rest.remove_prefix(at + 1))
        pieces.emplace_back(rest.substr(0, at), rest.substr(at, 1));
    // An empty rest is added only if there is no other piece. Split at blanks, "a b" gives ("a", "
    // ") and ("b", ""), but "a " gives only ("a", " ").
    if (pieces.empty() || !rest.empty()) pieces.emplace_back(rest, "");
    return pieces;
}
