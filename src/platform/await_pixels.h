// Lets another thread decode a large picture, so that the game doesn't freeze.
//
// Call `awaitPixels` for each picture for which `isHuge` returns true. Show the picture when `whenMade` is
// called. If `awaitPixels` returns false, the picture is ready, and can be shown at once.
#pragma once

#include "platform/bitmap.h"
#include "platform/callback.h"
#include "platform/limits.h"

// Returns whether decoding the picture would freeze the game for a noticeable time. The size of the file
// counts too, because a large file takes long to decode even if the picture has few pixels.
inline bool isHuge(const Bitmap& picture) {
    return long(picture.width) * picture.height > Limits::EASY_PIXELS ||
           picture.fileSize > Limits::EASY_BYTES;
}

// Has another thread decode the picture, and calls `whenMade` when that is done. Returns false and calls
// nothing if the picture is decoded already and no other callback still waits for it.
bool awaitPixels(Bitmap& picture, const Callback& whenMade);
