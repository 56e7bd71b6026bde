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

// The sound device. Opening and closing it take up to half a second each, and so does decoding a file. One
// thread does all three, and the device's own thread mixes. Neither touches a Ref or a Callback: what they
// have to tell goes to the main thread.
class SoundDevice {
public:
    SoundDevice();
    ~SoundDevice();

    std::mutex mutex; // for all that follows
    std::condition_variable news;
    std::optional<std::string> file; // to be decoded
    Mixer mixer;
    bool isMute = false; // never opens a real device
    bool isEnding = false;

private:
    void work();
    // These let go of the gate while they last.
    void open(std::unique_lock<std::mutex>& lock);
    void close(std::unique_lock<std::mutex>& lock);
    void decodeNext(std::unique_lock<std::mutex>& lock);
    bool openReal();
    static void fill(void* device, Uint8* out, int size);

    bool isOpen = false;      // or there is none to be opened
    SDL_AudioDeviceID id = 0; // of the real one
    std::thread worker;
};

namespace {

constexpr int FRAMES_AT_ONCE = 1024;
constexpr auto STAYS_OPEN = std::chrono::seconds(2);

SoundDevice& device() {
    static SoundDevice device;
    return device;
}

std::vector<Ref<SoundChannel>>& channels() {
    static std::vector<Ref<SoundChannel>> channels;
    return channels;
}

// Files are decoded in the order of asking. The first is under way.
struct Awaiting {
    std::string file;
    Callback decoded;
};
std::deque<Awaiting>& awaitingSounds() {
    static std::deque<Awaiting> sounds;
    return sounds;
}

// A file for which nobody waits any more is left out.
void decodeFirst() {
    auto& awaiting = awaitingSounds();
    for (; !awaiting.empty() && awaiting.front().decoded.isSilent(); awaiting.pop_front()) Loop::workEnded();
    if (awaiting.empty()) return;
    {
        std::lock_guard lock(device().mutex);
        device().file = std::move(awaiting.front().file);
        device().isMute = Clock::isStopped();
    }
    device().news.notify_all();
}

bool isDeviceThere = false;

double milliseconds(double frames) { return frames * 1000 / Mixer::FRAMES_PER_SECOND; }
int64_t frames(double milliseconds) { return std::llround(milliseconds * Mixer::FRAMES_PER_SECOND / 1000); }

// In the mixer's form. The library takes up to fifty times a sound's size for it.
Mixer::Recording converted(std::span<const int16_t> samples, const SoundFile& file) {
    SDL_AudioCVT converter;
    if (SDL_BuildAudioCVT(&converter, AUDIO_S16SYS, Uint8(file.channels), file.rate, AUDIO_S16SYS, 2,
                          Mixer::FRAMES_PER_SECOND) < 0)
        throw Error(SDL_GetError());
    Mixer::Recording recording(samples.size_bytes() * size_t(converter.len_mult) / sizeof(Mixer::Frame) + 1);
    std::memcpy(recording.data(), samples.data(), samples.size_bytes());
    converter.buf = reinterpret_cast<Uint8*>(recording.data());
    converter.len = int(samples.size_bytes());
    if (SDL_ConvertAudio(&converter) < 0) throw Error(SDL_GetError());
    recording.resize(size_t(converter.len_cvt) / sizeof(Mixer::Frame));
    return recording;
}

} // namespace

SoundDevice::SoundDevice() {
    // Or an interrupt from the terminal would wait for a window that a program without one never asks.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_HasSSE2(); // the first question about the processor must not come from two threads at once
    worker = beginThread([this] { work(); });
}

SoundDevice::~SoundDevice() {
    {
        std::lock_guard lock(mutex);
        isEnding = true;
        mixer.voices.clear();
    }
    news.notify_all();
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
            news.wait(lock);
        else if (!news.wait_for(lock, STAYS_OPEN, isNeeded))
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
    // About a card that isn't there, ALSA would complain in forty lines.
    const bool isVain =
        SDL_GetCurrentAudioDriver() == std::string_view("alsa") && SDL_GetNumAudioDevices(false) == 0;
    const SDL_AudioSpec wanted{.freq = Mixer::FRAMES_PER_SECOND,
                               .format = AUDIO_S16SYS,
                               .channels = 2,
                               .samples = FRAMES_AT_ONCE,
                               .callback = fill,
                               .userdata = this};
    if (!isVain) id = SDL_OpenAudioDevice(nullptr, false, &wanted, nullptr, 0);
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
    if (!isEnding) Loop::deliver([recording] { Sound::arrive(recording); });
}

// On the device's thread.
void SoundDevice::fill(void* self, Uint8* out, int size) {
    auto& device = *static_cast<SoundDevice*>(self);
    std::lock_guard lock(device.mutex);
    size_t playing = device.mixer.voices.size();
    device.mixer.mix(reinterpret_cast<Mixer::Frame*>(out), size / sizeof(Mixer::Frame));
    if (!Sound::isHeard) std::memset(out, 0, size_t(size));
    if (device.mixer.voices.size() == playing) return;
    device.news.notify_all();
    Loop::deliver(SoundChannel::endFinished);
}

void Sound::decode(std::string file, const Callback& decoded) {
    Loop::workStarted();
    awaitingSounds().push_back({std::move(file), decoded});
    if (awaitingSounds().size() == 1) decodeFirst();
}

void Sound::arrive(const std::shared_ptr<const Mixer::Recording>& recording) {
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

// In pieces. What lies beyond a piece is silence to the library, so each comes with a second more on both
// sides. Whole seconds have whole numbers of frames at any rate: the pieces fit together without a trace.
Mixer::Recording Sound::recordingOf(const std::string& bytes) {
    constexpr size_t SECONDS = 10, FRAMES = Mixer::FRAMES_PER_SECOND;
    const SoundFile file(bytes);
    const std::span samples(file.samples);
    const size_t second = size_t(file.rate) * size_t(file.channels);
    Mixer::Recording recording;
    recording.reserve((samples.size() / second + 1) * FRAMES);
    for (size_t at = 0; at < samples.size(); at += SECONDS * second) {
        const size_t before = at ? 1 : 0, from = at - before * second;
        const size_t length = std::min((before + SECONDS + 1) * second, samples.size() - from);
        const auto piece = converted(samples.subspan(from, length), file);
        const auto frame = [&](size_t place) { return piece.begin() + long(std::min(place, piece.size())); };
        recording.insert(recording.end(), frame(before * FRAMES), frame((before + SECONDS) * FRAMES));
    }
    if (recording.empty()) throw Error("the sound is empty");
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
    device().news.notify_all();
}

void SoundChannel::followClock() {
    rest();
    timerStart = Clock::now();
    timer = after(total - playedBefore, {this, &SoundChannel::end});
}

void SoundChannel::rest() {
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
    rest();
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
    // A handler may start and stop others.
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
    device().news.notify_all();
}
