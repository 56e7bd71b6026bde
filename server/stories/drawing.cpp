#include "server/stories/drawing.h"

#include "platform/codecs.h"

#include <cairo.h>
#include <librsvg/rsvg.h>
#include <libxml/parser.h>
#include <memory>

namespace server {

namespace {

struct Drawing {
    explicit Drawing(const std::string& svg) {
        auto* data = reinterpret_cast<const guint8*>(svg.data());
        GError* failure = nullptr;
        handle.reset(rsvg_handle_new_from_data(data, svg.size(), &failure));
        if (failure) error = failure->message;
        g_clear_error(&failure);
    }

    std::unique_ptr<RsvgHandle, void (*)(gpointer)> handle{nullptr, g_object_unref};
    std::string error;
};

} // namespace

std::pair<int, std::string> errorInDrawing(const std::string& svg) {
    constexpr int QUIETLY = XML_PARSE_NOERROR | XML_PARSE_NOWARNING | XML_PARSE_NONET;
    const std::unique_ptr<xmlDoc, void (*)(xmlDoc*)> drawing(
        xmlReadMemory(svg.data(), int(svg.size()), nullptr, nullptr, QUIETLY), xmlFreeDoc);
    if (drawing) return {};
    const auto* error = xmlGetLastError();
    const std::string message = error->message;
    const bool isBareSign = message.starts_with("xmlParseEntityRef");
    return {error->line,
            isBareSign ? "& is written &amp; in a drawing" : message.substr(0, message.find('\n'))};
}

std::string draw(const std::string& svg) {
    const Drawing drawing(svg);
    double width = 0, height = 0;
    if (!drawing.handle) throw std::runtime_error(drawing.error);
    if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing.handle.get(), &width, &height))
        throw std::runtime_error("The picture is no SVG with a width and a height.");

    std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(width), int(height)), cairo_surface_destroy);
    std::unique_ptr<cairo_t, void (*)(cairo_t*)> brush(cairo_create(surface.get()), cairo_destroy);
    RsvgRectangle whole{0, 0, width, height};
    if (!rsvg_handle_render_document(drawing.handle.get(), brush.get(), &whole, nullptr))
        throw std::runtime_error("The picture cannot be drawn.");
    cairo_surface_flush(surface.get());
    return pngOf(reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface.get())), int(width),
                 int(height), size_t(cairo_image_surface_get_stride(surface.get())) / sizeof(uint32_t));
}

} // namespace server
