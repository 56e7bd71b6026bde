#include "text/text_font.h"

#include "platform/stage.h"

#include <gtest/gtest.h>

namespace {

// Returns a font whose letters are blocks: "a" is 10 units wide, "b" 20, and a blank 5. A line is 12 units
// high. A letter is 8 units high, and begins 2 units below the top of its line.
Ref<TextFont> blockFont(unsigned red = 255, unsigned opacity = 255) {
    auto pages = make<FontPages>();
    pages->lineHeight = 12;
    pages->pages.push_back(make<Bitmap>(64, 16, 0xFFFFFFFF));
    for (const GlyphRecord& record : {GlyphRecord{'a', 0, 0, 10, 8, 3, 2, 99, 0},
                                      {'b', 10, 0, 20, 8, 3, 2, 99, 0},
                                      {' ', 40, 0, 1, 1, 0, 0, 5, 0},
                                      {0xE9, 0, 0, 10, 8, 0, 2, 0, 0}})
        pages->add(record);
    return make<TextFont>(pages, red, 0u, 0u, opacity);
}

} // namespace

TEST(TextFont, ATextIsAsWideAsTheRectanglesOfItsLetters) {
    auto font = blockFont();
    struct {
        const char* text;
        double width, height;
    } cases[] = {{"", 1, 12},   {"a", 10, 12},   {"ab a", 45, 12}, {"a\nbb\n", 40, 36},
                 {"x?", 1, 12}, {"aéa", 30, 12}, {"a😀", 10, 12},   {"a ", 15, 12}};
    for (auto& c : cases)
        EXPECT_EQ(font->getTextBoundaries(c.text), (Rect{0, 0, c.width, c.height})) << c.text;
    // `getTextBoundaries` stops as soon as the text is higher than `TextFont::LIMIT`. So it doesn't reach the
    // last line, "bbb", although this is the widest one.
    std::string tall;
    for (int line = 0; line < 900; ++line) tall += "a\n";
    EXPECT_EQ(font->getTextBoundaries(tall + "bbb"), (Rect{0, 0, 10, 8196}));
    EXPECT_EQ(font->charWidth(' '), 5);
    EXPECT_EQ(font->charWidth('?'), 0);
}

TEST(TextFont, WrapsBetweenWordsAndBreaksWordsThatAreTooLong) {
    auto font = blockFont();
    struct {
        const char* text;
        double width;
        const char* wrapped;
    } cases[] = {
        {"a a", 25, "a a"},       // ends exactly at the width
        {"a a", 24, "a \na"},     // the blank stays at the end of its line
        {"bbb", 45, "bb\nb"},     // broken between letters, without a hyphen
        {"a bbb", 45, "a b\nbb"}, // a long word begins on the line of the word before it
        {"aa", 0, "\na\na"},      // every letter on a line of its own
        {"a\na a", 25, "a\na a"}, // the line breaks of the text stay
        {"a  a", 30, "a  a"},     {"a  a", 29, "a  \na"}, {"", 10, ""}, {"é é", 24, "é \né"},
    };
    for (auto& c : cases)
        EXPECT_EQ(font->wrapText(c.text, c.width), c.wrapped) << c.text << " at " << c.width;
    EXPECT_EQ(font->wrapText({}, 10), "");
}

TEST(TextFont, PrintsLettersWhereTheyWereMeasured) {
    auto stage = make<Stage>(900, 500, 1.0);
    auto font = blockFont(255, 127);
    font->print(stage, "a b\na", 100.9, 50.9);
    font->print(stage, "", 0, 0);
    ASSERT_EQ(stage->children().size(), 1u);
    EXPECT_EQ(stage->children()[0]->width(), 35);
    stage->paintFrame();
    struct {
        int x, y;
        bool isInk;
    } places[] = {{100, 52, true},  {109, 59, true},  {110, 52, false}, {115, 52, true}, {134, 59, true},
                  {135, 52, false}, {100, 51, false}, {100, 60, false}, {105, 64, true}, {115, 64, false}};
    for (auto& p : places)
        EXPECT_EQ(stage->picture().pixel(p.x, p.y), p.isInk ? 0xFF7F0000 : 0xFF000000) << p.x << ", " << p.y;
}

TEST(TextFont, CentresATextInABox) {
    auto font = blockFont();
    auto box = make<Display>();
    font->printCentered(box, "bb\na", 100, 51);
    font->printCentered(box, "bb\na", 100, 51, false);
    font->printCentered(box, "bb\na", 30, 10);
    EXPECT_EQ(box->children()[0]->x(), 30);
    EXPECT_EQ(box->children()[0]->y(), 13.5);
    EXPECT_EQ(box->children()[1]->y(), 0);
    EXPECT_EQ(box->children()[2]->x(), -5);
    EXPECT_EQ(box->children()[2]->y(), -7);
}

TEST(TextFont, SplitsATextAtSeparators) {
    using Pairs = std::vector<std::pair<Text, Text>>;
    EXPECT_EQ(split("a,,b,", ','), (std::vector<Text>{"a", "", "b", ""}));
    EXPECT_EQ(split("a b", " \n"), (Pairs{{"a", " "}, {"b", ""}}));
    EXPECT_EQ(split("a ", " \n"), (Pairs{{"a", " "}}));
    EXPECT_EQ(split("a", " \n"), (Pairs{{"a", ""}}));
    EXPECT_EQ(split("a \nb", " \n"), (Pairs{{"a", " "}, {"", "\n"}, {"b", ""}}));
}
