// Mixes all that plays into one stream of 44.1 kHz stereo. It knows neither device nor clock nor threads:
// whoever shares it between threads guards it.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

class Mixer {
public:
    static constexpr int FRAMES_PER_SECOND = 44100;
    struct Frame {
        int16_t left, right;
    };
    using Recording = std::vector<Frame>;

    // One playing sound.
    struct Voice {
        std::shared_ptr<const Recording> recording;
        int64_t at = 0;         // the next frame, counted through all repetitions
        int64_t end = 0;        // the frames of all repetitions
        float volume = 1;       // 0 to 2
        float heard = 0;        // follows the volume in small steps: a jump would click
        bool isStopped = false; // fades out, and leaves then
    };

    // Writes the next frames. Voices that have ended or faded out leave.
    void mix(Frame* out, size_t count);

    std::vector<std::shared_ptr<Voice>> voices;

private:
    struct Sum {
        float left, right;
    };
    void add(Voice& voice);
    Frame limited(Sum frame);

    std::vector<Sum> sums;
    float gain = 1;
};
