// Checks and decodes picture files, which may be made to do harm. A file must really contain a PNG or a JPEG,
// and must not be too large (see platform/limits.h). Otherwise a std::runtime_error says what is wrong. Works
// on any thread.
//
//     const PictureFile picture(bytes);
//     picture.decode(pixels, picture.width);
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

struct PictureFile {
    // Checks the file, and reads the size of the picture.
    // `bytes` may be only the beginning of a file. In that case, use only `width` and `height`: the rest of
    // the file isn't checked, and `decode` would miss its pixels.
    explicit PictureFile(std::string_view bytes);

    // Writes the pixels as 0xAARRGGBB, with colours that are not multiplied by their opacity yet. `rowLength`
    // is the number of pixels from the start of one row to the start of the next.
    void decode(uint32_t* pixels, size_t rowLength) const;

    std::string_view bytes;
    int width = 0, height = 0;
    bool isOpaque = false;
    bool isWhole = false;   // the file isn't cut off
    bool hasPixels = false; // `decode` can find pixels: a PNG must be whole for that, a JPEG needn't
};

// Raises a std::runtime_error if a picture or drawing has too many pixels or too long a side. The error's
// text begins with `what`, such as "a drawing", and names the largest size that is allowed for these
// proportions.
void refuseLarge(const std::string& what, int width, int height, long mostPixels);
