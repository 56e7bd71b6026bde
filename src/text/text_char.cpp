/*
 * Cuts one letter out of a font's picture, colours it once, and then copies the finished bitmap
 * wherever the letter is needed.
 */
#include "text/text_char.h"

void TextChar::build(const Bitmap& page, int x, int y, int width, int height, unsigned red, unsigned green,
                     unsigned blue, unsigned opacity) {
    // A size of 0 becomes 1, so the bitmap always has a pixel.
    width = std::max(width, 1);
    height = std::max(height, 1);
    charData = make<Bitmap>(width, height, 0xFFFFFFFF);
    charData->copy(page, x, y, width, height, 0, 0);
    charData->multiply(red / 255.0, green / 255.0, blue / 255.0, opacity / 255.0);
}

void TextChar::display(Bitmap& target, int x, int y) const {
    target.copy(*charData, 0, 0, charData->width, charData->height, x, y);
}
