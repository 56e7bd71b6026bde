// The fonts of the game: two faces in four sizes, read once from the packaged files, and handed out in any
// colour.
#pragma once

#include "text/text_font.h"

class TextLibrary {
public:
    // Codes, not an order: from small to large they run SMALL, NORMAL, LARGE, XLARGE.
    static constexpr unsigned LARGE = 0, NORMAL = 1, SMALL = 2, XLARGE = 3;
    static constexpr const char* MAINFONT = "Roboto";
    static constexpr const char* SUBFONT = "Courier New";

    // Builds the library from the packaged files, once. Raises an Error that names the file when one is
    // missing.
    static void initFromLoaderUtility();

    // The same font for the same values, from 0 to 255. Empty for a face that there isn't.
    static Ref<TextFont> request(const Text& face, unsigned size, unsigned red = 0, unsigned green = 0,
                                 unsigned blue = 0, unsigned opacity = 255);
    // The colour as 0xRRGGBB, the opacity from 0 to 1. What is no number counts as 0.
    static Ref<TextFont> requestTextColour(const Text& face, unsigned size, double colour,
                                           double opacity = 1);
    // Roboto, NORMAL, black.
    static Ref<TextFont> font() { return request(MAINFONT, NORMAL); }

    // The height of a text that is printed with its links, and wrapped.
    static double returnHeightOfWrappedText(const Ref<TextFont>& font, double width, const Text& text);
    // The width that a print of the text takes.
    static double returnStringWidthInPixels(const Ref<TextFont>& font, const Text& text);
};
