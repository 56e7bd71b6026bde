// Checks and decodes sound files. Strangers make them, so a file must be a WAV, an MP3 or an Ogg by its
// content, and within the limits of platform/limits.h; otherwise a std::runtime_error says what is wrong.
// `SoundFile(bytes).samples` is the decoded sound. Works on any thread.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

struct Work;

struct SoundFile {
    // The work of the helper process (platform/helper.h) that opens each sound before it is decoded here.
    static const Work OPENING;
    // Starts the helper, so that the first sound doesn't have to wait for it.
    static void getReady();

    // Raises an error if the file is no WAV, MP3 or Ogg. The first bytes of the file are enough.
    static void refuseOtherFormats(std::string_view bytes);

    explicit SoundFile(std::string_view bytes);

    int rate = 0, channels = 0;
    std::vector<int16_t> samples; // the first sample of each channel, then the second of each, and so on
};
