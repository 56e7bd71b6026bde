// Functions for showing a large picture without freezing the game: another thread decodes it first. If
// `isHuge` says that a picture is large, call `awaitPixels`. Show the picture when `whenMade` is called, or
// at once if `awaitPixels` returns false.
#pragma once

#include "platform/bitmap.h"
#include "platform/callback.h"
#include "platform/limits.h"

// Returns whether decoding the picture would freeze the game for a noticeable time. Other pictures may be
// decoded when they are drawn. The size of the file counts too: a small picture can come in a large file,
// which takes as long to decode.
inline bool isHuge(const Bitmap& picture) {
    return long(picture.width) * picture.height > Limits::EASY_PIXELS ||
           picture.fileSize > Limits::EASY_BYTES;
}

// Has another thread decode the picture, and calls `whenMade` when that is done. Returns false and calls
// nothing if the picture is decoded already.
bool awaitPixels(Bitmap& picture, const Callback& whenMade);
