// Turns an SVG drawing into a picture, in the size that the drawing gives.
//
//     make-picture DRAWING.svg PICTURE.png|PICTURE.jpg|PICTURE.png.inc
//
// A .png.inc file has the PNG's bytes as a C++ string, so that a program can include the picture in its code.
#include <cairo.h>
#include <librsvg/rsvg.h>
#include <turbojpeg.h>

#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>

// Renders an SVG into one in-memory cairo surface, then encodes that surface in the format that
// the output name's ending selects. The surface passes from draw to a single writer, and main
// destroys it afterwards. Failures travel as exceptions to main, which prints the message and
// returns 1.
constexpr int JPEG_QUALITY = 92;

cairo_surface_t* draw(const char* drawing) {
    GError* error = nullptr;
    RsvgHandle* handle = rsvg_handle_new_from_file(drawing, &error);
    if (!handle) throw std::runtime_error(error->message);
    double width, height;
    if (!rsvg_handle_get_intrinsic_size_in_pixels(handle, &width, &height))
        throw std::runtime_error("the svg element needs a width and a height in pixels");

    // Pixel counts must be whole, so a width of 99.6 gives 100 columns, while the drawing is still
    // laid out in 99.6.
    cairo_surface_t* surface =
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, std::lround(width), std::lround(height));
    cairo_t* context = cairo_create(surface);
    RsvgRectangle whole{0, 0, width, height};
    if (!rsvg_handle_render_document(handle, context, &whole, &error))
        throw std::runtime_error(error->message);
    cairo_destroy(context);
    g_object_unref(handle);
    // Finishes pending drawing, since writeJpeg reads the pixel memory directly.
    cairo_surface_flush(surface);
    return surface;
}

// Writes the JPEG with its colours in full resolution (4:4:4). Otherwise the edges of brass on black would
// blur.
void writeJpeg(cairo_surface_t* surface, const char* file) {
    tjhandle writer = tjInitCompress();
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    // On a little-endian machine ARGB32 lies in memory as B, G, R, A, which BGRX matches while
    // ignoring alpha. Colours are premultiplied, so transparent areas come out black.
    if (tjCompress2(writer, cairo_image_surface_get_data(surface), cairo_image_surface_get_width(surface),
                    cairo_image_surface_get_stride(surface), cairo_image_surface_get_height(surface),
                    TJPF_BGRX, &bytes, &size, TJSAMP_444, JPEG_QUALITY, 0))
        throw std::runtime_error(tjGetErrorStr2(writer));
    std::ofstream out(file, std::ios::binary);
    if (!out.write(reinterpret_cast<char*>(bytes), size).flush())
        throw std::runtime_error(std::string("cannot write ") + file);
    // The library allocated this buffer because bytes was null, so its own function must free it.
    tjFree(bytes);
    tjDestroy(writer);
}

void writeText(cairo_surface_t* surface, const char* file) {
    std::ofstream out(file);
    out << '"';
    auto write = [](void* out, const unsigned char* bytes, unsigned count) {
        char escaped[5];
        for (unsigned i = 0; i < count; ++i) {
            // Always three digits, the most an octal escape takes, so a following escape or digit
            // can't merge with it. Byte 137 becomes \211, which with the final null fills the five
            // chars.
            std::snprintf(escaped, sizeof escaped, "\\%03o", bytes[i]);
            *static_cast<std::ofstream*>(out) << escaped;
        }
        return CAIRO_STATUS_SUCCESS;
    };
    cairo_surface_write_to_png_stream(surface, write, &out);
    // The sv suffix keeps the length, so zero bytes don't cut the picture short.
    if (!(out << "\"sv\n").flush()) throw std::runtime_error(std::string("cannot write ") + file);
}

int main(int count, char** arguments) try {
    if (count != 3)
        throw std::runtime_error("usage: make-picture DRAWING.svg PICTURE.png|PICTURE.jpg|PICTURE.png.inc");
    cairo_surface_t* surface = draw(arguments[1]);
    // Only the last ending counts: PICTURE.png.inc gives .inc. Any ending but .jpg and .inc gets a
    // PNG.
    std::filesystem::path ending = std::filesystem::path(arguments[2]).extension();
    if (ending == ".jpg")
        writeJpeg(surface, arguments[2]);
    else if (ending == ".inc")
        writeText(surface, arguments[2]);
    else if (cairo_surface_write_to_png(surface, arguments[2]) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error(std::string("cannot write ") + arguments[2]);
    cairo_surface_destroy(surface);
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s: %s\n", count > 1 ? arguments[1] : "make-picture", error.what());
    return 1;
}
