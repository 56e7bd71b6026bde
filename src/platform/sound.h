// Sounds: files decoded whole, and played several at once. The device is open only while it is needed.
// Without one, and while a test owns the clock, channels move on and end by the clock.
#pragma once

#include "platform/callback.h"
#include "platform/mixer.h"

#include <atomic>
#include <memory>
#include <string>
#include <vector>

class SoundChannel;
class Timer;

class Sound : public Object {
public:
    // Decodes a whole file beside the main thread, for which a long piece of music would be a halt of a third
    // of a second. What is called then gets the Sound, or nothing when the file is unreadable.
    static void decode(std::string file, const Callback& decoded);

    // A whole file in the mixer's form, on any thread. One that is unreadable raises an error.
    static Mixer::Recording recordingOf(const std::string& bytes);

    // Off: what plays goes on in silence, as when the program has only something to finish.
    static inline std::atomic<bool> isHeard = true;

    // In milliseconds.
    double length() const;

    // Plays from a position in milliseconds, so many times, at a volume from 0 to 2. `ended` is called with
    // the channel after the last repetition. A playing channel lives without anybody holding it.
    Ref<SoundChannel> play(double from, int times, double volume, const Callback& ended);

private:
    friend class SoundChannel;
    friend class SoundDevice;
    static void arrive(const std::shared_ptr<const Mixer::Recording>& recording);

    std::shared_ptr<const Mixer::Recording> recording;
};

// A sound that plays, or has played.
class SoundChannel : public Object {
public:
    // All that plays now, in the order in which it was started.
    static const std::vector<Ref<SoundChannel>>& playing();

    // Milliseconds from the sound's beginning. Stays where the channel was stopped, and at the sound's length
    // when it has ended.
    double position() const;
    // A silent channel plays on, and ends like any other.
    void setVolume(double volume);
    double volume() const { return loudness; }
    // Nothing is called for a stopped channel.
    void stop();

    Ref<Sound> sound;

private:
    friend class Sound;
    friend class SoundDevice;
    static void deviceOpened(bool isThere);
    static void endFinished();
    double played() const;
    void followDevice();
    void followClock();
    void rest();
    void end();

    Callback ended;
    double loudness = 1;
    double total = 0; // milliseconds of all repetitions
    // What was played before the channel began to follow the clock, or until it came to rest.
    double playedBefore = 0;
    // A playing channel has one of these: the device moves the voice on, or the clock the timer.
    std::shared_ptr<Mixer::Voice> voice;
    Ref<Timer> timer;
    double timerStart = 0;
};
