/*
 * Checks that requests which come down to the same name, size, colour and opacity yield the same
 * font, and how unusual values are treated.
 */
#include "text/text_library.h"

#include "tests/support/game.h"

TEST(TextLibrary, ReturnsTheSameFontForTheSameValues) {
    Game game;
    game.load();
    auto font = TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::SMALL, 255, 204, 0, 127);
    // 0xFFCC00 is red 255, green 204 and blue 0. The opacity 0.5 becomes 127, the whole part of
    // 127.5.
    EXPECT_EQ(TextLibrary::requestTextColour("Roboto", TextLibrary::SMALL, 0xFFCC00, 0.5), font);
    EXPECT_NE(TextLibrary::requestTextColour("Roboto", TextLibrary::SMALL, 0xFFCC00), font);
    // NAN as the colour gives the default font, whereas NAN as the opacity, below, counts as 0.
    EXPECT_EQ(TextLibrary::requestTextColour("Roboto", TextLibrary::NORMAL, NAN), TextLibrary::font());
    EXPECT_EQ(TextLibrary::requestTextColour("Roboto", TextLibrary::NORMAL, 1, NAN),
              TextLibrary::request("Roboto", TextLibrary::NORMAL, 0, 0, 1, 0));
    EXPECT_FALSE(TextLibrary::request("roboto", TextLibrary::SMALL));
    EXPECT_ANY_THROW(TextLibrary::request("Roboto", 4));
    auto heightOf = [](unsigned size) { return TextLibrary::request("Roboto", size)->lineHeight(); };
    EXPECT_LT(heightOf(TextLibrary::SMALL), heightOf(TextLibrary::NORMAL));
    EXPECT_LT(heightOf(TextLibrary::NORMAL), heightOf(TextLibrary::LARGE));
    EXPECT_LT(heightOf(TextLibrary::LARGE), heightOf(TextLibrary::XLARGE));
    // Only the empty text has no width at all. A control character still measures 1.
    EXPECT_EQ(TextLibrary::returnStringWidthInPixels(font, ""), 0);
    EXPECT_EQ(TextLibrary::returnStringWidthInPixels(font, "\x01"), 1);
}
