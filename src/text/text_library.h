// The fonts of the game: two faces, each in four sizes and in any colour.
//
// This prints a white text:
//
//     auto white = TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::SMALL, 255, 255, 255);
//     white->print(display, "Hello", 10, 10);
#pragma once

#include "text/text_font.h"

class TextLibrary {
public:
    // The sizes of the letters. Their numbers aren't in order: from small to large, the sizes are SMALL,
    // NORMAL, LARGE and XLARGE.
    static constexpr unsigned LARGE = 0, NORMAL = 1, SMALL = 2, XLARGE = 3;
    static constexpr const char* MAINFONT = "Roboto";
    static constexpr const char* SUBFONT = "Courier New";

    // Reads the fonts from the packaged files, which must be loaded before. If one of these files is missing,
    // throws an Error with its name. Does nothing if the fonts have been read already.
    static void initFromLoaderUtility();

    // Returns a font. The opacity and the parts of the colour go from 0 to 255. The same arguments always
    // give the same font. Empty if there is no face with this name.
    static Ref<TextFont> request(const Text& face, unsigned size, unsigned red = 0, unsigned green = 0,
                                 unsigned blue = 0, unsigned opacity = 255);
    // Returns a font for a colour written as 0xRRGGBB and an opacity from 0 to 1. If the colour or the
    // opacity is NaN, it counts as 0.
    static Ref<TextFont> requestTextColour(const Text& face, unsigned size, double colour,
                                           double opacity = 1);
    static Ref<TextFont> font() { return request(MAINFONT, NORMAL); }

    // Returns the height of a text, which may contain links, when it is wrapped at `width`.
    static double returnHeightOfWrappedText(const Ref<TextFont>& font, double width, const Text& text);
    // Returns the width of a text when it is printed, which is the width of its longest line. 0 if the text
    // is empty.
    static double returnStringWidthInPixels(const Ref<TextFont>& font, const Text& text);
};
