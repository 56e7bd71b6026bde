#include "platform/bitmap.h"
#include "platform/files.h"

#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

namespace {

std::string packaged(const std::string& name) {
    std::ostringstream content;
    content << std::ifstream(Files::programFolder() + "Assets/" + name, std::ios::binary).rdbuf();
    return content.str();
}

} // namespace

// Only the size is read at once. A theme has many more pictures than a screen shows, so decoding all of them
// would take too long.
TEST(Bitmap, APictureFileIsDecodedWhenItsPixelsAreFirstUsed) {
    auto red = make<Bitmap>(300, 2, 0xFF800000);
    const std::string png = red->toPng(), jpeg = packaged("jpg/CasePage03.jpg");
    auto read = Bitmap::decode(png);
    EXPECT_EQ(read->width, 300);
    EXPECT_EQ(read->height, 2);
    EXPECT_EQ(read->pixel(299, 1), 0xFF800000);
    auto photograph = Bitmap::decode(jpeg);
    EXPECT_EQ(photograph->width, 1280);
    EXPECT_EQ(photograph->height, 800);
    EXPECT_NE(photograph->pixel(0, 0), 0u) << "the size in the header is the real one";

    for (const std::string& broken : {std::string("text"), png.substr(0, 60), jpeg.substr(0, 600)})
        EXPECT_THROW(Bitmap::decode(broken), std::exception) << broken.size();
    std::string damaged = png;
    damaged[62] ^= 1;
    EXPECT_EQ(Bitmap::decode(damaged)->pixel(0, 0), 0u) << "a damaged picture stays empty";
}

TEST(Bitmap, DecodingAheadGivesTheSamePixels) {
    const std::string png = make<Bitmap>(300, 200, 0x80FF4000)->toPng();
    std::string damaged = png;
    damaged[62] ^= 1;
    for (const auto& [file, colour] : {std::pair(png, 0x80FF4000u), {damaged, 0u}}) {
        Bitmap::decode(file)->startDecoding(); // this picture is deleted before its pixels are used
        auto read = Bitmap::decode(file);
        read->startDecoding();
        read->startDecoding();
        EXPECT_EQ(read->pixel(299, 199), colour);
    }
}
