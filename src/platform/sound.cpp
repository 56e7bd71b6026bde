#include "platform/sound.h"

#include "platform/loop.h"
#include "platform/timer.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <chrono>
#include <cmath>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

// The sound device. Files can be decoded only while it is open; and decoding, opening and closing take up to
// half a second each. So one thread does all three, and the device's own thread mixes. Neither touches a Ref
// or a Call: what they have to tell goes to the main thread.
class SoundDevice {
public:
    SoundDevice();
    ~SoundDevice();

    std::mutex gate; // for all that follows
    std::condition_variable news;
    std::deque<std::string> files; // to be decoded
    Mixer mixer;
    bool isMute = false; // never opens a real device
    bool isEnding = false;

private:
    void work();
    // These let go of the gate while they last.
    void open(std::unique_lock<std::mutex>& lock);
    void close(std::unique_lock<std::mutex>& lock);
    void decodeNext(std::unique_lock<std::mutex>& lock);
    static bool openWith(const char* driver);
    static void fill(void* device, Uint8* out, int size);

    bool isOpen = false;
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

// Files are decoded in the order of asking.
std::deque<Call>& awaitingSounds() {
    static std::deque<Call> calls;
    return calls;
}

bool isDeviceThere = false;

double milliseconds(double frames) { return frames * 1000 / Mixer::FRAMES_PER_SECOND; }
int64_t frames(double milliseconds) { return std::llround(milliseconds * Mixer::FRAMES_PER_SECOND / 1000); }

std::shared_ptr<const Mixer::Recording> recordingOf(const std::string& file) {
    SDL_RWops* reader = SDL_RWFromConstMem(file.data(), int(file.size()));
    std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> chunk(Mix_LoadWAV_RW(reader, 1), Mix_FreeChunk);
    if (!chunk || chunk->alen < sizeof(Mixer::Frame)) {
        logLine(std::string("A sound is unreadable: ") + (chunk ? "nothing is in it" : Mix_GetError()));
        return nullptr;
    }
    auto* first = reinterpret_cast<const Mixer::Frame*>(chunk->abuf);
    return std::make_shared<Mixer::Recording>(first, first + chunk->alen / sizeof(Mixer::Frame));
}

} // namespace

SoundDevice::SoundDevice() {
    // Or an interrupt from the terminal would wait for a window that a program without one never asks.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_HasSSE2(); // the first question about the processor must not come from two threads at once
    worker = std::thread(&SoundDevice::work, this);
}

SoundDevice::~SoundDevice() {
    {
        std::lock_guard lock(gate);
        isEnding = true;
        mixer.voices.clear();
    }
    news.notify_all();
    worker.join();
}

void SoundDevice::work() {
    std::unique_lock lock(gate);
    auto isNeeded = [this] { return isEnding || !files.empty() || !mixer.voices.empty(); };
    while (!isEnding) {
        if (!isOpen && isNeeded())
            open(lock);
        else if (!files.empty())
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
    bool mute = isMute;
    lock.unlock();
    bool isThere = !mute && openWith(nullptr);
    if (isThere)
        Mix_HookMusic(fill, this);
    else if (openWith("dummy")) // enough to decode
        Mix_HookMusic(nullptr, nullptr);
    lock.lock();
    isOpen = true;
    if (!isEnding) Loop::deliver([isThere] { SoundChannel::deviceOpened(isThere); });
}

// Without a name it is the system's own driver, or the one that the environment names.
bool SoundDevice::openWith(const char* driver) {
    if (driver)
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, driver, SDL_HINT_OVERRIDE);
    else
        SDL_ResetHint(SDL_HINT_AUDIODRIVER);
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    // About a card that isn't there, ALSA would complain in forty lines.
    bool isVain =
        SDL_GetCurrentAudioDriver() == std::string_view("alsa") && SDL_GetNumAudioDevices(false) == 0;
    if (!isVain &&
        Mix_OpenAudioDevice(Mixer::FRAMES_PER_SECOND, AUDIO_S16SYS, 2, FRAMES_AT_ONCE, nullptr, 0) == 0)
        return true;
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
}

void SoundDevice::close(std::unique_lock<std::mutex>& lock) {
    lock.unlock();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    lock.lock();
    isOpen = false;
}

void SoundDevice::decodeNext(std::unique_lock<std::mutex>& lock) {
    std::string file = std::move(files.front());
    files.pop_front();
    lock.unlock();
    auto recording = recordingOf(file);
    lock.lock();
    if (!isEnding) Loop::deliver([recording] { Sound::arrive(recording); });
}

// On the device's thread.
void SoundDevice::fill(void* self, Uint8* out, int size) {
    auto& device = *static_cast<SoundDevice*>(self);
    std::lock_guard lock(device.gate);
    size_t playing = device.mixer.voices.size();
    device.mixer.mix(reinterpret_cast<Mixer::Frame*>(out), size / sizeof(Mixer::Frame));
    if (device.mixer.voices.size() == playing) return;
    device.news.notify_all();
    Loop::deliver(SoundChannel::endFinished);
}

void Sound::decode(std::string file, const Call& decoded) {
    Loop::workStarted();
    awaitingSounds().push_back(decoded);
    {
        std::lock_guard lock(device().gate);
        device().files.push_back(std::move(file));
        device().isMute = Clock::isStopped();
    }
    device().news.notify_all();
}

void Sound::arrive(const std::shared_ptr<const Mixer::Recording>& recording) {
    Loop::workEnded();
    Call decoded = std::move(awaitingSounds().front());
    awaitingSounds().pop_front();
    Ref<Sound> sound;
    if (recording) {
        sound = make<Sound>();
        sound->recording = recording;
    }
    runGuarded(decoded, sound.get());
}

double Sound::length() const { return milliseconds(recording->size()); }

Ref<SoundChannel> Sound::play(double from, int times, double volume, const Call& ended) {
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
        std::lock_guard lock(device().gate);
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
        std::lock_guard lock(device().gate);
        voice->isStopped = true;
    }
    if (timer) timer->stop();
    voice = nullptr;
    timer = nullptr;
}

double SoundChannel::played() const {
    if (voice) {
        std::lock_guard lock(device().gate);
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
    std::lock_guard lock(device().gate);
    voice->volume = float(loudness);
}

void SoundChannel::stop() {
    rest();
    ended = nullptr;
    std::erase(channels(), Ref<SoundChannel>(this));
}

void SoundChannel::end() {
    Ref<SoundChannel> alive(this);
    Call last = ended;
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
        std::lock_guard lock(device().gate);
        device().mixer.voices.clear();
    }
    device().news.notify_all();
}
