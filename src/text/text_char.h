// One letter in one colour: a small bitmap cut from a font's page.
#pragma once

#include "platform/bitmap.h"

class TextChar : public Object {
public:
    void build(const Bitmap& page, int x, int y, int width, int height, unsigned red, unsigned green,
               unsigned blue, unsigned opacity);

    Ref<Bitmap> charData;

    // Copies the letter with its top-left corner to (x, y). Its pixels replace what is there, transparent
    // ones too.
    void display(Bitmap& target, int x, int y) const;
};
