// Printed letters: a list of places and a size. A line gets its pixels when it is first seen, as many to a
// unit as the screen shows.
#pragma once

#include "platform/display.h"
#include "text/text_font.h"

struct PlacedLetter {
    char32_t character;
    int x, lineTop;
};

class PrintedText : public Display {
public:
    // The letters come line by line, downwards.
    void build(const Ref<TextFont>& font, int width, int height, std::vector<PlacedLetter> letters);

    // What it reads, with one blank for every gap and every new line.
    Text words() const;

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
    void sharpenFor(const Matrix& seenThrough) const;
    void drawStrip(Strip& strip) const;
    int inPixels(int units) const { return int(units * pixelsPerUnit + 0.5); }

    Ref<TextFont> font;
    int width = 0, height = 0;
    std::vector<PlacedLetter> letters;
    mutable std::vector<Strip> strips;
    mutable double pixelsPerUnit = 0; // of the strips; 0 before they are first seen
};
