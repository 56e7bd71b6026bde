// Plays sounds, several at once.
//
// `Sound::decode` makes a Sound from the bytes of a file. `Sound::play` returns a SoundChannel, with which
// you can change the volume and stop the sound.
//
// If the machine has no sound device, nothing is heard, but each sound still takes its usual time, by the
// program's clock (platform/timer.h). Tests that stop this clock use no sound device either.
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
    // Decodes a whole file on another thread, because a long piece of music would freeze the game for a
    // moment. Calls `decoded` with the Sound, or with nothing if the decoding fails.
    static void decode(std::string file, const Callback& decoded);

    // Decodes a whole file into frames for the mixer, on the thread that calls this. Raises an error if the
    // file is unreadable.
    static Mixer::Recording recordingOf(const std::string& bytes);

    // If false, all sounds play on in silence. This is for the end of the program, when the window is closed
    // but something may still have to be saved.
    static inline std::atomic<bool> isHeard = true;

    // The sound's length in milliseconds.
    double length() const;

    // Plays the sound `times` times. The first time, the sound begins at the position `from`, in
    // milliseconds. `volume` goes from 0 to 2. After the last time, `ended` is called with the channel. The
    // channel stays alive while it plays, even if nobody holds it.
    Ref<SoundChannel> play(double from, int times, double volume, const Callback& ended);

private:
    friend class SoundChannel;
    friend class SoundDevice;
    static void decodingEnded(const std::shared_ptr<const Mixer::Recording>& recording);

    std::shared_ptr<const Mixer::Recording> recording;
};

// One playback of a Sound. Its position can still be read after the end.
class SoundChannel : public Object {
public:
    // Returns all channels that play now, in the order in which they were started.
    static const std::vector<Ref<SoundChannel>>& playing();

    // Returns the position in the sound, in milliseconds from its beginning. After `stop`, the position stays
    // the same. After the last repetition, it is the sound's length.
    double position() const;
    // Sets the volume, from 0 to 2. At 0 the channel plays on in silence, and ends like any other.
    void setVolume(double volume);
    double volume() const { return loudness; }
    // Stops the channel for good. `ended` is not called.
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
    void stopFollowing();
    void end();

    Callback ended;
    double loudness = 1;
    double total = 0; // the length of all repetitions, in milliseconds
    // Where the channel last started or stopped, in milliseconds from the beginning of the first repetition.
    // For example, 1500 is the middle of the second repetition of a sound of 1000 milliseconds. `played`
    // returns the current position.
    double playedBefore = 0;
    // While the channel plays, one of these two is set: `voice` if the sound device plays the channel, or
    // `timer` if there is no device. The timer then ends the channel.
    std::shared_ptr<Mixer::Voice> voice;
    Ref<Timer> timer;
    double timerStart = 0;
};
