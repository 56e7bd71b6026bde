// Checks and decodes picture files. Strangers make them, and another server may send anything. So a file must
// be a PNG or a JPEG by its content, and within the limits of platform/limits.h; otherwise a
// std::runtime_error says what is wrong. Works on any thread.
//
//     const PictureFile picture(bytes);
//     picture.decode(pixels, picture.width);
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

struct PictureFile {
    // Checks the header and reads the size. The beginning of a file is enough for that; only `decode` needs
    // the rest.
    explicit PictureFile(std::string_view bytes);

    // Writes the pixels as 0xAARRGGBB, with colours that are not multiplied by their opacity yet. `rowLength`
    // is the number of pixels from the start of one row to the start of the next.
    void decode(uint32_t* pixels, size_t rowLength) const;

    std::string_view bytes;
    int width = 0, height = 0;
    bool isOpaque = false;
    bool isWhole = false;   // the file isn't cut off
    bool hasPixels = false; // `decode` finds pixels; in a JPEG it does even if the file is cut off
};

// Raises a std::runtime_error if a picture or drawing has too many pixels or too long a side. The error names
// the largest size that is allowed, in the same proportions. It begins with `what`, such as "a drawing".
void refuseLarge(const std::string& what, int width, int height, long mostPixels);
