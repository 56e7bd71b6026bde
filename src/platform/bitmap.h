// A Bitmap holds the pixels of a picture. The picture comes from a PNG or JPEG file, or is drawn by code, for
// example as text. Many display objects can show the same Bitmap.
#pragma once

#include "platform/geometry.h"
#include "platform/object.h"

#include <map>
#include <memory>
#include <string>

struct _cairo_surface;
struct SDL_Surface;

class Bitmap : public Object {
public:
    // Makes a bitmap that is filled with one colour, 0xAARRGGBB. Without a colour it is transparent.
    void build(int width, int height, uint32_t colour = 0);
    ~Bitmap() override;

    // Makes a bitmap from the bytes of a PNG or JPEG file. Throws a std::exception if a first check finds a
    // fault, for example that the file is too large.
    // The pixels are decoded later. If this fails, the picture stays transparent.
    static Ref<Bitmap> decode(std::string file);
    // Starts to decode the picture on another thread. Call this for a large picture that will soon be shown.
    void startDecoding();

    int width = 0, height = 0;
    size_t fileSize = 0; // of the PNG or JPEG file, in bytes

    // Returns a pixel as 0xAARRGGBB, with its original colour, not multiplied by the opacity. Outside the
    // bitmap all pixels are 0, which is transparent.
    uint32_t pixel(int x, int y) const;

    // Copies an area of the bitmap `from` to the position (x, y) in this one. The copied pixels replace the
    // old ones, including their opacity.
    void copy(const Bitmap& from, int fromX, int fromY, int areaWidth, int areaHeight, int x, int y);
    // Multiplies the red, green, blue and opacity of all pixels by these factors, which go from 0 to 1.
    void multiply(double red, double green, double blue, double opacity);
    // Draws a shape, such as a letter, in one colour (0xAARRGGBB), with its top-left corner at (x, y). The
    // bitmap must be transparent there, or already have the same colour.
    // `cover` says how much of the colour each pixel of the shape gets, from 0 to 255. `coverWidth` is the
    // shape's width.
    void addInk(const std::vector<unsigned char>& cover, int coverWidth, int x, int y, uint32_t colour);
    // Draws `picture` over this bitmap, moved, scaled or turned by the matrix. The result is smoothed.
    void draw(const Bitmap& picture, const Matrix& matrix);

    std::string toPng() const;

    // Gives direct access to the pixels. Code that writes to them must call `changed` afterwards.
    _cairo_surface* surface() const;
    SDL_Surface* asSurface() const; // shares the bitmap's pixels; the caller must free the surface
    // Returns a copy of the picture, scaled to this size. The bitmap keeps a few copies for later calls.
    // Don't keep the reference, because the next call may delete the copy.
    const Bitmap& smallCopy(int smallWidth, int smallHeight) const;
    void changed(); // deletes the scaled copies

private:
    struct Undecoded;
    uint32_t* row(int y) const;

    mutable std::shared_ptr<Undecoded> undecoded; // set until the pixels are first used
    mutable _cairo_surface* pixels = nullptr;
    mutable std::map<std::pair<int, int>, Ref<Bitmap>> smallCopies;
};
