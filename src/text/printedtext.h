// Printed letters: a list of places and a size. A line gets its pixels when it is first seen.
#pragma once

#include "platform/display.h"
#include "text/textchar.h"

struct PlacedLetter {
    Ref<TextChar> letter;
    int x, y;
};

class PrintedText : public Display {
public:
    // The letters come line by line, downwards.
    void build(int width, int height, int lineHeight, std::vector<PlacedLetter> letters);

protected:
    void paintOwn(Canvas& canvas, double opacity) const override;
    std::optional<Rect> ownBox() const override { return Rect{0, 0, double(width), double(height)}; }
    bool isOnePicture() const override { return true; }
    bool isTarget() const override { return false; }

private:
    // Some lines in one bitmap.
    struct Strip {
        int top, height;
        Ref<Bitmap> pixels;
    };
    void drawStrip(Strip& strip) const;

    int width = 0, height = 0;
    std::vector<PlacedLetter> letters;
    mutable std::vector<Strip> strips;
};
