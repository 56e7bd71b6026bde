#include "server/stories/drawing.h"

#include "platform/codecs.h"
#include "platform/limits.h"
#include "platform/picture_file.h"
#include "server/stories/manuscript.h"

#include <cairo.h>
#include <cmath>
#include <librsvg/rsvg.h>
#include <memory>
#include <stdexcept>

namespace server {

namespace {

// The library says "Error domain 1 code 68 on line 2 column 11 of data: xmlParseEntityRef: no name".
std::string inOwnWords(const std::string& error) {
    constexpr std::string_view LINE = " on line ", MISTAKE = " of data: ";
    const size_t line = error.find(LINE), mistake = error.find(MISTAKE);
    if (line == error.npos || mistake == error.npos) return error;
    const std::string told = error.substr(mistake + MISTAKE.size()), words = told.substr(0, told.find('\n'));
    return "line " + std::to_string(std::atoi(&error[line + LINE.size()])) + ": " +
           (words.starts_with("xmlParseEntityRef") ? "& is written &amp; in a drawing" : words);
}

template <class Thing> using Owned = std::unique_ptr<Thing, void (*)(Thing*)>;

} // namespace

std::string draw(const std::string& svg) {
    if (svg.empty()) throw std::runtime_error("the file is empty");
    GError* failure = nullptr;
    const std::unique_ptr<RsvgHandle, void (*)(gpointer)> drawing(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &failure),
        g_object_unref);
    if (!drawing) throw std::runtime_error(inOwnWords(failure->message));

    // Its first tag tells the size, or a start would count less of it.
    const auto [width, height] = sizeOfSvg(svg);
    RsvgRectangle whole{};
    if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &whole.width, &whole.height) || width < 1 ||
        height < 1 || std::floor(whole.width) != width || std::floor(whole.height) != height)
        throw std::runtime_error(
            "a drawing begins with its size in pixels: <svg width=\"800\" height=\"600\" ...");
    refuseLarge("a drawing", width, height, Limits::DRAWING_PIXELS);

    const Owned<cairo_surface_t> surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height),
                                         cairo_surface_destroy);
    const Owned<cairo_t> brush(cairo_create(surface.get()), cairo_destroy);
    if (!rsvg_handle_render_document(drawing.get(), brush.get(), &whole, nullptr) ||
        cairo_status(brush.get()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error("it can't be drawn");
    cairo_surface_flush(surface.get());
    return pngOf(reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface.get())), width,
                 height, size_t(cairo_image_surface_get_stride(surface.get())) / sizeof(uint32_t));
}

} // namespace server
