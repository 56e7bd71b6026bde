// PrintedText is a display that shows the letters of a text. The print functions of TextFont create it. The
// letters are drawn only when the player sees them, in a resolution that suits the screen.
#pragma once

#include "platform/display.h"
#include "text/text_font.h"

struct PlacedLetter {
    char32_t character;
    int x, lineTop;
};

class PrintedText : public Display {
public:
    // `letters` must be sorted by lines, from top to bottom.
    void build(const Ref<TextFont>& font, int width, int height, std::vector<PlacedLetter> letters);

    // Returns the text as the player reads it. The words are separated by one blank, also where a new line
    // begins.
    Text words() const;

protected:
    void paintOwn(Canvas& canvas, double opacity) const override;
    std::optional<Rect> ownBox() const override { return Rect{0, 0, double(width), double(height)}; }
    bool isOnePicture() const override { return true; }
    bool isTarget() const override { return false; }

private:
    // Some lines of the text, which share a bitmap. `top` and `height` are in the units in which screens are
    // laid out, not in pixels.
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
    mutable double pixelsPerUnit = 0; // resolution of the bitmaps in `strips`; 0 before the first drawing
};
