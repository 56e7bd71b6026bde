/*
 * Checks the text type and its helpers: unset against empty texts, positions, decoding and the
 * conversion of numbers. The tests share nothing, and three of them run a table of cases through
 * the helpers, so a new case is usually a new row.
 */
#include "platform/text.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(Text, AnUnsetTextDiffersFromAnEmptyOne) {
    EXPECT_NE(Text(), Text(""));
    EXPECT_EQ(Text(), Text(nullptr));
    EXPECT_FALSE(Text() == "");
}

TEST(Text, PositionsAreCountedInUtf16Units) {
    // In UTF-8, these characters take one, two, three, four and one byte. Only the one with four bytes counts
    // as two units.
    const Text text = "aé…😀z";
    EXPECT_EQ(unitLength(text), 6u);
    struct {
        size_t from, to;
        const char* expected;
    } cases[] = {{0, 6, "aé…😀z"}, {1, 3, "é…"},         {3, 5, "😀"}, {3, 4, ""},
                 {4, 6, "z"},     {5, TO_THE_END, "z"}, {7, 9, ""}};
    // The units are a at 0, é at 1, … at 2, 😀 at 3 and 4, z at 5. A cut from 3 to 4 holds half a
    // pair and gives nothing.
    for (auto& c : cases) EXPECT_EQ(cut(text, c.from, c.to), c.expected) << c.from << " to " << c.to;
    EXPECT_EQ(cut("abc", 1, 9), "bc");
    EXPECT_EQ(unitsOf("😀").size(), 2u);
}

TEST(Text, BrokenUtf8IsReadAsReplacementCharacters) {
    for (const char* broken :
         {"\x80", "\xC3", "\xE2\x82", "\xF0\x9F\x98", "\xED\xA0\x80", "\xC0\xAF", "\xFF"}) {
        std::string_view bytes = broken;
        size_t at = 0;
        // This call must also move `at` forward, or the loop below would never end.
        EXPECT_EQ(nextCharacter(bytes, at), 0xFFFDu);
        while (at < bytes.size()) nextCharacter(bytes, at);
        EXPECT_EQ(at, bytes.size());
    }
}

TEST(Text, ConvertsNumbersToTextsAndBack) {
    struct {
        double number;
        const char* text;
    } written[] = {{42, "42"},   {1.5, "1.5"}, {-0.25, "-0.25"}, {1e20, "100000000000000000000"},
                   {NAN, "NaN"}, {-0.0, "0"}};
    for (auto& c : written) EXPECT_EQ(textOf(c.number), c.text);

    struct {
        Text text;
        // `leading` stops at the first character that doesn't fit: "2_4" gives 2 although the
        // whole isn't a number.
        double whole, leading;
    } read[] = {{"7", 7, 7},      {" 12.5 ", 12.5, 12}, {"2_4", NAN, 2}, {"", 0, NAN},   {"word", NAN, NAN},
                {"0x1F", 31, 31}, {"-3", -3, -3},       {"+4", 4, 4},    {{}, NAN, NAN}, {"inf", NAN, NAN}};
    for (auto& c : read) {
        // NaN differs from itself, so == alone would reject the rows that expect it.
        auto same = [](double a, double b) { return a == b || (std::isnan(a) && std::isnan(b)); };
        EXPECT_TRUE(same(numberOf(c.text), c.whole)) << c.text << " read as " << numberOf(c.text);
        EXPECT_TRUE(same(leadingInteger(c.text), c.leading))
            << c.text << " begins with " << leadingInteger(c.text);
    }
}
