// TextChar is one letter of a font in one colour: a small bitmap, cut from a picture that contains many
// letters of the font.
#pragma once

#include "platform/bitmap.h"

class TextChar : public Object {
public:
    void build(const Bitmap& page, int x, int y, int width, int height, unsigned red, unsigned green,
               unsigned blue, unsigned opacity);

    Ref<Bitmap> charData;

    // Copies the letter into `target`, with its top-left corner at (x, y). All pixels of the letter replace
    // the old ones there, even the transparent pixels.
    void display(Bitmap& target, int x, int y) const;
};
