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
#include <sys/mman.h>

namespace {

// Lets libsndfile read a sound in memory as if it were a file.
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

// Returns an MP3 without the data before its sound, such as a title and a cover. Other files stay as they
// are.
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

// Whether a file begins like a WAV, an Ogg or an MP3. libsndfile reads many other formats too, but nobody has
// tested what harmful files in those formats can do.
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

constexpr size_t STACK_BYTES = 256 << 10;

// Returns the lowest address of a small stack, with 256 MB of forbidden memory below it. A harmful file can
// make libsndfile write far beyond the stack. The system then ends the process, before another thread's
// memory is changed.
//
// The forbidden memory is reserved here, and not by `pthread_attr_setguardsize`, because newer C libraries
// reserve a guard as usable memory. It would then count against the memory limit of the helper process.
void* guardedStack() {
    constexpr size_t GUARD_BYTES = 256 << 20;
    static void* const stack = [] {
        void* guard = mmap(nullptr, GUARD_BYTES + STACK_BYTES, PROT_NONE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
        void* above = static_cast<char*>(guard) + GUARD_BYTES;
        if (guard == MAP_FAILED || mprotect(above, STACK_BYTES, PROT_READ | PROT_WRITE) != 0)
            throw std::runtime_error("there isn't enough memory");
        return above;
    }();
    return stack;
}

// Opens a sound on a thread with a guarded stack. Returns what is wrong with the sound, or an empty text.
std::string openWithLittleStack(const std::string& bytes) {
    Opening opening{bytes, ""};
    pthread_attr_t attributes;
    pthread_attr_init(&attributes);
    pthread_attr_setstack(&attributes, guardedStack(), STACK_BYTES);
    pthread_t thread;
    if (pthread_create(&thread, &attributes, open, &opening) != 0)
        throw std::runtime_error("there isn't enough memory");
    pthread_join(thread, nullptr);
    return opening.mistake;
}

// Lock this mutex to use `opener`.
std::mutex mutex;
// The helper process that opens sounds. Empty until a helper is started, and after a harmful sound has
// crashed the helper or taken too much time. Never deleted, because a thread may still use this variable when
// the program ends.
auto& opener = *new std::optional<Helper>;

// Has a helper process open the sound, and raises an error if that fails. Even a small file can take all
// memory as soon as it is opened, or crash the process that opens it.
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
    // Do nothing if the mutex is locked: another thread then already uses the helper or starts it.
    const std::unique_lock lock(mutex, std::try_to_lock);
    if (lock && !opener) opener.emplace(OPENING);
} catch (const std::runtime_error&) {
    // Ignore the error: when the next sound is opened, the program tries again to start the helper process,
    // and reports the error if it fails again.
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
    // Reserve no more than is allowed, because the header may lie about the length.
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
