// The gate for sounds, like platform/picture_file.h for pictures: by its content a file is a WAV, an MP3 or
// an Ogg within the limits, or it is refused. What is refused raises a std::runtime_error that says why. For
// any thread.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

struct Work;

struct SoundFile {
    static const Work OPENING; // which a helper does for each sound
    // Starts that helper, for which the first sound would wait otherwise.
    static void getReady();

    // Looks only at the beginning.
    static void refuseOtherFormats(std::string_view bytes);

    // Decodes it whole.
    explicit SoundFile(std::string_view bytes);

    int rate = 0, channels = 0;
    std::vector<int16_t> samples; // those of all channels side by side
};
