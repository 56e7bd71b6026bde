// The words that all screens are laid out with, whatever their look. PlayUI adds those of a story's theme,
// StoreUI those of the hub; whoever uses one of the two has these as well.
#pragma once

#include "platform/picture.h"
#include "text/text_library.h"

namespace Layout {

// --- placing ---

// Both add a child on top, and give it back.
template <class T> Ref<T> put(Display& parent, const Ref<T>& child, double x, double y) {
    child->moveTo(x, y);
    parent.addChild(child);
    return child;
}
// In the middle of a box. One without height centres only across, with the child's top at its own.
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
// A text as a display of its own, which the pointer passes through. Wrapped when a width is given.
Ref<Display> printed(const Text& text, const Ref<TextFont>& textFont, double wrapWidth = 0);
// One line, with three dots for what doesn't fit.
Ref<Display> printedLine(const Text& text, const Ref<TextFont>& textFont, double width);
// With its links alive.
Ref<Display> printedWithLinks(const Text& text, const Ref<TextFont>& textFont, double wrapWidth,
                              unsigned linkSize = TextLibrary::NORMAL);
// As much of one line as fits into a width, with three dots for what is left out.
Text shortened(const Text& text, const Ref<TextFont>& textFont, double width);
// Wrapped, each line in the middle of the box's width, from its top on. Gives the height.
double printCentredLines(const Ref<Display>& display, const Ref<TextFont>& font, const Text& text,
                         const Rect& box);

// --- pictures and grounds ---

// A picture in a size; an empty display where there is none.
Ref<Display> stretched(const Ref<Bitmap>& bitmap, double width, double height);
// One of the game's own pictures in a size, and one as large as a box lets it be, in its middle.
Ref<Display> packaged(const Text& fileName, double width, double height);
Ref<Display> packagedIn(const Text& fileName, const Rect& box);
// Black over an area. Also when it can't be seen, it keeps the pointer from what lies below.
Ref<Display> dimLayer(double width, double height, double opacity);

// --- the pointer ---

// What is drawn with it can't be seen, but is measured and takes the pointer.
constexpr Paint UNSEEN{.fill = 0, .opacity = 0};

// Any display as a button: a click calls, and the cursor says so.
void makeClickable(const Ref<Display>& display, const Callback& onClick);

} // namespace Layout
