// Functions for laying out screens: they place displays, print texts, show pictures and make displays
// clickable.
//
//     auto title = put(*panel, printed(name, font(TextLibrary::LARGE, 0xFFFFFF)), 20, 10);
//     put(*panel, packaged("PaperClip.png", 30, 60), 20, bottomOf(title) + 5);
//
// PlayUI and StoreUI include all of these functions. PlayUI adds the look of a play, and StoreUI the look of
// most other screens.
#pragma once

#include "platform/picture.h"
#include "text/text_library.h"

namespace Layout {

// --- placing ---

template <class T> Ref<T> put(Display& parent, const Ref<T>& child, double x, double y) {
    child->moveTo(x, y);
    parent.addChild(child);
    return child;
}
// Adds `child` to `parent` in the middle of a box, and returns it. In a box without height, the child is only
// centred from left to right, and its top is at `box.y`.
template <class T> Ref<T> putInMiddle(Display& parent, const Ref<T>& child, const Rect& box) {
    return put(parent, child, box.x + (box.width - child->width()) / 2,
               box.y + (box.height > 0 ? (box.height - child->height()) / 2 : 0));
}
inline double bottomOf(const Ref<Display>& display) { return display->measuredInParent().bottom(); }
inline double rightOf(const Ref<Display>& display) { return display->measuredInParent().right(); }

// --- texts ---

inline Ref<TextFont> font(unsigned size, double colour, double opacity = 1) {
    return TextLibrary::requestTextColour(TextLibrary::MAINFONT, size, colour, opacity);
}
inline Ref<TextFont> typewriterFont(unsigned size, double colour, double opacity = 1) {
    return TextLibrary::requestTextColour(TextLibrary::SUBFONT, size, colour, opacity);
}
// Returns a display that shows a text and ignores the pointer. The text is wrapped if there is a `wrapWidth`.
Ref<Display> printed(const Text& text, const Ref<TextFont>& textFont, double wrapWidth = 0);
// Returns one line of text as a display. Whatever doesn't fit into `width` is replaced by "...".
Ref<Display> printedLine(const Text& text, const Ref<TextFont>& textFont, double width);
// Returns a display with a wrapped text whose links work in a play. If the player has chosen a sleuth for a
// play (`Global::sleuthToPlayAs`), the sleuth's name replaces the placeholders for it in the text.
Ref<Display> printedWithLinks(const Text& text, const Ref<TextFont>& textFont, double wrapWidth);
// Returns as much of a text as fits into one line of this width, with "..." for the rest.
Text shortened(const Text& text, const Ref<TextFont>& textFont, double width);
// Prints a text from the top of a box downwards, wrapped to the box's width and with each line centred.
// Returns the height of the text.
double printCentredLines(const Ref<Display>& display, const Ref<TextFont>& font, const Text& text,
                         const Rect& box);

// --- pictures and backgrounds ---

// Returns a picture in this size, or an empty display if there is no bitmap.
Ref<Display> stretched(const Ref<Bitmap>& bitmap, double width, double height);
// Return a display that shows one of the pictures that come with the game. `packaged` stretches the picture
// to this size. `packagedIn` keeps its proportions, and fits it into the middle of a box.
Ref<Display> packaged(const Text& fileName, double width, double height);
Ref<Display> packagedIn(const Text& fileName, const Rect& box);

inline constexpr auto DIM_LAYER = "dimLayer";
// Returns a black layer called DIM_LAYER that darkens everything below it. The pointer can't reach what is
// below the layer, even if its opacity is 0.
Ref<Display> dimLayer(double width, double height, double opacity);

// --- the pointer ---

// An invisible fill. Draw with it to make an empty area of a display clickable. The area then also counts for
// the size of the display.
constexpr Paint UNSEEN{.fill = 0, .opacity = 0};

// Turns a display into a button: a click runs `onClick`, and the cursor changes while it is over the display.
// Pictures and the results of `printed` get no clicks, so put them into a plain Display first.
void makeClickable(const Ref<Display>& display, const Callback& onClick);

} // namespace Layout
