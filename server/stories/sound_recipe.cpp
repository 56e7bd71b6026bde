#include "server/stories/sound_recipe.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <numbers>
#include <random>
#include <ranges>
#include <sndfile.h>
#include <sstream>
#include <stdexcept>
#include <utility>
#include <vector>

namespace server {

namespace {

constexpr int RATE = 44100;
constexpr double TURN = 2 * std::numbers::pi;
// In milliseconds: the latest time at which a tone may end, and how long all tones may last together.
constexpr double LONGEST = 600'000, LONGEST_TOGETHER = 1'200'000;

struct Tone {
    std::string wave;
    double from, to; // the frequencies at its start and at its end
    double start, rise, fade, loudness;
    int line;
    std::string rest;
};

double frequencyOf(const std::string& note) {
    // The index of a letter is its distance from C in half-tones.
    static const std::string steps = "C D EF G A B";
    size_t step = note.empty() || note[0] == ' ' ? std::string::npos : steps.find(note[0]);
    bool isSharp = note.size() == 3 && note[1] == '#';
    if (step == std::string::npos || note.size() != 2u + isSharp || !std::isdigit(note.back()))
        throw std::runtime_error("unknown note: " + note);
    int halfTonesAboveA4 = int(step) + isSharp - 9 + 12 * (note.back() - '4');
    return 440 * std::exp2(halfTonesAboveA4 / 12.0);
}

Tone toneIn(const std::string& line) {
    std::istringstream words(line);
    Tone tone;
    std::string pitch;
    if (!(words >> tone.wave >> pitch >> tone.start >> tone.rise >> tone.fade >> tone.loudness))
        throw std::runtime_error("not a tone: " + line);
    if (std::min({tone.start, tone.rise, tone.fade}) < 0 || tone.start + tone.rise + tone.fade > LONGEST)
        throw std::runtime_error("a time below 0, or an end after 10 minutes (600000): " + line);
    if (tone.wave != "sine" && tone.wave != "bell" && tone.wave != "noise")
        throw std::runtime_error("unknown wave: " + tone.wave);
    const size_t glide = pitch.find('>');
    tone.from = frequencyOf(pitch.substr(0, glide));
    tone.to = glide == std::string::npos ? tone.from : frequencyOf(pitch.substr(glide + 1));
    std::getline(words >> std::ws, tone.rest);
    return tone;
}

std::vector<Tone> readRecipe(const std::string& recipe) {
    std::istringstream in(recipe);
    std::vector<Tone> tones;
    double together = 0;
    int number = 0;
    for (std::string line; std::getline(in, line);) {
        ++number;
        if (const size_t first = line.find_first_not_of(" \t\r"); first == line.npos || line[first] == '#')
            continue;
        try {
            tones.push_back(toneIn(line));
        } catch (const std::runtime_error& mistake) {
            throw std::runtime_error("line " + std::to_string(number) + ": " + mistake.what());
        }
        tones.back().line = number;
        if ((together += tones.back().rise + tones.back().fade) > LONGEST_TOGETHER)
            throw std::runtime_error("the tones last more than 20 minutes in total");
    }
    if (tones.empty()) throw std::runtime_error("there are no tones");
    return tones;
}

// Returns the sine of an angle, which is counted in turns and isn't negative. Reads a table, because std::sin
// takes several times as long. The error is about a millionth, which can't be heard.
double sineOf(double turns) {
    constexpr size_t STEPS = 2048;
    static const auto sines = [] {
        std::array<float, STEPS + 1> values;
        for (size_t i = 0; i <= STEPS; ++i) values[i] = float(std::sin(TURN * double(i) / STEPS));
        return values;
    }();
    const double place = turns * STEPS;
    const auto step = size_t(place);
    const float before = sines[step % STEPS], after = sines[step % STEPS + 1];
    return before + (place - double(step)) * (after - before);
}

// A value that is multiplied by the same factor for each sample. This is much faster than computing a power
// for each sample.
struct Series {
    double value;
    const double factor;
    double next() { return std::exchange(value, value * factor); }
};

// Noise that sounds like breath, paper or cloth, because a filter removes the frequencies that are far from
// the pitch.
class Breath {
public:
    explicit Breath(unsigned seed) : random(seed) {}
    double next(double frequency) {
        double pace = 2 * std::sin(TURN / 2 * std::min(frequency, RATE / 6.0) / RATE);
        double noise = random() / double(std::minstd_rand::max()) * 2 - 1;
        low += pace * band;
        band += pace * (noise - low - band);
        return 0.6 * band / std::sqrt(pace); // equally loud at every pitch
    }

private:
    std::minstd_rand random;
    double low = 0, band = 0;
};

// Returns how many samples there are from the beginning of the sound to the end of the tone.
size_t endOf(const Tone& tone) {
    return size_t(tone.start * RATE / 1000) + size_t((tone.rise + tone.fade) * RATE / 1000);
}

void add(const Tone& tone, std::vector<float>& sound) {
    const size_t first = tone.start * RATE / 1000, end = endOf(tone);
    const double rise = tone.rise * RATE / 1000, fade = tone.fade * RATE / 1000, length = rise + fade;
    // Use different noise for tones that start at different times. If they had the same noise, the later tone
    // would sound like an echo of the earlier one.
    Breath breath(1 + unsigned(tone.start));
    const bool isSine = tone.wave == "sine", isBell = tone.wave == "bell";
    Series frequencies{tone.from, std::pow(tone.to / tone.from, 1 / length)};
    // The fading begins between two samples if `rise` isn't a whole number.
    Series fading{std::exp(-6 * (std::ceil(rise) - rise) / fade), std::exp(-6 / fade)};
    // The overtones of a bell fade away sooner than the tone.
    Series second{0.25, std::exp(-4 / length)}, third{0.1, std::exp(-9 / length)};
    double turns = 0;
    for (size_t i = 0; first + i < end; ++i) {
        const double frequency = frequencies.next();
        turns += frequency / RATE;
        const double age = double(i);
        const double strength = age < rise ? age / rise : fading.next() * (1 - (age - rise) / fade);
        // As with a struck metal bar, the overtones of a bell aren't multiples of the tone.
        const double wave = isSine   ? sineOf(turns)
                            : isBell ? 0.65 * sineOf(turns) + second.next() * sineOf(2.76 * turns) +
                                           third.next() * sineOf(5.4 * turns)
                                     : breath.next(frequency);
        sound[first + i] += float(tone.loudness * strength * wave);
    }
}

// A file in memory, into which the sound library writes.
struct MemoryFile {
    std::string bytes;
    sf_count_t at = 0;

    static MemoryFile& of(void* self) { return *static_cast<MemoryFile*>(self); }
    static sf_count_t length(void* self) { return sf_count_t(of(self).bytes.size()); }
    static sf_count_t tell(void* self) { return of(self).at; }
    static sf_count_t seek(sf_count_t to, int from, void* self) {
        return of(self).at = to + (from == SEEK_SET ? 0 : from == SEEK_CUR ? tell(self) : length(self));
    }
    static sf_count_t write(const void* from, sf_count_t count, void* self) {
        MemoryFile& file = of(self);
        file.bytes.resize(std::max(file.bytes.size(), size_t(file.at + count)));
        std::memcpy(&file.bytes[size_t(file.at)], from, size_t(count));
        file.at += count;
        return count;
    }
};

std::string encoded(const std::vector<float>& sound) {
    MemoryFile written;
    SF_VIRTUAL_IO target{MemoryFile::length, MemoryFile::seek, nullptr, MemoryFile::write, MemoryFile::tell};
    SF_INFO form{};
    form.samplerate = RATE;
    form.channels = 1;
    form.format = SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III;
    SNDFILE* encoder = sf_open_virtual(&target, SFM_WRITE, &form, &written);
    if (!encoder) throw std::runtime_error(sf_strerror(nullptr));
    double compression = 0.3; // from 0 for the best sound to 1 for the smallest file
    sf_command(encoder, SFC_SET_COMPRESSION_LEVEL, &compression, sizeof compression);
    const bool isWhole =
        sf_write_float(encoder, sound.data(), sf_count_t(sound.size())) == sf_count_t(sound.size());
    if (sf_close(encoder) != 0 || !isWhole) throw std::runtime_error("the encoder failed");
    return written.bytes;
}

} // namespace

std::string soundOf(const std::string& recipe) {
    const std::vector<Tone> tones = readRecipe(recipe);
    // Take the memory for the whole sound at once, because enlarging it again and again takes long.
    std::vector<float> sound(std::ranges::max(tones | std::views::transform(endOf)));
    for (const Tone& tone : tones) add(tone, sound);
    if (std::any_of(sound.begin(), sound.end(), [](float level) { return std::abs(level) > 1; }))
        throw std::runtime_error("too loud: together, the tones go above 1");
    return encoded(sound);
}

bool isLong(const std::string& recipe) {
    return std::ranges::any_of(readRecipe(recipe),
                               [](const Tone& tone) { return tone.start + tone.rise + tone.fade > 60'000; });
}

std::multimap<int, std::string> overlookedIn(const std::string& recipe) {
    std::multimap<int, std::string> remarks;
    for (const Tone& tone : readRecipe(recipe))
        if (!tone.rest.empty() && tone.rest[0] != '#')
            remarks.emplace(tone.line,
                            "the \"" + tone.rest +
                                "\" after the loudness has no effect. Write decimals with a point: 0.2");
    return remarks;
}

} // namespace server
