// The gate for pictures. Strangers make them, and another server may send anything: by its content a file is
// a PNG or a JPEG within the limits of platform/limits.h, or it is refused. What is refused raises a
// std::runtime_error that says why. For any thread.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

struct PictureFile {
    // Reads the header. The rest of the file is needed only for the pixels.
    explicit PictureFile(std::string_view bytes);

    // As 0xAARRGGBB, the colour not yet multiplied by its opacity.
    void decode(uint32_t* pixels, size_t rowLength) const;

    std::string_view bytes;
    int width = 0, height = 0;
    bool isOpaque = false;
    bool isWhole = false;   // not cut off
    bool hasPixels = false; // some of a JPEG is seen even then
};

// For drawings, too. The refusal tells a size that would do.
void refuseLarge(const std::string& what, int width, int height, long mostPixels);
