#include "platform/bitmap.h"

#include "platform/await_pixels.h"
#include "platform/codecs.h"
#include "platform/loop.h"
#include "platform/picture_file.h"
#include "platform/thread.h"

#include <SDL.h>
#include <cairo.h>
#include <cstring>
#include <mutex>
#include <semaphore>
#include <unordered_map>

namespace {

using Drawing = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

Drawing drawOn(cairo_surface_t* surface) { return {cairo_create(surface), cairo_destroy}; }

cairo_matrix_t cairoMatrix(const Matrix& m) { return {m.xx, m.yx, m.xy, m.yy, m.x0, m.y0}; }

void drawThrough(const Matrix& matrix, cairo_surface_t* picture, cairo_surface_t* to, cairo_filter_t filter,
                 cairo_extend_t extend) {
    auto drawing = drawOn(to);
    auto through = cairoMatrix(matrix);
    cairo_transform(drawing.get(), &through);
    cairo_set_source_surface(drawing.get(), picture, 0, 0);
    cairo_pattern_set_filter(cairo_get_source(drawing.get()), filter);
    cairo_pattern_set_extend(cairo_get_source(drawing.get()), extend);
    cairo_paint(drawing.get());
}

inline uint32_t multiplied(uint32_t channel, uint32_t by) {
    uint32_t product = channel * by + 128;
    return (product + (product >> 8)) >> 8;
}

inline uint32_t withColourMultiplied(uint32_t argb) {
    uint32_t a = argb >> 24;
    if (a == 255) return argb;
    return a << 24 | multiplied(argb >> 16 & 255, a) << 16 | multiplied(argb >> 8 & 255, a) << 8 |
           multiplied(argb & 255, a);
}

// Returns the colour with each channel multiplied by `part` / 255. For example, if `part` is 128, a channel
// of 200 becomes 100.
uint32_t partOf(uint32_t colour, uint32_t part) {
    constexpr uint32_t TWO = 0xFF00FF, HALF = 0x800080;
    // To save time, calculate two of the four channels at once, and divide by 255 with shifts.
    auto ofTwo = [&](uint32_t channels) {
        uint32_t product = channels * part + HALF;
        return (product + (product >> 8 & TWO)) >> 8 & TWO;
    };
    return ofTwo(colour & TWO) | ofTwo(colour >> 8 & TWO) << 8;
}

// Returns the colour of a pixel in which two letters overlap: the sum of their colours `a` and `b`. No
// channel of the sum becomes larger than in `whole`, the full colour of the ink.
uint32_t sumUpTo(uint32_t whole, uint32_t a, uint32_t b) {
    uint32_t sum = 0;
    for (int shift : {0, 8, 16, 24})
        sum |= std::min(whole >> shift & 255, (a >> shift & 255) + (b >> shift & 255)) << shift;
    return sum;
}

using Pixels = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

Pixels checked(cairo_surface_t* made, int width, int height) {
    Pixels pixels(made, cairo_surface_destroy);
    if (cairo_surface_status(pixels.get()) != CAIRO_STATUS_SUCCESS)
        throw Error("A picture of " + std::to_string(width) + " by " + std::to_string(height) +
                    " pixels is too large.");
    return pixels;
}

Pixels emptyPixels(int width, int height) {
    return checked(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), width, height);
}

// Decodes the bytes of a PNG or JPEG file. Can be called on any thread.
Pixels decodedPixels(const std::string& bytes) {
    const PictureFile file(bytes);
    Pixels pixels = emptyPixels(file.width, file.height);
    auto* first = reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(pixels.get()));
    const size_t rowLength = size_t(cairo_image_surface_get_stride(pixels.get())) / sizeof *first;
    file.decode(first, rowLength);
    if (!file.isOpaque)
        std::transform(first, first + rowLength * size_t(file.height), first, withColourMultiplied);
    cairo_surface_mark_dirty(pixels.get());
    return pixels;
}

// Shared by the main thread and the thread that decodes a picture. Lock `decodingMutex` to use the fields.
struct BackgroundDecoding {
    bool isDecoded = false;
    std::vector<Callback> whenDecoded; // run on the main thread
};
std::mutex decodingMutex;

void runCallbacks(BackgroundDecoding& decoding) {
    std::vector<Callback> whenDecoded;
    {
        std::lock_guard lock(decodingMutex);
        whenDecoded.swap(decoding.whenDecoded);
    }
    for (const Callback& callback : whenDecoded) {
        Loop::workEnded();
        runGuarded(callback);
    }
}

// Only four pictures are decoded in the background at the same time: a list may ask for fifty photos at once,
// and decoding a photo can take a hundred megabytes of memory.
std::counting_semaphore decoders(4);

Pixels decodeInBackground(const std::string& file, const std::shared_ptr<BackgroundDecoding>& decoding) {
    const struct AtTheEnd {
        const std::shared_ptr<BackgroundDecoding>& decoding;
        ~AtTheEnd() {
            std::lock_guard lock(decodingMutex);
            decoding->isDecoded = true;
            if (!decoding->whenDecoded.empty())
                Loop::deliver([decoding = decoding] { runCallbacks(*decoding); });
        }
    } atTheEnd{decoding};
    decoders.acquire();
    const struct Turn {
        ~Turn() { decoders.release(); }
    } turn;
    return decodedPixels(file);
}

// The pictures that another thread is decoding or has decoded. A picture is removed when its pixels are first
// used, or when it is deleted. The map itself is never deleted, because bitmaps that live until the program
// ends still use it.
auto& decodings = *new std::unordered_map<const Bitmap*, std::shared_ptr<BackgroundDecoding>>;

// How many scaled copies a picture keeps at most. Without this limit, a zoom would leave a copy for each size
// that it passes through.
constexpr size_t MOST_SMALL_COPIES = 4;
// A scaled copy with more pixels than this takes more than 4 MB of memory. When such a copy is made, the
// picture's other scaled copies are deleted.
constexpr int LARGE = 1024 * 1024;

} // namespace

// A picture that hasn't been decoded yet: either its file, or the result that another thread will deliver.
struct Bitmap::Undecoded {
    std::string file;
    std::future<Pixels> background = {};
};

void Bitmap::build(int newWidth, int newHeight, uint32_t colour) {
    width = newWidth;
    height = newHeight;
    pixels = emptyPixels(width, height).release();
    if (colour == 0) return;
    for (int y = 0; y < height; ++y) std::fill_n(row(y), width, withColourMultiplied(colour));
    cairo_surface_mark_dirty(pixels);
}

Bitmap::~Bitmap() {
    decodings.erase(this);
    if (pixels) cairo_surface_destroy(pixels);
}

uint32_t* Bitmap::row(int y) const {
    cairo_surface_t* from = surface();
    return reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(from) +
                                       size_t(y) * cairo_image_surface_get_stride(from));
}

Ref<Bitmap> Bitmap::decode(std::string file) {
    auto bitmap = make<Bitmap>(0, 0);
    const PictureFile picture(file);
    bitmap->width = picture.width;
    bitmap->height = picture.height;
    bitmap->fileSize = file.size();
    if (!picture.hasPixels) throw Error("the picture was cut off");
    bitmap->undecoded = std::make_shared<Undecoded>(std::move(file));
    return bitmap;
}

void Bitmap::startDecoding() {
    if (!undecoded || undecoded->background.valid()) return;
    const auto decoding = decodings[this] = std::make_shared<BackgroundDecoding>();
    undecoded->background = beginWork(
        [file = std::move(undecoded->file), decoding] { return decodeInBackground(file, decoding); });
}

bool awaitPixels(Bitmap& picture, const Callback& whenMade) {
    // Lock before the other thread starts. Otherwise, a fast thread could set `isDecoded` before this
    // function reads it, and a picture that nobody has decoded before would sometimes count as ready.
    std::lock_guard lock(decodingMutex);
    picture.startDecoding();
    const auto found = decodings.find(&picture);
    if (found == decodings.end()) return false;
    BackgroundDecoding& decoding = *found->second;
    // If other callbacks still wait for the picture, let `whenMade` wait with them. Otherwise, the returned
    // value would depend on how fast the other thread is.
    if (decoding.isDecoded && decoding.whenDecoded.empty()) return false;
    Loop::workStarted();
    decoding.whenDecoded.push_back(whenMade);
    return true;
}

cairo_surface_t* Bitmap::surface() const {
    if (!undecoded) return pixels;
    const auto source = std::exchange(undecoded, {});
    decodings.erase(this);
    Pixels made(nullptr, cairo_surface_destroy);
    try {
        made = source->background.valid() ? source->background.get() : decodedPixels(source->file);
    } catch (const std::exception& error) {
        logLine(std::string("A picture stays empty: ") + error.what());
        made = emptyPixels(width, height);
    }
    cairo_surface_destroy(std::exchange(pixels, made.release()));
    return pixels;
}

uint32_t Bitmap::pixel(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return 0;
    cairo_surface_flush(surface());
    return withPlainColour(row(y)[x]);
}

void Bitmap::copy(const Bitmap& from, int fromX, int fromY, int areaWidth, int areaHeight, int x, int y) {
    // Copy only the part that lies inside both bitmaps.
    int left = std::max({0, -fromX, -x}), top = std::max({0, -fromY, -y});
    int right = std::min({areaWidth, from.width - fromX, width - x});
    int bottom = std::min({areaHeight, from.height - fromY, height - y});
    if (left >= right || top >= bottom) return;
    cairo_surface_flush(surface());
    cairo_surface_flush(from.surface());
    for (int line = top; line < bottom; ++line)
        std::memmove(row(y + line) + x + left, from.row(fromY + line) + fromX + left,
                     size_t(right - left) * 4);
    changed();
}

void Bitmap::multiply(double red, double green, double blue, double opacity) {
    cairo_surface_flush(surface());
    auto factor = [](double f) { return uint32_t(std::lround(std::clamp(f, 0.0, 1.0) * 255)); };
    uint32_t a = factor(opacity), r = factor(red), g = factor(green), b = factor(blue);
    for (int y = 0; y < height; ++y) {
        for (uint32_t *p = row(y), *end = p + width; p != end; ++p) {
            uint32_t v = *p;
            *p = multiplied(v >> 24, a) << 24 | multiplied(multiplied(v >> 16 & 255, r), a) << 16 |
                 multiplied(multiplied(v >> 8 & 255, g), a) << 8 | multiplied(multiplied(v & 255, b), a);
        }
    }
    changed();
}

void Bitmap::addInk(const std::vector<unsigned char>& cover, int coverWidth, int x, int y, uint32_t colour) {
    cairo_surface_flush(surface());
    const uint32_t whole = withColourMultiplied(colour);
    const int left = std::max(0, -x), right = std::min(coverWidth, width - x);
    const int bottom = std::min(int(cover.size()) / coverWidth, height - y);
    for (int line = std::max(0, -y); line < bottom; ++line) {
        const unsigned char* part = &cover[size_t(line) * coverWidth];
        uint32_t* to = row(y + line) + x;
        for (int i = left; i < right; ++i)
            if (part[i])
                to[i] = to[i] ? sumUpTo(whole, to[i], partOf(whole, part[i])) : partOf(whole, part[i]);
    }
    changed();
}

void Bitmap::draw(const Bitmap& picture, const Matrix& matrix) {
    drawThrough(matrix, picture.surface(), surface(), CAIRO_FILTER_GOOD, CAIRO_EXTEND_NONE);
    changed();
}

std::string Bitmap::toPng() const {
    cairo_surface_flush(surface());
    return pngOf(row(0), width, height, size_t(cairo_image_surface_get_stride(pixels)) / sizeof(uint32_t));
}

SDL_Surface* Bitmap::asSurface() const {
    cairo_surface_flush(surface());
    return SDL_CreateRGBSurfaceWithFormatFrom(cairo_image_surface_get_data(pixels), width, height, 32,
                                              cairo_image_surface_get_stride(pixels),
                                              SDL_PIXELFORMAT_XRGB8888);
}

void Bitmap::changed() {
    cairo_surface_mark_dirty(pixels);
    smallCopies.clear();
}

const Bitmap& Bitmap::smallCopy(int smallWidth, int smallHeight) const {
    std::pair size(smallWidth, smallHeight);
    if (auto known = smallCopies.find(size); known != smallCopies.end()) return *known->second;
    if (smallCopies.size() >= MOST_SMALL_COPIES || smallWidth * smallHeight > LARGE) smallCopies.clear();
    auto made = make<Bitmap>(smallWidth, smallHeight);
    const Matrix scale = Matrix::scaled(double(smallWidth) / width, double(smallHeight) / height);
    // Use a fast method if the copy is larger than about half the picture. For smaller copies, this method
    // would skip pixels. So use `draw`, which averages them, but usually takes much longer.
    if (std::min(scale.xx, scale.yy) > 0.55)
        drawThrough(scale, surface(), made->surface(), CAIRO_FILTER_BILINEAR, CAIRO_EXTEND_PAD);
    else
        made->draw(*this, scale);
    return *(smallCopies[size] = made);
}
