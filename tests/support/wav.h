// Create sound files for tests.
#pragma once

#include <cstdint>
#include <string>

// Returns a number as so many bytes, as in a WAV file: the lowest byte comes first.
inline std::string number(uint32_t value, int bytes) {
    std::string text;
    for (; bytes > 0; --bytes, value >>= 8) text += char(value & 255);
    return text;
}

// Returns a WAV file with these samples. `bytes` is the size of one sample. `kind` is 1 if the samples are
// whole numbers, and 3 if they are floating-point numbers.
inline std::string wavOf(const std::string& samples, int bytes, int rate, int channels = 1, int kind = 1) {
    return "RIFF" + number(uint32_t(36 + samples.size()), 4) + "WAVEfmt " + number(16, 4) + number(kind, 2) +
           number(channels, 2) + number(rate, 4) + number(rate * channels * bytes, 4) +
           number(channels * bytes, 2) + number(bytes * 8, 2) + "data" + number(uint32_t(samples.size()), 4) +
           samples;
}

// Returns a WAV file of this length, with a buzz in 16-bit samples.
inline std::string wav(int milliseconds, int rate = 44100, int channels = 1) {
    std::string samples;
    for (int i = 0; i < rate * milliseconds / 1000 * channels; ++i) samples += number(i % 100 * 100, 2);
    return wavOf(samples, 2, rate, channels);
}
