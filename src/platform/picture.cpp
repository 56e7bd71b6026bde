/*
 * Until a bitmap is set, a Picture draws nothing and has no box.
 */
#include "platform/picture.h"

void Picture::paintOwn(Canvas& canvas, double opacity) const {
    if (bitmap) canvas.picture(*bitmap, opacity);
}

std::optional<Rect> Picture::ownBox() const {
    if (!bitmap) return {};
    return Rect{0, 0, double(bitmap->width), double(bitmap->height)};
}
