#include "platform/sound.h"

#include "platform/loop.h"
#include "platform/sound_file.h"
#include "platform/thread.h"
#include "platform/timer.h"

#include <SDL.h>
#include <algorithm>
#include <chrono>
#include <cmath>
#include <condition_variable>
#include <cstring>
#include <deque>
#include <mutex>
#include <optional>
#include <span>

// The sound device and its two threads:
// - `worker` opens and closes the device, and decodes files. On the main thread, this would freeze the game.
// - A thread of SDL mixes the sounds for the device.
// Both report to the main thread by Loop::deliver. They never use a Ref or a Callback, because only the main
// thread may do that.
class SoundDevice {
public:
    SoundDevice();
    ~SoundDevice();

    std::mutex mutex; // lock it to use `file`, `mixer`, `isMute` or `isEnding`
    std::condition_variable changed;
    std::optional<std::string> file; // the bytes of the next file to decode
    Mixer mixer;
    bool isMute = false; // for tests: opens no real device
    bool isEnding = false;

private:
    void work();
    // `open`, `close` and `decodeNext` unlock the mutex while they work, and lock it again before they
    // return.
    void open(std::unique_lock<std::mutex>& lock);
    void close(std::unique_lock<std::mutex>& lock);
    void decodeNext(std::unique_lock<std::mutex>& lock);
    bool openReal();
    static void fill(void* device, Uint8* out, int size);

    // While this is false, `worker` calls `open` as soon as there is a sound to decode or to mix. `open`
    // sets it to true even if the machine has no sound device, so that `worker` doesn't try again and again.
    bool isOpen = false;
    SDL_AudioDeviceID id = 0; // the real device, or 0 if none is open
    std::thread worker;
};

namespace {

// How many frames the device gets at once. With fewer, the music would have short gaps on a busy computer.
// With more, players would hear a click too late.
constexpr int FRAMES_AT_ONCE = 2048;
constexpr auto STAYS_OPEN = std::chrono::seconds(2);

SoundDevice& device() {
    static SoundDevice device;
    return device;
}

std::vector<Ref<SoundChannel>>& channels() {
    static std::vector<Ref<SoundChannel>> channels;
    return channels;
}

// A file to decode, and the call to make afterwards. The files are decoded one after the other, in the order
// in which they were requested. The first one in `awaitingSounds` is being decoded now.
struct Awaiting {
    std::string file;
    Callback decoded;
};
std::deque<Awaiting>& awaitingSounds() {
    static std::deque<Awaiting> sounds;
    return sounds;
}

// Hands the next file to the thread that decodes. Files for which nobody waits any more are dropped.
void decodeFirst() {
    auto& awaiting = awaitingSounds();
    for (; !awaiting.empty() && awaiting.front().decoded.isExpired(); awaiting.pop_front()) Loop::workEnded();
    if (awaiting.empty()) return;
    {
        std::lock_guard lock(device().mutex);
        device().file = std::move(awaiting.front().file);
        device().isMute = Clock::isStopped();
    }
    device().changed.notify_all();
}

bool isDeviceThere = false;

double milliseconds(double frames) { return frames * 1000 / Mixer::FRAMES_PER_SECOND; }
int64_t frames(double milliseconds) { return std::llround(milliseconds * Mixer::FRAMES_PER_SECOND / 1000); }

// Converts samples to 44,100 frames a second, in stereo unless the file is in mono. For this, SDL needs up to
// fifty times as much memory as the samples take.
std::vector<int16_t> converted(std::span<const int16_t> samples, const SoundFile& file) {
    SDL_AudioCVT converter;
    if (SDL_BuildAudioCVT(&converter, AUDIO_S16SYS, Uint8(file.channels), file.rate, AUDIO_S16SYS,
                          Uint8(std::min(file.channels, 2)), Mixer::FRAMES_PER_SECOND) < 0)
        throw Error(SDL_GetError());
    std::vector<int16_t> result(samples.size() * size_t(converter.len_mult));
    std::ranges::copy(samples, result.begin());
    converter.buf = reinterpret_cast<Uint8*>(result.data());
    converter.len = int(samples.size_bytes());
    if (SDL_ConvertAudio(&converter) < 0) throw Error(SDL_GetError());
    result.resize(size_t(converter.len_cvt) / sizeof(int16_t));
    return result;
}

// Converts a whole sound. Does this in pieces, because SDL needs up to fifty times as much memory as a piece
// takes.
//
// Each piece is converted together with one second of the sound before it, unless it is the first piece, and
// with up to one second after it. This extra sound is then cut off. Without it, the result would be wrong
// where two pieces meet, because SDL treats the time around a piece as silence.
//
// The sound that is added before a piece must last a whole number of seconds. Only then is it always a whole
// number of samples, both before and after the conversion, so that exactly this part can be cut off.
std::vector<int16_t> convertedInPieces(const SoundFile& file) {
    constexpr size_t SECONDS = 10;
    const std::span samples(file.samples);
    const size_t second = size_t(file.rate) * size_t(file.channels);
    const size_t newSecond = size_t(Mixer::FRAMES_PER_SECOND) * (file.channels > 1 ? 2 : 1);
    std::vector<int16_t> result;
    result.reserve((samples.size() / second + 1) * newSecond);
    for (size_t at = 0; at < samples.size(); at += SECONDS * second) {
        const size_t before = at ? 1 : 0, from = at - before * second;
        const size_t length = std::min((before + SECONDS + 1) * second, samples.size() - from);
        const auto piece = converted(samples.subspan(from, length), file);
        const auto place = [&](size_t sample) {
            return piece.begin() + long(std::min(sample, piece.size()));
        };
        result.insert(result.end(), place(before * newSecond), place((before + SECONDS) * newSecond));
    }
    return result;
}

} // namespace

SoundDevice::SoundDevice() {
    // Keep SDL from handling Ctrl+C. SDL would only turn it into an event. A program without a window never
    // reads events, so Ctrl+C wouldn't end it.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    // Make SDL examine the processor now. Otherwise SDL would do it later, when it first needs the result.
    // That could happen on two threads at once, which isn't safe.
    SDL_HasSSE2();
    worker = beginThread([this] { work(); });
}

SoundDevice::~SoundDevice() {
    {
        std::lock_guard lock(mutex);
        isEnding = true;
        mixer.voices.clear();
    }
    changed.notify_all();
    worker.join();
}

void SoundDevice::work() {
    std::unique_lock lock(mutex);
    auto isNeeded = [this] { return isEnding || file || !mixer.voices.empty(); };
    while (!isEnding) {
        if (!isOpen && isNeeded())
            open(lock);
        else if (file)
            decodeNext(lock);
        else if (!isOpen || isNeeded())
            changed.wait(lock);
        else if (!changed.wait_for(lock, STAYS_OPEN, isNeeded))
            close(lock);
    }
    if (isOpen) close(lock);
    SDL_TLSCleanup();
}

void SoundDevice::open(std::unique_lock<std::mutex>& lock) {
    const bool mute = isMute;
    lock.unlock();
    const bool isThere = !mute && openReal();
    lock.lock();
    isOpen = true;
    if (!isEnding) Loop::deliver([isThere] { SoundChannel::deviceOpened(isThere); });
}

bool SoundDevice::openReal() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    // Open no device if ALSA knows of none: it would print forty lines of complaints.
    const bool hasNoDevice =
        SDL_GetCurrentAudioDriver() == std::string_view("alsa") && SDL_GetNumAudioDevices(false) == 0;
    const SDL_AudioSpec wanted{.freq = Mixer::FRAMES_PER_SECOND,
                               .format = AUDIO_S16SYS,
                               .channels = 2,
                               .samples = FRAMES_AT_ONCE,
                               .callback = fill,
                               .userdata = this};
    if (!hasNoDevice) id = SDL_OpenAudioDevice(nullptr, false, &wanted, nullptr, 0);
    if (id)
        SDL_PauseAudioDevice(id, false);
    else
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return id != 0;
}

void SoundDevice::close(std::unique_lock<std::mutex>& lock) {
    lock.unlock();
    if (id) {
        SDL_CloseAudioDevice(id);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    id = 0;
    lock.lock();
    isOpen = false;
}

void SoundDevice::decodeNext(std::unique_lock<std::mutex>& lock) {
    const std::string bytes = *std::exchange(file, {});
    lock.unlock();
    std::shared_ptr<const Mixer::Recording> recording;
    try {
        recording = std::make_shared<Mixer::Recording>(Sound::recordingOf(bytes));
    } catch (const std::exception& error) {
        logLine(std::string("A sound can't be played: ") + error.what());
    }
    lock.lock();
    if (!isEnding) Loop::deliver([recording] { Sound::decodingEnded(recording); });
}

// Mixes the next piece of sound for the device. SDL calls this on its own thread.
void SoundDevice::fill(void* self, Uint8* out, int size) {
    auto& device = *static_cast<SoundDevice*>(self);
    std::lock_guard lock(device.mutex);
    size_t playing = device.mixer.voices.size();
    device.mixer.mix(reinterpret_cast<Mixer::Frame*>(out), size / sizeof(Mixer::Frame));
    if (!Sound::isHeard) std::memset(out, 0, size_t(size));
    if (device.mixer.voices.size() == playing) return;
    device.changed.notify_all();
    Loop::deliver(SoundChannel::endFinished);
}

void Sound::decode(std::string file, const Callback& decoded) {
    Loop::workStarted();
    awaitingSounds().push_back({std::move(file), decoded});
    if (awaitingSounds().size() == 1) decodeFirst();
}

void Sound::decodingEnded(const std::shared_ptr<const Mixer::Recording>& recording) {
    Loop::workEnded();
    const Callback decoded = awaitingSounds().front().decoded;
    awaitingSounds().pop_front();
    decodeFirst();
    Ref<Sound> sound;
    if (recording) {
        sound = make<Sound>();
        sound->recording = recording;
    }
    runGuarded(decoded, sound.get());
}

Mixer::Recording Sound::recordingOf(const std::string& bytes) {
    SoundFile file(bytes);
    const bool fitsMixer = file.rate == Mixer::FRAMES_PER_SECOND && file.channels <= 2;
    Mixer::Recording recording{.isStereo = file.channels > 1,
                               .samples = fitsMixer ? std::move(file.samples) : convertedInPieces(file)};
    if (recording.size() == 0) throw Error("the sound is empty");
    return recording;
}

double Sound::length() const { return milliseconds(recording->size()); }

Ref<SoundChannel> Sound::play(double from, int times, double volume, const Callback& ended) {
    auto channel = make<SoundChannel>();
    channel->sound = this;
    channel->total = milliseconds(double(recording->size()) * std::max(times, 1));
    channel->playedBefore = from > 0 ? std::min(from, length()) : 0;
    channel->ended = ended;
    channel->setVolume(volume);
    channels().push_back(channel);
    if (isDeviceThere)
        channel->followDevice();
    else
        channel->followClock();
    return channel;
}

const std::vector<Ref<SoundChannel>>& SoundChannel::playing() { return channels(); }

void SoundChannel::followDevice() {
    voice = std::make_shared<Mixer::Voice>();
    voice->recording = sound->recording;
    voice->at = frames(playedBefore);
    voice->end = frames(total);
    voice->volume = float(loudness);
    {
        std::lock_guard lock(device().mutex);
        device().mixer.voices.push_back(voice);
    }
    device().changed.notify_all();
}

void SoundChannel::followClock() {
    stopFollowing();
    timerStart = Clock::now();
    timer = after(total - playedBefore, {this, &SoundChannel::end});
}

void SoundChannel::stopFollowing() {
    playedBefore = played();
    if (voice) {
        std::lock_guard lock(device().mutex);
        voice->isStopped = true;
    }
    if (timer) timer->stop();
    voice = nullptr;
    timer = nullptr;
}

double SoundChannel::played() const {
    if (voice) {
        std::lock_guard lock(device().mutex);
        return milliseconds(double(voice->at));
    }
    return timer ? std::min(playedBefore + Clock::now() - timerStart, total) : playedBefore;
}

double SoundChannel::position() const {
    double now = played();
    return now < total ? std::fmod(now, sound->length()) : sound->length();
}

void SoundChannel::setVolume(double volume) {
    loudness = volume > 0 ? std::min(volume, 2.0) : 0;
    if (!voice) return;
    std::lock_guard lock(device().mutex);
    voice->volume = float(loudness);
}

void SoundChannel::stop() {
    stopFollowing();
    ended = nullptr;
    std::erase(channels(), Ref<SoundChannel>(this));
}

void SoundChannel::end() {
    Ref<SoundChannel> alive(this);
    Callback last = ended;
    stop();
    runGuarded(last, this);
}

void SoundChannel::endFinished() {
    // Go through a copy of the list: `end` calls functions that may start and stop other channels.
    auto before = channels();
    for (const auto& channel : before)
        if (channel->voice && channel->played() == channel->total) channel->end();
}

void SoundChannel::deviceOpened(bool isThere) {
    isDeviceThere = isThere;
    if (isThere) return;
    for (const auto& channel : channels())
        if (channel->voice) channel->followClock();
    {
        std::lock_guard lock(device().mutex);
        device().mixer.voices.clear();
    }
    device().changed.notify_all();
}
