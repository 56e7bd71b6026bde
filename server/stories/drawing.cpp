#include "server/stories/drawing.h"

#include "platform/codecs.h"
#include "server/stories/manuscript.h"

#include <cairo.h>
#include <librsvg/rsvg.h>
#include <memory>
#include <stdexcept>

namespace server {

namespace {

// Shortens an error message of librsvg for the author of the drawing. The library writes for example "XML
// parse error: Error domain 1 code 68 on line 2 column 11 of data: xmlParseEntityRef: no name".
std::string messageForAuthor(const std::string& error) {
    constexpr std::string_view LINE = " on line ", MISTAKE = " of data: ";
    const size_t line = error.find(LINE), mistake = error.find(MISTAKE);
    if (line == error.npos || mistake == error.npos) return error;
    const std::string told = error.substr(mistake + MISTAKE.size()), words = told.substr(0, told.find('\n'));
    return "line " + std::to_string(std::atoi(&error[line + LINE.size()])) + ": " +
           (words.starts_with("xmlParseEntityRef") ? "write & as &amp; in a drawing" : words);
}

template <class Thing> using Owned = std::unique_ptr<Thing, void (*)(Thing*)>;
template <class Thing> using Shared = std::unique_ptr<Thing, void (*)(gpointer)>;

} // namespace

std::string draw(const std::string& svg) {
    if (svg.empty()) throw std::runtime_error("the file is empty");
    GError* failure = nullptr;
    const Shared<GInputStream> file(
        g_memory_input_stream_new_from_data(svg.data(), gssize(svg.size()), nullptr), g_object_unref);
    // Switch off the limits of librsvg's XML parser: a drawing that contains a photo of 8 MB would exceed
    // them.
    const Shared<RsvgHandle> drawing(
        rsvg_handle_new_from_stream_sync(file.get(), nullptr, RSVG_HANDLE_FLAG_UNLIMITED, nullptr, &failure),
        g_object_unref);
    if (!drawing) throw std::runtime_error(messageForAuthor(failure->message));

    // Use the size in the first tag, even if styles in the drawing set another: when the server starts, it
    // reads only that tag to find out how large the picture is.
    const auto [width, height] = sizeOfSvg(svg);
    const RsvgRectangle whole{0, 0, double(width), double(height)};
    const Owned<cairo_surface_t> surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height),
                                         cairo_surface_destroy);
    const Owned<cairo_t> brush(cairo_create(surface.get()), cairo_destroy);
    if (!rsvg_handle_render_document(drawing.get(), brush.get(), &whole, nullptr) ||
        cairo_status(brush.get()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error(CANT_BE_DRAWN);
    cairo_surface_flush(surface.get());
    return pngOf(reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface.get())), width,
                 height, size_t(cairo_image_surface_get_stride(surface.get())) / sizeof(uint32_t));
}

} // namespace server
