#include "platform/shadow.h"

#include <cairo.h>
#include <numbers>
#include <vector>

namespace {

// Blurs all lines of a field of values. The lines are either its rows or its columns. Each value becomes the
// mean of the values in its line that are at most `width` / 2 away. Beyond the edge of the field, all values
// count as 0.
//
// - `lines` is the number of lines, and `length` is the number of values in each line.
// - `lineStep` is the distance in `field` from the first value of a line to the first value of the next line.
// - `valueStep` is the distance in `field` from one value of a line to the next value of the same line.
void blur(std::vector<float>& field, int lines, int lineStep, int length, int valueStep, double width) {
    int reach = int(width / 2);
    if (reach < 1) return;
    std::vector<float> line(length);
    for (int l = 0; l < lines; ++l) {
        float* values = field.data() + size_t(l) * lineStep;
        for (int i = 0; i < length; ++i) line[i] = values[size_t(i) * valueStep];
        double sum = 0;
        for (int i = 0; i < std::min(reach, length); ++i) sum += line[i];
        for (int i = 0; i < length; ++i) {
            if (i + reach < length) sum += line[i + reach];
            if (i - reach - 1 >= 0) sum -= line[i - reach - 1];
            values[size_t(i) * valueStep] = float(sum / (2 * reach + 1));
        }
    }
}

} // namespace

Ref<Bitmap> Shadow::of(const Bitmap& content, double sharpness) const {
    const int width = content.width, height = content.height;
    const double radians = angle * std::numbers::pi / 180;
    const int right = int(std::lround(std::cos(radians) * distance * sharpness));
    const int down = int(std::lround(std::sin(radians) * distance * sharpness));

    cairo_surface_flush(content.surface());
    const unsigned char* from = cairo_image_surface_get_data(content.surface());
    const int fromStride = cairo_image_surface_get_stride(content.surface());
    std::vector<float> field(size_t(width) * height);
    for (int y = std::max(0, down); y < std::min(height, height + down); ++y)
        for (int x = std::max(0, right); x < std::min(width, width + right); ++x)
            field[size_t(y) * width + x] = from[size_t(y - down) * fromStride + size_t(x - right) * 4 + 3];

    for (int pass = 0; pass < passes; ++pass) {
        blur(field, height, width, width, 1, blurX * sharpness);
        blur(field, width, 1, height, width, blurY * sharpness);
    }

    auto shadow = make<Bitmap>(width, height);
    unsigned char* to = cairo_image_surface_get_data(shadow->surface());
    const int toStride = cairo_image_surface_get_stride(shadow->surface());
    for (int y = 0; y < height; ++y) {
        auto* row = reinterpret_cast<uint32_t*>(to + size_t(y) * toStride);
        for (int x = 0; x < width; ++x) {
            const double blurred = field[size_t(y) * width + x];
            double cover = std::clamp((isInner ? 255 - blurred : blurred) * strength, 0.0, 255.0) * opacity;
            if (isInner) cover *= from[size_t(y) * fromStride + size_t(x) * 4 + 3] / 255.0;
            auto channel = [&](int shift) {
                return uint32_t((colour >> shift & 255) * cover / 255 + 0.5) << shift;
            };
            row[x] = uint32_t(cover + 0.5) << 24 | channel(16) | channel(8) | channel(0);
        }
    }
    shadow->changed();
    return shadow;
}
