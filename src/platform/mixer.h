// Mixes all sounds that play into one stream, in stereo and with 44,100 frames a second.
//
// To play a sound, add a Voice to `voices`. To get the next piece of the stream, call `mix`. A Mixer has no
// mutex of its own, so threads that share a Mixer need one.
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
    // A sound with 44,100 frames a second. A recording in mono has one sample for each frame, which both
    // speakers play, and so takes half the memory of one in stereo.
    struct Recording {
        bool isStereo = false;
        std::vector<int16_t> samples; // in stereo: left, right, left, right, and so on

        size_t size() const { return samples.size() / (isStereo ? 2 : 1); } // counted in frames
        Frame operator[](size_t frame) const {
            return isStereo ? Frame{samples[2 * frame], samples[2 * frame + 1]}
                            : Frame{samples[frame], samples[frame]};
        }
    };

    // A recording that is being played, once or several times.
    struct Voice {
        std::shared_ptr<const Recording> recording;
        int64_t at = 0;          // the next frame to play, counted through all repetitions
        int64_t end = 0;         // the number of frames in all repetitions
        float volume = 1;        // 0 to 2; 1 is the recording's own volume
        float currentVolume = 0; // follows `volume` in small steps, because a jump would click
        bool isStopped = false;  // the voice fades out, and is then removed from `voices`
    };

    // Writes the next `count` frames to `out`, and removes the voices that have ended or faded out.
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
