#include "platform/picture_file.h"

#include "platform/limits.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <png.h>
#include <stdexcept>
#include <string>
#include <turbojpeg.h>

namespace {

bool isPng(std::string_view bytes) { return bytes.starts_with("\x89PNG"); }

uint32_t numberAt(std::string_view bytes, size_t at) {
    uint32_t number = 0;
    for (unsigned char byte : bytes.substr(std::min(at, bytes.size()), 4)) number = number << 8 | byte;
    return number;
}

// Calls `see` with the name and the bytes of each part of a PNG, up to the one that ends the file. Returns
// false if the file is cut off before that.
template <class See> bool eachPart(std::string_view png, See see) {
    constexpr size_t AROUND = 12; // bytes of a part besides its content: length, name and checksum
    for (size_t at = 8; at + AROUND <= png.size();) {
        const size_t length = numberAt(png, at);
        if (length > png.size() - at - AROUND) return false;
        const std::string_view part = png.substr(at, length + AROUND), name = part.substr(4, 4);
        see(name, part);
        if (name == "IEND") return true;
        at += part.size();
    }
    return false;
}

// Decodes a PNG. Use only the simple interface of libpng: the other one never finishes some damaged files.
void decodePng(const PictureFile& file, uint32_t* pixels, size_t rowLength) {
    // Give libpng only the parts that are needed for the pixels: texts and colour profiles can unpack to
    // gigabytes.
    std::string needed;
    needed.reserve(file.bytes.size());
    needed = file.bytes.substr(0, 8);
    eachPart(file.bytes, [&](std::string_view name, std::string_view part) {
        for (const char* one : {"IHDR", "PLTE", "tRNS", "IDAT", "IEND"})
            if (name == one) needed += part;
    });
    if (!file.hasPixels) throw std::runtime_error("the PNG was cut off");

    png_image reader{};
    reader.version = PNG_IMAGE_VERSION;
    const bool isRead = png_image_begin_read_from_memory(&reader, needed.data(), needed.size());
    const bool hasRoom = int(reader.width) == file.width && int(reader.height) == file.height;
    if (isRead && hasRoom) {
        reader.format = PNG_FORMAT_BGRA;
        // Without this flag, pictures with 16 bits for each channel would turn pale.
        reader.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
        png_image_finish_read(&reader, nullptr, pixels, int(rowLength * sizeof *pixels), nullptr);
    }
    png_image_free(&reader);
    if (PNG_IMAGE_FAILED(reader))
        throw std::runtime_error(std::string("the PNG is damaged: ") + reader.message);
    if (!hasRoom) throw std::runtime_error("the PNG is damaged: it has two sizes");
}

class Jpeg {
public:
    explicit Jpeg(std::string_view bytes) : bytes(bytes) {
        int sampling = 0, colours = 0;
        check(tjDecompressHeader3(reader.get(), data(), bytes.size(), &width, &height, &sampling, &colours));
        if (colours == TJCS_CMYK || colours == TJCS_YCCK)
            throw std::runtime_error("it has colours for printing (CMYK): save it in RGB");
    }
    void decode(uint32_t* pixels, size_t rowLength) {
        check(tjDecompress2(reader.get(), data(), bytes.size(), reinterpret_cast<unsigned char*>(pixels),
                            width, int(rowLength * sizeof *pixels), height, TJPF_BGRA, 0));
    }
    int width = 0, height = 0;

private:
    const unsigned char* data() const { return reinterpret_cast<const unsigned char*>(bytes.data()); }
    // Raises an error if the decoder has failed. Ignores mere warnings: the picture has then been decoded,
    // perhaps with a flaw.
    void check(int result) const {
        if (result != 0 && tjGetErrorCode(reader.get()) != TJERR_WARNING)
            throw std::runtime_error(std::string("the JPEG is damaged: ") + tjGetErrorStr2(reader.get()));
    }

    std::string_view bytes;
    std::unique_ptr<void, int (*)(tjhandle)> reader{tjInitDecompress(), tjDestroy};
};

struct Scans {
    int count = 0;
    bool areArithmetic = false, haveEnd = false;
};

// Counts the scans of a JPEG, so that a JPEG with too many scans can be refused: the decoder goes over the
// whole picture again for each scan, which could take very long. Also finds out whether the JPEG has
// arithmetic coding, and whether the file has an end.
//
// A JPEG consists of parts. Each part begins with 0xFF and a byte for its kind. Most parts then tell their
// length, and are skipped. The pixels after the beginning of a scan have no length, so this function searches
// them for the next 0xFF.
Scans scansOf(std::string_view jpeg) {
    constexpr int FIRST_WITH_LENGTH = 0xC0, ARITHMETIC = 0xC9, LAST_ARITHMETIC = 0xCF, CODING_TABLE = 0xCC,
                  RESTART = 0xD0, LAST_RESTART = 0xD7, END = 0xD9, SCAN = 0xDA;
    auto byte = [&](size_t at) { return at < jpeg.size() ? uint8_t(jpeg[at]) : 0; };
    Scans scans;
    for (size_t at = 2; (at = jpeg.find('\xFF', at)) != jpeg.npos;) {
        const int kind = byte(++at);
        if (kind == 0xFF) continue;
        if (kind == END) {
            scans.haveEnd = true;
            return scans;
        }
        scans.count += kind == SCAN;
        scans.areArithmetic |= kind >= ARITHMETIC && kind <= LAST_ARITHMETIC && kind != CODING_TABLE;
        if (kind >= FIRST_WITH_LENGTH && (kind < RESTART || kind > LAST_RESTART))
            at += byte(at + 1) << 8 | byte(at + 2);
        ++at;
    }
    return scans;
}

void refuseManyScans(int scans, long pixels) {
    const long most = Limits::JPEG_SCANS * std::max(pixels, Limits::EASY_PIXELS) / std::max(pixels, 1L);
    if (scans > most)
        throw std::runtime_error("the JPEG has more than " + std::to_string(most) +
                                 " scans: save it without \"progressive\"");
}

} // namespace

void refuseLarge(const std::string& what, int width, int height, long mostPixels) {
    const double scale = std::min(std::sqrt(double(mostPixels) / width / height),
                                  double(Limits::PICTURE_SIDE) / std::max(width, height));
    if (scale >= 1) return;
    auto sized = [&](double by) {
        return std::to_string(std::max(1, int(width * by))) + " by " +
               std::to_string(std::max(1, int(height * by)));
    };
    throw std::runtime_error(what + " of " + sized(1) + " pixels is too large: at most " +
                             std::to_string(mostPixels / 1'000'000) + " million, such as " + sized(scale));
}

PictureFile::PictureFile(std::string_view bytes) : bytes(bytes) {
    if (bytes.size() > Limits::PICTURE_BYTES) throw std::runtime_error("a picture can have at most 64 MB");
    if (isPng(bytes)) {
        constexpr size_t WIDTH = 16, HEIGHT = 20, COLOURS = 25;
        if (bytes.size() <= COLOURS) throw std::runtime_error("the PNG was cut off");
        width = int(numberAt(bytes, WIDTH)), height = int(numberAt(bytes, HEIGHT));
        isOpaque = !(bytes[COLOURS] & PNG_COLOR_MASK_ALPHA);
        isWhole = hasPixels =
            eachPart(bytes, [&](std::string_view name, auto) { isOpaque &= name != "tRNS"; });
    } else if (bytes.starts_with("\xFF\xD8")) {
        const Jpeg jpeg(bytes);
        const Scans scans = scansOf(bytes);
        if (scans.areArithmetic)
            throw std::runtime_error("the JPEG has arithmetic coding: save it in the usual way");
        width = jpeg.width, height = jpeg.height;
        refuseManyScans(scans.count, long(width) * height);
        isOpaque = hasPixels = true;
        isWhole = scans.haveEnd;
    } else {
        throw std::runtime_error(bytes.empty() ? "the file is empty" : "it isn't a PNG or JPEG file");
    }
    if (width <= 0 || height <= 0) throw std::runtime_error("the picture has no size");
    refuseLarge("a picture", width, height, Limits::PICTURE_PIXELS);
}

void PictureFile::decode(uint32_t* pixels, size_t rowLength) const {
    if (isPng(bytes))
        decodePng(*this, pixels, rowLength);
    else
        Jpeg(bytes).decode(pixels, rowLength);
}
