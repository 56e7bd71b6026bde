// Tests which picture files are accepted. Strangers make them, so they may be damaged or harmful.
#include "platform/codecs.h"
#include "platform/picture_file.h"

#include <gtest/gtest.h>
#include <turbojpeg.h>

using namespace std::literals;

namespace {

std::string repeated(const std::string& bytes, int times) {
    std::string all;
    while (times-- > 0) all += bytes;
    return all;
}

std::string refusalOf(const std::string& bytes) try {
    const PictureFile file(bytes);
    std::vector<uint32_t> pixels(size_t(file.width) * size_t(file.height));
    file.decode(pixels.data(), size_t(file.width));
    return "none";
} catch (const std::runtime_error& refusal) {
    return refusal.what();
}

std::string pngWith(int width, int height) {
    std::vector<uint32_t> pixels(size_t(width) * size_t(height), 0xFF804020);
    return pngOf(pixels.data(), width, height, size_t(width));
}

std::string jpegWith(int width, int height, TJPF form = TJPF_BGRX) {
    const std::vector<unsigned char> pixels(size_t(width * height * 4), 99);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    const tjhandle writer = tjInitCompress();
    tjCompress2(writer, pixels.data(), width, 0, height, form, &bytes, &size, TJSAMP_444, 90, 0);
    std::string file(reinterpret_cast<char*>(bytes), size);
    tjFree(bytes);
    tjDestroy(writer);
    return file;
}

} // namespace

TEST(PictureFile, UnknownDamagedAndTooLargePicturesAreRefused) {
    // The size in a PNG begins at byte 16. In a JPEG it begins 5 bytes after the start of the part FF C0.
    const std::string png = pngWith(9, 9), jpeg = jpegWith(16, 16), end = jpeg.substr(jpeg.size() - 2);
    const size_t size = jpeg.find("\xFF\xC0"s) + 5;
    auto sized = [](std::string file, size_t at, const std::string& bytes) {
        return file.replace(at, bytes.size(), bytes);
    };
    const struct {
        std::string bytes, refusal;
    } cases[] = {
        {"", "the file is empty"},
        {"/* XPM */ static char*x[]={\"9 9 1 1\",\"a c #000\"};", "it isn't a PNG or JPEG file"},
        {"GIF89a", "it isn't a PNG or JPEG file"},
        {png.substr(0, 20), "the PNG was cut off"},
        {png.substr(0, png.size() - 20), "the PNG was cut off"},
        // The game reads the size of a PNG at byte 16. Here it finds the chunk " bad" there, with a size of 1
        // by 1. The real header comes after this chunk, and says 9 by 9.
        {png.substr(0, 8) + "\0\0\0\x14 bad\0\0\0\1\0\0\0\1\10\6\0\0\0           "s + png.substr(8),
         "the PNG is damaged: "},
        {sized(png, 16, "\0\1\0\0"s),
         "a picture of 65536 by 9 pixels is too large: at most 25 million, such as 32767 by 4"},
        {sized(jpeg, size, "\x13\x89\x13\x88"s),
         "a picture of 5000 by 5001 pixels is too large: at most 25 million, such as 4999 by 5000"},
        {jpeg.substr(0, 40), "the picture has no size"},
        {sized(jpeg.substr(0, jpeg.size() - 2), size, "\x08\0\x10\0"s) + repeated("\xFF\xDA\0\2"s, 20) + end,
         "the JPEG has more than 20 scans"},
        // The part FF 02 has no length. The scans after it must be counted all the same.
        {sized(jpeg.substr(0, jpeg.size() - 2), size, "\x04\0\x04\0"s) + "\xFF\2"s +
             repeated("\xFF\xDA\0\2"s, 80) + end,
         "the JPEG has more than 80 scans"},
        {sized(jpeg, size - 4, "\xC9"s), "the JPEG has arithmetic coding: save it in the usual way"},
        {jpegWith(16, 16, TJPF_CMYK), "it has colours for printing (CMYK): save it in RGB"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(refusalOf(c.bytes).substr(0, c.refusal.size()), c.refusal) << c.bytes.substr(0, 12);
    for (const std::string& good : {png, jpeg}) EXPECT_EQ(refusalOf(good), "none");
}

// Changes each byte of a picture once, and cuts the file off at each byte. The result may be refused or
// shown, but reading it must not crash.
TEST(PictureFile, ReadingADamagedPictureNeverCrashes) {
    for (const std::string& whole : {pngWith(9, 9), jpegWith(16, 16)})
        for (size_t at = 0; at < whole.size(); ++at) {
            std::string damaged = whole;
            damaged[at] ^= '\xFF';
            refusalOf(damaged);
            refusalOf(whole.substr(0, at));
        }
}

TEST(PictureFile, APictureWithSixteenBitsAChannelKeepsItsColour) {
    const std::string grey = fromBase64(
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABEAAAAABq7kcWAAAAC0lEQVR4nGNoaAAAAYMBARg1IhUAAAAASUVORK5CYII=");
    uint32_t pixel = 0;
    PictureFile(grey).decode(&pixel, 1);
    EXPECT_EQ(pixel, 0xFF808080);
}
