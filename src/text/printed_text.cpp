#include "text/printed_text.h"

#include "platform/stage.h"

namespace {

// The approximate height of a strip, in the units in which screens are laid out. A text is cut into strips of
// several lines, and only the strips that the player sees get pixels.
constexpr int STRIP_HEIGHT = 160;
// The lowest and the highest resolution in which a text is drawn, in pixels for each unit of the text's width
// and height. At a scale outside these limits, the finished pixels are enlarged or shrunk.
constexpr double LEAST = 0.25, MOST = 4;
// While the player zooms out, the picture of a text is at first only shrunk. Once it would be shown at 60% of
// its size or less, the text is drawn again, because a picture that is shrunk so much would flicker.
constexpr double SMALL = 0.6;

// Rounds a resolution up to the next step. Each step is about 1.4 times the one before. During a zoom, a text
// is then drawn again only once for each step, and not for every frame.
double stepAbove(double scale) { return std::exp2(std::ceil(std::log2(scale) * 2) / 2); }

} // namespace

void PrintedText::build(const Ref<TextFont>& newFont, int newWidth, int newHeight,
                        std::vector<PlacedLetter> newLetters) {
    font = newFont;
    width = newWidth;
    height = newHeight;
    letters = std::move(newLetters);
    int lineHeight = std::max(font->lineHeight(), 1);
    int step = std::max(1, STRIP_HEIGHT / lineHeight) * lineHeight;
    for (int top = 0; top < height; top += step) strips.push_back({top, std::min(step, height - top), {}});
}

// Chooses the resolution in which the text is drawn, and removes the old pixels if the resolution changes.
// `seenThrough` is the matrix that converts units of the text to pixels of the screen. During a zoom, the old
// pixels are kept until they would look blurred or flicker.
void PrintedText::sharpenFor(const Matrix& seenThrough) const {
    auto withoutNoise = [](double scale) { return std::round(scale * 65536) / 65536; };
    double seen = withoutNoise(std::max(seenThrough.scaleX(), seenThrough.scaleY()));
    bool isAtRest = !pixelsPerUnit || (stage && seen == withoutNoise(stage->factor()));
    if (!isAtRest && pixelsPerUnit >= seen && pixelsPerUnit * SMALL < seen) return;
    double wanted = std::clamp(isAtRest ? seen : stepAbove(seen), LEAST, MOST);
    if (wanted != 1 && !font->hasOutlines(wanted)) wanted = 1;
    if (wanted == pixelsPerUnit) return;
    pixelsPerUnit = wanted;
    for (auto& strip : strips) strip.pixels = {};
}

void PrintedText::drawStrip(Strip& strip) const {
    int top = inPixels(strip.top), rows = inPixels(strip.top + strip.height) - top;
    // Remove the pixels of lines that have been scrolled far away, because the pixels of a long text would
    // fill the memory of a phone.
    for (auto& other : strips)
        if (stage && std::abs(inPixels(other.top) - top) > 2 * stage->picture().height) other.pixels = {};

    strip.pixels = make<Bitmap>(int(std::ceil(std::min(width, TextFont::LIMIT) * pixelsPerUnit)), rows);
    for (const auto& [character, x, lineTop] : letters)
        if (lineTop >= strip.top && lineTop < strip.top + strip.height)
            font->draw(*strip.pixels, character, x * pixelsPerUnit, inPixels(lineTop) - top, pixelsPerUnit);
}

void PrintedText::paintOwn(Canvas& canvas, double opacity) const {
    const Matrix units = canvas.currentMatrix();
    sharpenFor(units);
    canvas.setMatrix(units * Matrix::scaled(1 / pixelsPerUnit, 1 / pixelsPerUnit));
    for (auto& strip : strips) {
        double top = inPixels(strip.top), bottom = inPixels(strip.top + strip.height);
        if (!canvas.sees(Rect{0, top, width * pixelsPerUnit, bottom - top}.grown(1))) continue;
        if (!strip.pixels) drawStrip(strip);
        canvas.picture(*strip.pixels, opacity, {0, top});
    }
    canvas.setMatrix(units);
}

Text PrintedText::words() const {
    std::string read;
    const PlacedLetter* last = nullptr;
    for (const PlacedLetter& letter : letters) {
        if (letter.character == ' ') continue;
        if (last &&
            (letter.lineTop != last->lineTop || letter.x > last->x + font->charWidth(last->character)))
            read += ' ';
        appendCharacter(read, letter.character);
        last = &letter;
    }
    return read;
}
