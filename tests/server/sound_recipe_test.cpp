/*
 * Has the server render tones from one-line recipes, reads the result back as a sound file and
 * compares it sample by sample with a formula evaluated from scratch. The phase, the sine or bell
 * wave and the rise and fade are computed separately and then multiplied, and only the largest
 * deviation is judged.
 */
#include "server/stories/sound_recipe.h"

#include "platform/sound_file.h"

#include <cmath>
#include <gtest/gtest.h>
#include <numbers>

// The server computes each sample from the one before, which is fast. Compare the result with exact formulas.
TEST(SoundRecipe, EachWaveSoundsAsItsFormulaSays) {
    constexpr double RATE = 44100, START = 0.1, RISE = 0.05, FADE = 0.95, LENGTH = RISE + FADE, LOUD = 16384;
    const struct {
        std::string tone;
        double from, to;
    } cases[] = {
        {"sine A4", 440, 440}, {"sine A4>A5", 440, 880}, {"bell A5", 880, 880}, {"bell A5>A4", 880, 440}};
    for (const auto& c : cases) {
        // The recipe's 100, 50 and 950 are START, RISE and FADE in milliseconds, and 0.5
        // corresponds to LOUD, half of 32768. A change here needs the same change in the
        // constants.
        const SoundFile sound(server::soundOf(c.tone + " 100 50 950 0.5"));
        ASSERT_EQ(sound.samples.size(), size_t(RATE * (START + LENGTH)));
        const double octaves = std::log2(c.to / c.from);
        double furthest = 0;
        for (size_t i = 0; i < sound.samples.size(); ++i) {
            const double time = double(i) / RATE - START, age = time / LENGTH, faded = (time - RISE) / FADE;
            // The first sample of a tone is already one step into the wave.
            const double sung = time + 1 / RATE;
            // In a glide the pitch grows exponentially, so the turns are its integral over time.
            // A4>A5 makes 440 * (2 - 1) / ln 2, about 635 turns in its one second. Without a
            // glide, octaves is 0 and the integral would divide 0 by 0, hence the plain product.
            const double turns = c.from * (octaves == 0 ? sung
                                                        : (std::exp2(octaves * sung / LENGTH) - 1) * LENGTH /
                                                              (octaves * std::numbers::ln2));
            const auto sine = [&](double pitch) { return std::sin(2 * std::numbers::pi * pitch * turns); };
            const double wave = c.tone.starts_with("sine")
                                    ? sine(1)
                                    : 0.65 * sine(1) + 0.25 * std::exp(-4 * age) * sine(2.76) +
                                          0.1 * std::exp(-9 * age) * sine(5.4);
            const double strength = time < 0      ? 0
                                    : time < RISE ? time / RISE
                                                  : std::exp(-6 * faded) * (1 - faded);
            furthest = std::max(furthest, std::abs(sound.samples[i] - LOUD * strength * wave));
        }
        // At A4 one sample advances the phase by 2π * 440 / 44100, about 0.063, so a limit of 0.02
        // still notices a wave that is one sample early or late.
        EXPECT_LT(furthest, 0.02 * LOUD) << c.tone << ": a shift by one sample would be 0.06";
    }
}
