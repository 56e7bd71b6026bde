#include "platform/mixer.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float LOUDEST = 32767;
// How much the volume of a playing sound may change from one frame to the next: from 0 to 1 it takes 5
// milliseconds.
constexpr float VOLUME_STEP = 1 / (0.005f * Mixer::FRAMES_PER_SECOND);
// How fast the sounds get their loudness back after a peak that was too loud. The peak has lowered `gain`,
// the factor for the volume of all sounds. With each frame, `gain` is multiplied by GAIN_GROWTH, until
// `gain` is 1 again. `gain` doubles in a second: 0.693 is the natural logarithm of 2.
constexpr float GAIN_GROWTH = 1 + 0.693f / Mixer::FRAMES_PER_SECOND;

} // namespace

void Mixer::mix(Frame* out, size_t count) {
    sums.assign(count, {0, 0});
    for (const auto& voice : voices) add(*voice);
    std::erase_if(voices, [](const auto& voice) {
        return voice->at == voice->end || (voice->isStopped && voice->currentVolume == 0);
    });
    for (Sum sum : sums) *out++ = limited(sum);
}

void Mixer::add(Voice& voice) {
    const Recording& recording = *voice.recording;
    size_t next = voice.at % recording.size();
    float volume = voice.isStopped ? 0 : voice.volume;
    // Begin a sound at its full volume: fading in would dull the first tone.
    if (voice.at == 0) voice.currentVolume = volume;
    for (Sum& sum : sums) {
        if (voice.at == voice.end) return;
        voice.currentVolume += std::clamp(volume - voice.currentVolume, -VOLUME_STEP, VOLUME_STEP);
        const Frame frame = recording[next];
        sum.left += frame.left * voice.currentVolume;
        sum.right += frame.right * voice.currentVolume;
        ++voice.at;
        if (++next == recording.size()) next = 0;
    }
}

// Turns down the sum of all playing sounds when it is louder than a device can play. The first peak turns
// everything down, and the old loudness comes back slowly. Cutting off every peak would crackle.
Mixer::Frame Mixer::limited(Sum sum) {
    gain = std::min(gain * GAIN_GROWTH, 1.0f);
    float peak = std::max(std::abs(sum.left), std::abs(sum.right));
    if (peak * gain > LOUDEST) gain = LOUDEST / peak;
    return {int16_t(std::lrint(sum.left * gain)), int16_t(std::lrint(sum.right * gain))};
}
