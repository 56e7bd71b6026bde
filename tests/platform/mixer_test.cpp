/*
 * Plays recordings made of known samples through a Mixer, without a sound device, and examines the
 * frames that come out. A test wraps a recording with voiceOf, puts it into mixer.voices and pulls
 * frames with mixed. Test and mixer share each voice, so its volume can change between two calls.
 * Playing goes on where the last call ended, so the order of the calls matters.
 */
#include "platform/mixer.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

constexpr int SECOND = Mixer::FRAMES_PER_SECOND;

std::shared_ptr<Mixer::Recording> tone(int hertz, int frames, double loudness = 32767) {
    auto recording = std::make_shared<Mixer::Recording>();
    for (int i = 0; i < frames; ++i)
        recording->samples.push_back(int16_t(std::lrint(loudness * std::sin(2 * M_PI * hertz * i / SECOND))));
    return recording;
}

// The end is counted in frames over all repeats: 700 frames played 3 times end at 2100.
std::shared_ptr<Mixer::Voice> voiceOf(const std::shared_ptr<Mixer::Recording>& recording, int times = 1) {
    auto voice = std::make_shared<Mixer::Voice>();
    voice->recording = recording;
    voice->end = int64_t(recording->size()) * times;
    return voice;
}

// Mixes this many frames, in pieces like those that a sound device asks for.
std::vector<Mixer::Frame> mixed(Mixer& mixer, size_t frames) {
    std::vector<Mixer::Frame> out(frames);
    for (size_t at = 0; at < frames; at += 1000) mixer.mix(&out[at], std::min<size_t>(1000, frames - at));
    return out;
}

int largestStep(const std::vector<Mixer::Frame>& sound) {
    int largest = 0;
    for (size_t i = 1; i < sound.size(); ++i)
        largest = std::max(largest, std::abs(sound[i].left - sound[i - 1].left));
    return largest;
}

} // namespace

TEST(Mixer, ARecordingRepeatsWithoutAGapAndIsThenRemoved) {
    for (const bool isStereo : {false, true}) {
        Mixer mixer;
        auto recording = std::make_shared<Mixer::Recording>(Mixer::Recording{.isStereo = isStereo});
        // The left side is never 0 in the recording, so even one silent frame between two repeats
        // would be noticed.
        for (int i = 0; i < 700; ++i) {
            recording->samples.push_back(int16_t(i + 1));
            if (isStereo) recording->samples.push_back(int16_t(-i));
        }
        mixer.voices = {voiceOf(recording, 3)};
        // These frames stop 100 before the voice ends, so it must still be there. The next 1000
        // hold its last 100 frames and 900 silent ones.
        auto out = mixed(mixer, 2000);
        EXPECT_EQ(mixer.voices.size(), 1u);
        auto rest = mixed(mixer, 1000);
        out.insert(out.end(), rest.begin(), rest.end());
        for (int i = 0; i < 3000; ++i) {
            const int left = i % 700 + 1, right = isStereo ? -(i % 700) : left;
            ASSERT_EQ(out[i].left, i < 2100 ? left : 0) << i;
            ASSERT_EQ(out[i].right, i < 2100 ? right : 0) << i;
        }
        EXPECT_TRUE(mixer.voices.empty());
    }
}

// Two tones of the greatest loudness, played at twice their volume, are almost four times as loud as the
// output can be. The result must still be their sum, only quieter. If its peaks were cut off, it would differ
// much more.
TEST(Mixer, ASoundThatIsTooLoudGetsQuieterInsteadOfDistorted) {
    Mixer mixer;
    auto low = tone(220, 2 * SECOND), high = tone(330, 2 * SECOND);
    mixer.voices = {voiceOf(low), voiceOf(high)};
    for (auto& voice : mixer.voices) voice->volume = 2;
    auto out = mixed(mixer, 2 * SECOND);
    // Only the second half is compared, after the mixer has had a second to lower its volume.
    // Dividing by the peak of the sum makes the voices' volume of 2 drop out.
    double scale = 0, worst = 0;
    for (int i = SECOND; i < 2 * SECOND; ++i)
        scale = std::max(scale, std::abs(double((*low)[i].left) + (*high)[i].left));
    for (int i = SECOND; i < 2 * SECOND; ++i)
        worst = std::max(worst, std::abs(out[i].left - ((*low)[i].left + (*high)[i].left) * 32767 / scale));
    EXPECT_LT(worst, 32767 * 0.02);
}

TEST(Mixer, ChangingTheVolumeOrStoppingMakesNoClickingNoise) {
    Mixer mixer;
    auto voice = voiceOf(tone(100, SECOND, 10000), 9);
    mixer.voices = {voice};
    // The steepest step of the tone is about 10000 * 2π * 100 / 44100 = 142. The other 50 leave
    // room for a gradual change of volume.
    int smooth = largestStep(mixed(mixer, SECOND)) + 10000 / 200;
    auto heard = [&](float volume, bool isStopped) {
        mixed(mixer, SECOND / 400); // a quarter of a wave, where a jump would be largest
        voice->volume = volume;
        voice->isStopped = isStopped;
        return mixed(mixer, SECOND / 10);
    };
    // Leaves out the first half, where the volume may still be changing.
    auto loudest = [](const std::vector<Mixer::Frame>& sound) {
        int loudest = 0;
        for (size_t i = sound.size() / 2; i < sound.size(); ++i)
            loudest = std::max<int>(loudest, sound[i].left);
        return loudest;
    };
    struct {
        float volume;
        bool isStopped;
        int loudest;
    } cases[] = {{0.2f, false, 2000}, {1, false, 10000}, {0, false, 0}, {2, false, 20000}, {2, true, 0}};
    for (auto& c : cases) {
        // Volume 0 must not remove the voice, since the next case makes it loud again. Only the
        // last case stops it.
        EXPECT_EQ(mixer.voices.size(), 1u) << "a silent voice plays on";
        auto sound = heard(c.volume, c.isStopped);
        EXPECT_NEAR(loudest(sound), c.loudest, 20) << c.volume;
        EXPECT_LT(largestStep(sound), smooth * std::max(1.0f, c.volume)) << c.volume;
    }
    EXPECT_TRUE(mixer.voices.empty());
}
