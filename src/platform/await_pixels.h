// For who shows a large picture that may not be decoded yet: drawing it at once would hold the game.
#pragma once

#include "platform/bitmap.h"
#include "platform/callback.h"
#include "platform/limits.h"

// Others can be decoded as they are drawn. A small picture may come in a large file, which takes as long.
inline bool isHuge(const Bitmap& picture) {
    return long(picture.width) * picture.height > Limits::EASY_PIXELS ||
           picture.fileSize > Limits::EASY_BYTES;
}

// Has another thread make its pixels, and calls once they are there. False, and no call, when they are
// already.
bool awaitPixels(Bitmap& picture, const Callback& whenMade);
