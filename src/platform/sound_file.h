// Checks and decodes sound files, which may be made to do harm. A file must really contain a WAV, an MP3 or
// an Ogg, and keep the limits of platform/limits.h. Otherwise a std::runtime_error says what is wrong. Works
// on any thread.
//
// `SoundFile(bytes).samples` is the decoded sound.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

struct Work;

struct SoundFile {
    // The work of a helper process (platform/helper.h) that opens each sound first. The program itself
    // decodes a sound only after the helper has opened it without harm.
    static const Work OPENING;
    // Starts the helper process that opens sounds, so that the first sound doesn't have to wait for it.
    static void getReady();

    // Raises an error if the file is no WAV, MP3 or Ogg. The first bytes of the file are enough.
    static void refuseOtherFormats(std::string_view bytes);

    explicit SoundFile(std::string_view bytes);

    int rate = 0, channels = 0;
    std::vector<int16_t> samples; // the first sample of each channel, then the second of each, and so on
};
