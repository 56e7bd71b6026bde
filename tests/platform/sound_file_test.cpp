// What strangers' sounds may be.
#include "platform/sound_file.h"
#include "tests/support/wav.h"

#include <bit>
#include <cmath>
#include <gtest/gtest.h>

using namespace std::literals;

namespace {

std::string refusalOf(const std::string& bytes) try {
    SoundFile file(bytes);
    return "none";
} catch (const std::runtime_error& refusal) {
    return refusal.what();
}

} // namespace

TEST(SoundFile, WhatIsNoSoundOrBreaksALimitIsRefused) {
    const struct {
        std::string bytes, told;
    } cases[] = {
        {"", "the file is empty"},
        {"FORM", "it is no WAV, no MP3 and no Ogg"},
        {"fLaC", "it is no WAV, no MP3 and no Ogg"},
        {"ID3\4\0\0\0\0\0\3xyzFORM"s, "it is no WAV, no MP3 and no Ogg"},
        {wavOf(std::string(600'000, 'x'), 1, 100), "no sound has 100 Hz and 1 channels"},
        {wav(10, 44100, 9), "no sound has 44100 Hz and 9 channels"},
        {wavOf(std::string(8000 * 60 * 15 + 1, 'x'), 1, 8000),
         "the sound is too long: 15 minutes are the most"},
        {wav(0), "nothing is in the sound"},
    };
    for (const auto& c : cases) EXPECT_EQ(refusalOf(c.bytes), c.told) << c.bytes.substr(0, 12);
}

// A header may promise more than there is, or nothing.
TEST(SoundFile, HeadersAreNotBelieved) {
    std::string bytes = wav(100);
    for (const uint32_t size : {0x7FFFFFFFu, 0xFFFFFFFFu}) {
        bytes.replace(40, 4, number(size, 4));
        EXPECT_EQ(SoundFile(bytes).samples.size(), 4410u) << size;
    }
    for (size_t length = 0; length < 60; ++length) refusalOf(wav(100).substr(0, length));
}

TEST(SoundFile, WhatIsTooLoudIsCutOff) {
    std::string samples;
    for (const float level : {0.5f, -0.5f, 1.5f, -1.5f, 1e30f})
        samples += number(std::bit_cast<uint32_t>(level), 4);
    EXPECT_EQ(SoundFile(wavOf(samples, 4, 44100, 1, 3)).samples,
              (std::vector<int16_t>{16384, -16384, 32767, -32768, 32767}));
}
