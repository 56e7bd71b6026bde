// For who shows a large picture that may not be decoded yet: drawing it at once would hold the game.
#pragma once

#include "platform/bitmap.h"
#include "platform/call.h"

// Others can be decoded as they are drawn.
inline bool isHuge(const Bitmap& picture) { return size_t(picture.width) * size_t(picture.height) > 4 << 20; }

// Has another thread make its pixels, and calls once they are there. False, and no call, when they are
// already.
bool awaitPixels(Bitmap& picture, const Call& whenMade);
