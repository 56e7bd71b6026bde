#include "text/printedtext.h"

namespace {

// Few enough pixels to skip what isn't seen of a long text, and enough not to paint every line by itself.
constexpr int STRIP_HEIGHT = 160;

} // namespace

void PrintedText::build(int newWidth, int newHeight, int lineHeight, std::vector<PlacedLetter> newLetters) {
    width = newWidth;
    height = newHeight;
    letters = std::move(newLetters);
    int step = std::max(1, STRIP_HEIGHT / std::max(lineHeight, 1)) * std::max(lineHeight, 1);
    for (int top = 0; top < height; top += step) strips.push_back({top, std::min(step, height - top), {}});
}

void PrintedText::drawStrip(Strip& strip) const {
    strip.pixels = make<Bitmap>(width, strip.height);
    for (const auto& [letter, x, y] : letters)
        if (y < strip.top + strip.height && y + letter->charData->height > strip.top)
            letter->display(*strip.pixels, x, y - strip.top);
}

void PrintedText::paintOwn(Canvas& canvas, double opacity) const {
    for (auto& strip : strips) {
        Rect box{0, double(strip.top), double(width), double(strip.height)};
        if (!canvas.sees(box)) continue;
        if (!strip.pixels) drawStrip(strip);
        canvas.picture(*strip.pixels, opacity, true, {0, double(strip.top)});
    }
}
