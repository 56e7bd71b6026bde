#include "platform/sound_file.h"

#include "platform/helper.h"
#include "platform/limits.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <mutex>
#include <pthread.h>
#include <sndfile.h>
#include <stdexcept>
#include <string>

namespace {

// The bytes in memory, which the library reads like a file.
class Reader {
public:
    explicit Reader(std::string_view bytes) : bytes(bytes) {
        SF_VIRTUAL_IO source{length, seek, read, nullptr, tell};
        file.reset(sf_open_virtual(&source, SFM_READ, &info, this));
        if (!file) throw std::runtime_error("the sound is damaged, or packed in an unusual way");
    }
    Reader(const Reader&) = delete;

    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> file{nullptr, sf_close};

private:
    static Reader& of(void* self) { return *static_cast<Reader*>(self); }
    static sf_count_t length(void* self) { return sf_count_t(of(self).bytes.size()); }
    static sf_count_t tell(void* self) { return of(self).at; }
    static sf_count_t seek(sf_count_t to, int from, void* self) {
        const sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? tell(self) : length(self);
        return of(self).at = std::clamp(start + to, sf_count_t(0), length(self));
    }
    static sf_count_t read(void* to, sf_count_t count, void* self) {
        count = std::min(count, length(self) - tell(self));
        std::memcpy(to, of(self).bytes.data() + tell(self), size_t(count));
        of(self).at += count;
        return count;
    }

    std::string_view bytes;
    sf_count_t at = 0;
};

// Title and cover of an MP3 stand before its sound.
std::string_view withoutTags(std::string_view bytes) {
    constexpr size_t HEADER = 10;
    while (bytes.starts_with("ID3") && bytes.size() > HEADER) {
        size_t length = 0;
        for (char digit : bytes.substr(6, 4)) length = length << 7 | (digit & 127);
        bytes.remove_prefix(std::min(HEADER + length, bytes.size()));
        bytes.remove_prefix(std::min(bytes.find_first_not_of('\0'), bytes.size()));
    }
    return bytes;
}

// The library knows thirty formats, and nobody has tried what strangers can do with the others.
bool isKnown(std::string_view bytes) {
    return (bytes.starts_with("RIFF") && bytes.find("WAVE") == 8) || bytes.starts_with("OggS") ||
           bytes.starts_with("ID3") || (bytes.size() > 1 && bytes[0] == '\xFF' && (bytes[1] & 0xE0) == 0xE0);
}

struct Opening {
    std::string_view bytes;
    std::string mistake;
};

void* open(void* self) {
    auto& opening = *static_cast<Opening*>(self);
    try {
        Reader reader(opening.bytes);
    } catch (const std::exception& refusal) {
        opening.mistake = refusal.what();
    }
    return nullptr;
}

// The library's decoders put tables on the stack that are as large as a file wants them, and then write
// beyond its end, where another thread has its own. Here nothing lies there.
std::string openWithLittleStack(const std::string& bytes) {
    Opening opening{bytes, ""};
    pthread_attr_t manner;
    pthread_attr_init(&manner);
    pthread_attr_setstacksize(&manner, 256 << 10);
    pthread_attr_setguardsize(&manner, 256 << 20);
    pthread_t thread;
    if (pthread_create(&thread, &manner, open, &opening) != 0)
        throw std::runtime_error("there isn't enough memory");
    pthread_join(thread, nullptr);
    return opening.mistake;
}

std::mutex mutex;                          // for the helper
auto& opener = *new std::optional<Helper>; // never deleted: a sound may be under way at the end

// A small file can take all memory, or end the program, as soon as it is opened: a helper does that first.
void refuseHarmful(std::string_view bytes) {
    std::lock_guard lock(mutex);
    if (!opener || !opener->take(1, bytes)) opener.emplace(SoundFile::OPENING).take(1, bytes);
    const auto answer = opener->answer();
    if (!answer || answer == Helper::TOO_SLOW) opener.reset();
    if (answer != "")
        throw std::runtime_error(
            answer.value_or("it takes too much memory (at most 64 MB to open it), or can't be read at all"));
}

} // namespace

const Work SoundFile::OPENING{"--opens-sounds", 64, openWithLittleStack};

void SoundFile::getReady() try {
    const std::unique_lock lock(mutex, std::try_to_lock); // whoever has it sees to the helper
    if (lock && !opener) opener.emplace(OPENING);
} catch (const std::runtime_error&) {
    // The first sound tries again, and tells.
}

void SoundFile::refuseOtherFormats(std::string_view bytes) {
    if (!isKnown(bytes))
        throw std::runtime_error(bytes.empty() ? "the file is empty" : "it isn't a WAV, MP3 or Ogg file");
}

SoundFile::SoundFile(std::string_view bytes) {
    bytes = withoutTags(bytes);
    refuseOtherFormats(bytes);
    refuseHarmful(bytes);
    Reader reader(bytes);
    rate = reader.info.samplerate;
    channels = reader.info.channels;
    if (rate < Limits::LOWEST_RATE || rate > Limits::HIGHEST_RATE || channels < 1 ||
        channels > Limits::SOUND_CHANNELS)
        throw std::runtime_error("a sound needs 8000 to 192000 Hz and at most 8 channels, not " +
                                 std::to_string(rate) + " Hz and " + std::to_string(channels));

    const size_t second = size_t(rate) * size_t(channels);
    const size_t most = std::min(Limits::SOUND_MINUTES * 60 * second, Limits::SOUND_SAMPLES);
    // The header may lie about the length.
    samples.reserve(size_t(std::clamp<sf_count_t>(reader.info.frames, 0, most / channels)) * channels);
    std::vector<float> piece(4096 * size_t(channels));
    while (const sf_count_t count = sf_read_float(reader.file.get(), piece.data(), piece.size())) {
        if (samples.size() + count > most)
            throw std::runtime_error("the sound is too long: at most " + std::to_string(most / second) +
                                     " seconds at this sample rate");
        std::transform(piece.begin(), piece.begin() + count, std::back_inserter(samples), [](float level) {
            return int16_t(std::lrint(std::max(-32768.f, std::min(32767.f, level * 32768))));
        });
    }
    if (samples.empty()) throw std::runtime_error("the sound is empty");
}
