// A bar of any length, made of three pictures: both ends keep their size, and the middle is stretched between
// them. If there isn't enough room for both ends, the whole bar is squeezed.
#pragma once

#include "platform/picture.h"

class SlicedBar : public Display {
public:
    struct Slices {
        Ref<Bitmap> start, middle, end;
    };
    // Prepares the bar. Nothing is drawn until `setLength` is called.
    void build(const Slices& slices, bool isHorizontal);
    void setLength(double length);
    double startLength() const { return lengthOf(start); }
    double endLength() const { return lengthOf(end); }

private:
    double lengthOf(const Ref<Picture>& picture) const;
    void place(const Ref<Picture>& picture, double at);

    bool isHorizontal = false;
    double length = 0;
    Ref<Picture> start, middle, end;
};
