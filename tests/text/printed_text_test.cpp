/*
 * Tests how printed text looks at different pixel densities, by painting it on a stage and reading
 * the pixels back. `Print` goes all the way from the font to the finished picture, and the tests
 * compare the box around the ink, single rows or the whole picture. Sizes in units must stay the
 * same at each density, while the ink in pixels must grow with it.
 */
#include "text/printed_text.h"

#include "platform/loop.h"
#include "tests/support/game.h"
#include "text/text_library.h"

#include <gtest/gtest.h>

namespace {

// A text, printed in white on a stage with `density` pixels to a unit.
struct Print {
    // The stage always has 900 by 500 units, so a density of 2 gives 1800 by 1000 pixels. The text
    // is the only child of the new stage. After a change to it, `paintFrame` must run again before
    // the picture shows it.
    Print(const Ref<TextFont>& font, const Text& letters, double density)
        : stage(make<Stage>(int(900 * density), int(500 * density), density)) {
        font->print(stage, letters, 10, 10);
        text = stage->children()[0];
        stage->paintFrame();
    }

    // The text is white, so the lowest byte of a pixel is enough to tell how much ink it has, up
    // to 255.
    int ink(int x, int y) const { return int(stage->picture().pixel(x, y) & 255); }
    int mostInkInRow(int y) const {
        int most = 0;
        for (int x = 0; x < stage->picture().width; ++x) most = std::max(most, ink(x, y));
        return most;
    }
    // Returns the box around all ink that can be seen.
    Rect inkBox() const {
        // Faint edges of up to 60 don't count. Each pixel is added as a box of 1 by 1, so the
        // right and bottom edges lie just behind the last ink.
        Extent box;
        for (int y = 0; y < stage->picture().height; ++y)
            for (int x = 0; x < stage->picture().width; ++x)
                if (ink(x, y) > 60) box.add(Rect{double(x), double(y), 1, 1});
        return box.box();
    }

    Ref<Stage> stage;
    Ref<Display> text;
};

class PrintedTexts : public testing::Test {
protected:
    PrintedTexts() {
        game.load();
        font = TextLibrary::request("Roboto", TextLibrary::NORMAL, 255, 255, 255);
    }
    Game game;
    Ref<TextFont> font;
};

} // namespace

TEST_F(PrintedTexts, HaveTheSameSizeAndPlaceAtAnyPixelDensity) {
    for (const char* letters : {"H", "g", "The rain had stopped, but nobody looked up.", "É\nil", "m m"}) {
        Print plain(font, letters, 1);
        Rect ink = plain.inkBox();
        for (double density : {0.6, 0.8, 1.25, 1.5, 2.0, 2.16, 3.0}) {
            SCOPED_TRACE(testing::Message() << letters << " at " << density);
            Print print(font, letters, density);
            EXPECT_EQ(print.text->measured(), plain.text->measured());
            Rect finer = print.inkBox();
            // The font moves the edges of letters slightly, so that they look sharp. So allow a difference of
            // 1 pixel and half a unit sideways, and of half a pixel and 1 unit up or down. A unit is as long
            // as `density` pixels.
            double across = 1 + density / 2, down = 0.5 + density;
            // For example, at a density of 2, an edge at 12 units should be at pixel 24, give or
            // take 2 pixels sideways and 2.5 up or down.
            EXPECT_NEAR(finer.x, ink.x * density, across);
            EXPECT_NEAR(finer.right(), ink.right() * density, across);
            EXPECT_NEAR(finer.y, ink.y * density, down);
            EXPECT_NEAR(finer.bottom(), ink.bottom() * density, down);
        }
    }
}

TEST_F(PrintedTexts, LettersBeginAndEndOnWholePixelsAtAnyDensity) {
    for (double density : {0.8, 1.0, 1.25, 1.5, 2.0, 2.16, 3.0}) {
        // An "E" has flat strokes at its top and bottom. If one began between two pixels, its
        // outer row would be gray, neither above 240 nor below 15. The second line checks that the
        // distance between lines keeps to whole pixels, too.
        Print print(font, "E E\nE E", density);
        Rect box = print.inkBox();
        // The box ends behind the last row with ink, so that row is one less.
        int top = int(box.y), bottom = int(box.bottom()) - 1;
        EXPECT_GT(print.mostInkInRow(top), 240) << density;
        EXPECT_GT(print.mostInkInRow(bottom), 240) << density;
        EXPECT_LT(print.mostInkInRow(top - 1), 15) << density;
        EXPECT_LT(print.mostInkInRow(bottom + 1), 15) << density;
    }
}

TEST_F(PrintedTexts, LookTheSameAgainAfterZoomingAndScrolling) {
    std::string lines = "The first line";
    // Makes the text far taller than the stage, so that scrolling brings other lines into view.
    for (int i = 0; i < 300; ++i) lines += "\nand one more";
    Print print(font, lines, 2);
    std::string before = print.stage->picture().toPng();
    struct {
        double scale, y;
    } ways[] = {{1.1, 10}, {2.7, 10}, {0.3, 10}, {1, -1500}, {1, -5000}, {1, 10}};
    for (auto way : ways) {
        print.text->setScale(way.scale);
        print.text->setY(way.y);
        print.stage->paintFrame();
        // Only the last way returns to the first scale and place. The picture must be the same
        // there, and must differ at all the others.
        bool isBack = way.scale == 1 && way.y == 10;
        EXPECT_EQ(print.stage->picture().toPng() == before, isBack) << way.scale << ", " << way.y;
    }
}

TEST_F(PrintedTexts, ALineLongerThanABitmapIsShown) {
    Print print(font, std::string(9000, 'm'), 1);
    EXPECT_GT(print.text->width(), 1 << 16) << "wider than a bitmap can be";
    // The stage is 900 units wide and the text begins at 10, so at most 890 can be seen. More than
    // 880 means that the ink goes on to the right edge.
    EXPECT_GT(print.inkBox().width, 880);
}

TEST(PrintedText, TheFontFileIsReadOnlyIfNeededAndMayBeMissing) {
    std::vector<std::string> errors;
    errorListener = [&](const std::string& line) { errors.push_back(line); };
    auto pages = make<FontPages>();
    pages->lineHeight = 12;
    pages->outlineFile = "missing.ttf";
    pages->size = 10;
    pages->pages.push_back(make<Bitmap>(10, 8, 0xFFFFFFFF));
    // The letter is a solid box of 10 by 8 that lies 2 below the top of its line. Printed at 10,
    // 10, it therefore begins at 12.
    pages->add({'a', 0, 0, 10, 8, 0, 2, 10, 0});
    auto font = make<TextFont>(pages, 255u, 255u, 255u);

    EXPECT_EQ(Print(font, "a", 1).inkBox(), (Rect{10, 12, 10, 8}));
    EXPECT_TRUE(errors.empty());
    // At a density of 2, the letter covers the pixels from 20 to 40 across and from 24 to 40 down,
    // and 30, 32 is its middle. It must be filled although the font file is missing, which is
    // reported once.
    EXPECT_EQ(Print(font, "a", 2).ink(30, 32), 255);
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_NE(errors[0].find("missing.ttf"), std::string::npos);
    // The listener refers to `errors`, which ends with this test.
    errorListener = {};
}
