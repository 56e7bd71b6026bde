// Pixels: a decoded picture, a glyph, or something drawn in code. Many display objects may show one Bitmap.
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
    // Filled with one colour, 0xAARRGGBB; transparent without one.
    void build(int width, int height, uint32_t colour = 0);
    ~Bitmap() override;

    // A PNG or JPEG file's bytes. Raises an Error when they are no picture. The pixels are made when somebody
    // first asks for them: of the two hundred pictures of a theme, a screen shows ten.
    static Ref<Bitmap> decode(std::string file);
    // For a large picture that will soon be shown: another thread makes its pixels meanwhile.
    void makePixelsAhead();

    int width = 0, height = 0;
    size_t fileSize = 0; // in bytes, of what was decoded

    // 0xAARRGGBB, the colour not yet multiplied by its opacity. Nothing lies outside: such a pixel is
    // transparent.
    uint32_t pixel(int x, int y) const;

    // Copies a rectangle of another bitmap to (x, y), replacing what is there, opacity included.
    void copy(const Bitmap& from, int fromX, int fromY, int areaWidth, int areaHeight, int x, int y);
    // Multiplies each channel by a factor from 0 to 1.
    void multiply(double red, double green, double blue, double opacity);
    // Adds one colour, 0xAARRGGBB, with its top-left corner at (x, y): as much of it to each pixel as `cover`
    // tells, from 0 to 255.
    void addInk(const std::vector<unsigned char>& cover, int coverWidth, int x, int y, uint32_t colour);
    // Draws another bitmap over this one, through the matrix, smoothed.
    void draw(const Bitmap& picture, const Matrix& matrix);

    std::string toPng() const;

    // For the canvas: the pixels themselves, and a kept copy for showing the picture much smaller than it is.
    // Whoever writes to the pixels himself calls `changed` afterwards.
    _cairo_surface* surface() const;
    SDL_Surface* asSurface() const; // over the same pixels; whoever asked for it frees it
    const Bitmap& smallCopy(int smallWidth, int smallHeight) const;
    void changed();

private:
    struct Undecoded;
    uint32_t* row(int y) const;

    mutable std::shared_ptr<Undecoded> undecoded; // until somebody asks for the pixels
    mutable _cairo_surface* pixels = nullptr;
    mutable std::map<std::pair<int, int>, Ref<Bitmap>> smallCopies;
};
