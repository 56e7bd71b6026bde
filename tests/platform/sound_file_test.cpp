// Tests which sound files are accepted. Strangers make them, so they may be damaged or harmful.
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

// Writes numbers of any length in bits, one directly after the other, as in Vorbis files.
struct Bits {
    Bits& add(uint64_t value, int length) {
        for (; length > 0; --length, value >>= 1, ++size) {
            if (size % 8 == 0) bytes += '\0';
            bytes.back() |= char((value & 1) << size % 8);
        }
        return *this;
    }
    std::string bytes;
    int size = 0;
};

std::string oggPage(int kind, int place, std::initializer_list<std::string> packets) {
    std::string lengths, content;
    for (const std::string& packet : packets) {
        lengths += std::string(packet.size() / 255, '\xFF') + char(packet.size() % 255);
        content += packet;
    }
    std::string page = "OggS\0"s + char(kind) + number(0, 12) + number(place, 4) + number(0, 4) +
                       char(lengths.size()) + lengths + content;
    uint32_t sum = 0;
    for (const unsigned char byte : page) {
        sum ^= uint32_t(byte) << 24;
        for (int bit = 0; bit < 8; ++bit) sum = sum << 1 ^ (sum >> 31) * 0x04C11DB7;
    }
    return page.replace(22, 4, number(sum, 4));
}

// Returns an Ogg file without any sound, but with `books` codebooks. Each codebook has 2 to the power of
// `length` entries, and each entry stands for `values` values.
std::string oggWith(int books, int length, int values) {
    Bits setup;
    setup.add(books - 1, 8);
    for (int i = 0; i < books; ++i) {
        setup.add(0x564342, 24).add(values, 16).add(1 << length, 24);
        // Give every entry of this codebook a code of `length` bits.
        setup.add(1, 1).add(length - 1, 5).add(1 << length, length + 1);
        setup.add(values > 1, 4).add(0, values > 1 ? 70 : 0);
    }
    setup.add(0, 28).add(1, 16).add(0, 220).add(1, 1); // the rest of the header, as short as possible
    return oggPage(2, 0, {"\1vorbis"s + number(0, 4) + '\1' + number(44100, 4) + number(0, 12) + "\xB8\1"}) +
           oggPage(0, 1, {"\3vorbis"s + number(0, 8) + '\1', "\5vorbis" + setup.bytes}) +
           oggPage(4, 2, {"\0"s});
}

} // namespace

TEST(SoundFile, OtherFilesAndSoundsOverALimitAreRefused) {
    const struct {
        std::string bytes, refusal;
    } cases[] = {
        {"", "the file is empty"},
        {"FORM", "it isn't a WAV, MP3 or Ogg file"},
        {"fLaC", "it isn't a WAV, MP3 or Ogg file"},
        {"ID3\4\0\0\0\0\0\3xyzFORM"s, "it isn't a WAV, MP3 or Ogg file"},
        {wavOf(std::string(600'000, 'x'), 1, 100),
         "a sound needs 8000 to 192000 Hz and at most 8 channels, not 100 Hz and 1"},
        {wav(10, 44100, 9), "a sound needs 8000 to 192000 Hz and at most 8 channels, not 44100 Hz and 9"},
        {wavOf(std::string(8000 * 60 * 15 + 1, 'x'), 1, 8000),
         "the sound is too long: at most 900 seconds at this sample rate"},
        {wav(0), "the sound is empty"},
    };
    for (const auto& c : cases) EXPECT_EQ(refusalOf(c.bytes), c.refusal) << c.bytes.substr(0, 12);
}

// The length in a header may be larger than the file.
TEST(SoundFile, AWrongOrCutOffHeaderDoesNoHarm) {
    std::string bytes = wav(100);
    for (const uint32_t size : {0x7FFFFFFFu, 0xFFFFFFFFu}) {
        bytes.replace(40, 4, number(size, 4));
        EXPECT_EQ(SoundFile(bytes).samples.size(), 4410u) << size;
    }
    for (size_t length = 0; length < 60; ++length) refusalOf(wav(100).substr(0, length));
}

TEST(SoundFile, SamplesThatAreTooLoudAreLimited) {
    std::string samples;
    for (const float level : {0.5f, -0.5f, 1.5f, -1.5f, 1e30f})
        samples += number(std::bit_cast<uint32_t>(level), 4);
    EXPECT_EQ(SoundFile(wavOf(samples, 4, 44100, 1, 3)).samples,
              (std::vector<int16_t>{16384, -16384, 32767, -32768, 32767}));
}

// The helper process that opens each sound first must refuse these files. If the game itself opened them, the
// first one would overflow the stack, and the second one would take 320 MB of memory.
TEST(SoundFile, ASoundThatIsHarmfulToOpenIsRefused) {
    for (const std::string& harmful : {oggWith(1, 20, 1), oggWith(20, 10, 4096)}) {
        EXPECT_EQ(refusalOf(harmful).substr(0, 17), "it takes too much");
        EXPECT_EQ(refusalOf(oggWith(1, 3, 1)), "the sound is empty") << "the next sound can be opened";
    }
}
