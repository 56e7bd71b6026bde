#include "server/stories/sound_recipe.h"

#include <algorithm>
#include <cmath>
#include <lame/lame.h>
#include <numbers>
#include <random>
#include <sstream>
#include <stdexcept>
#include <vector>

namespace server {

namespace {

constexpr int RATE = 44100;
constexpr double TURN = 2 * std::numbers::pi;
constexpr double LONGEST = 600'000; // milliseconds

struct Tone {
    std::string wave;
    double from, to; // frequencies
    double start, rise, fade, loudness;
};

double frequencyOf(const std::string& note) {
    static const std::string steps = "C D EF G A B"; // the place of a letter is its half-tones above C
    size_t step = note.empty() || note[0] == ' ' ? std::string::npos : steps.find(note[0]);
    bool isSharp = note.size() == 3 && note[1] == '#';
    if (step == std::string::npos || note.size() != 2u + isSharp || !std::isdigit(note.back()))
        throw std::runtime_error("no note: " + note);
    int halfTonesAboveA4 = int(step) + isSharp - 9 + 12 * (note.back() - '4');
    return 440 * std::exp2(halfTonesAboveA4 / 12.0);
}

std::vector<Tone> readRecipe(const std::string& recipe) {
    std::istringstream in(recipe);
    std::vector<Tone> tones;
    for (std::string line; std::getline(in, line);) {
        if (const size_t first = line.find_first_not_of(" \t\r"); first == line.npos || line[first] == '#')
            continue;
        std::istringstream words(line);
        Tone tone;
        std::string pitch;
        if (!(words >> tone.wave >> pitch >> tone.start >> tone.rise >> tone.fade >> tone.loudness))
            throw std::runtime_error("not a tone: " + line);
        if (std::min({tone.start, tone.rise, tone.fade}) < 0 || tone.start + tone.rise + tone.fade > LONGEST)
            throw std::runtime_error("a time that no sound has: " + line);
        size_t glide = pitch.find('>');
        tone.from = frequencyOf(pitch.substr(0, glide));
        tone.to = glide == std::string::npos ? tone.from : frequencyOf(pitch.substr(glide + 1));
        tones.push_back(tone);
    }
    if (tones.empty()) throw std::runtime_error("no tones");
    return tones;
}

// A struck piece of metal: its overtones are no multiples of the tone, and die away sooner.
double bell(double phase, double age) {
    return 0.65 * std::sin(phase) + 0.25 * std::exp(-4 * age) * std::sin(2.76 * phase) +
           0.1 * std::exp(-9 * age) * std::sin(5.4 * phase);
}

// Noise of which only what lies around the pitch is left: breath, paper, cloth.
class Breath {
public:
    explicit Breath(unsigned seed) : random(seed) {}
    double next(double frequency) {
        double pace = 2 * std::sin(TURN / 2 * std::min(frequency, RATE / 6.0) / RATE);
        double noise = random() / double(std::minstd_rand::max()) * 2 - 1;
        low += pace * band;
        band += pace * (noise - low - band);
        return 0.6 * band / std::sqrt(pace); // as loud at every pitch
    }

private:
    std::minstd_rand random;
    double low = 0, band = 0;
};

void add(const Tone& tone, std::vector<float>& sound) {
    size_t first = tone.start * RATE / 1000;
    double rise = tone.rise * RATE / 1000, fade = tone.fade * RATE / 1000;
    sound.resize(std::max(sound.size(), first + size_t(rise + fade)));
    Breath breath(1 + unsigned(tone.start)); // overlapping ones must differ, or they beat
    double phase = 0;
    for (double i = 0; i < std::floor(rise + fade); ++i) {
        double age = i / (rise + fade);
        double frequency = tone.from * std::pow(tone.to / tone.from, age);
        phase += TURN * frequency / RATE;
        double strength = i < rise ? i / rise : std::exp(-6 * (i - rise) / fade) * (1 - (i - rise) / fade);
        double wave = tone.wave == "sine"    ? std::sin(phase)
                      : tone.wave == "bell"  ? bell(phase, age)
                      : tone.wave == "noise" ? breath.next(frequency)
                                             : throw std::runtime_error("no wave: " + tone.wave);
        sound[first + size_t(i)] += tone.loudness * strength * wave;
    }
}

std::string encoded(const std::vector<float>& sound) {
    lame_t encoder = lame_init();
    lame_set_in_samplerate(encoder, RATE);
    lame_set_num_channels(encoder, 1);
    lame_set_mode(encoder, MONO);
    lame_set_VBR(encoder, vbr_default);
    lame_set_VBR_quality(encoder, 3);
    if (lame_init_params(encoder) < 0) throw std::runtime_error("the encoder refuses its settings");

    std::string bytes(sound.size() * 5 / 4 + 2 * 7200, 0); // the most that its manual names
    auto* out = reinterpret_cast<unsigned char*>(bytes.data());
    int size =
        lame_encode_buffer_ieee_float(encoder, sound.data(), sound.data(), sound.size(), out, bytes.size());
    if (size >= 0) size += lame_encode_flush(encoder, out + size, bytes.size() - size);
    if (size < 0) throw std::runtime_error("the encoder failed");
    // The first frame tells players how much silence the encoder has put around the sound.
    lame_get_lametag_frame(encoder, out, size);
    lame_close(encoder);
    bytes.resize(size);
    return bytes;
}

} // namespace

std::string soundOf(const std::string& recipe) {
    std::vector<float> sound;
    for (const Tone& tone : readRecipe(recipe)) add(tone, sound);
    if (std::any_of(sound.begin(), sound.end(), [](float level) { return std::abs(level) > 1; }))
        throw std::runtime_error("too loud: the tones together pass 1");
    return encoded(sound);
}

} // namespace server
