/*
 * Builds display pieces for screens: printed texts, pictures and a dark layer. Functions such as
 * `printed` and `stretched` return a new display, which the caller adds to its own, while
 * `printCentredLines` and `makeClickable` work on a display they are given. `printedLine` goes
 * through `shortened` and `printed`, and `packaged` through `stretched`.
 */
#include "ui/controls/layout.h"

#include "core/loader_utility.h"
#include "core/utility_functions.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/language_translated_text.h"
#include "ui/controls/cursor_control.h"

#include <algorithm>
#include <cmath>

Ref<Display> Layout::printed(const Text& text, const Ref<TextFont>& textFont, double wrapWidth) {
    auto display = make<Display>();
    display->mouseEnabled = false;
    textFont->print(display, wrapWidth > 0 ? textFont->wrapText(text, wrapWidth) : text, 0, 0);
    return display;
}

Ref<Display> Layout::printedLine(const Text& text, const Ref<TextFont>& textFont, double width) {
    return printed(shortened(text, textFont, width), textFont);
}

Ref<Display> Layout::printedWithLinks(const Text& text, const Ref<TextFont>& textFont, double wrapWidth) {
    const Text named = Global::sleuthToPlayAs ? LanguageTranslatedText::withNames(text) : text;
    auto display = make<Display>();
    textFont->printWithTextEntities(display, named, 0, 0, wrapWidth);
    return display;
}

Text Layout::shortened(const Text& text, const Ref<TextFont>& textFont, double width) {
    std::string line = text.str();
    std::replace(line.begin(), line.end(), '\n', ' '); // a line break would begin a second line
    if (textFont->getTextBoundaries(line).width <= width) return line;
    double room = width - textFont->getTextBoundaries("...").width;
    // `end` follows `next` only after a character that fits. With a width of 100, dots of 10 and
    // letters of 20, the room of 90 takes four letters, and the fifth brings it to -10. If the
    // dots alone are too wide, the result is still "...".
    size_t end = 0;
    for (size_t next = 0; next < line.size(); end = next)
        if ((room -= textFont->charWidth(nextCharacter(line, next))) < 0) break;
    return line.substr(0, end) + "...";
}

// Centres each line in the box's width and returns the height used, for example 60 for three lines
// of 20. The box's height isn't checked, so a long text runs out below it.
double Layout::printCentredLines(const Ref<Display>& display, const Ref<TextFont>& font, const Text& text,
                                 const Rect& box) {
    double y = box.y;
    for (const Text& line : split(font->wrapText(text, box.width), '\n')) {
        font->print(display, line, box.x + std::round((box.width - font->getTextBoundaries(line).width) / 2),
                    y);
        y += font->lineHeight();
    }
    return y - box.y;
}

Ref<Display> Layout::stretched(const Ref<Bitmap>& bitmap, double width, double height) {
    // A null bitmap gives an empty display, so the caller gets something to add in either case.
    if (!bitmap) return make<Display>();
    auto picture = make<Picture>(bitmap);
    picture->setSize(width, height);
    return picture;
}

Ref<Display> Layout::dimLayer(double width, double height, double opacity) {
    auto layer = make<Display>();
    layer->name = DIM_LAYER;
    layer->drawRect({0, 0, width, height}, {.fill = 0, .opacity = opacity});
    return layer;
}

Ref<Display> Layout::packaged(const Text& fileName, double width, double height) {
    return stretched(LoaderUtility::getLoadedImage(fileName), width, height);
}

Ref<Display> Layout::packagedIn(const Text& fileName, const Rect& box) {
    return UtilityFunctions::placeImage(make<Picture>(LoaderUtility::getLoadedImage(fileName)), box);
}

void Layout::makeClickable(const Ref<Display>& display, const Callback& onClick) {
    display->on("click", onClick);
    showButtonCursor(display);
}
