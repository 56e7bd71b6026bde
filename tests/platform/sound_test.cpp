/*
 * Follows sounds from the bytes of a file to the frames that reach the device. In SoundTest the
 * clock stands still: finishWork completes the decoding, passTime moves the time on, and the
 * Listener gathers what Sound and SoundChannel report. The device test instead runs a real Loop in
 * a second process and compares the file that SDL wrote with the expected samples.
 */
#include "platform/loop.h"
#include "platform/sound.h"
#include "tests/support/running.h"
#include "tests/support/wav.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <numbers>
#include <unistd.h>

namespace {

class Listener : public Object {
public:
    // A file that can't be decoded is reported too, with an empty Ref. So each decoding adds one
    // entry, and the last one belongs to the latest file.
    void decoded(const Ref<Sound>& sound) { sounds.push_back(sound); }
    // Notes the clock and the position during the call itself, because both may change before a
    // test looks at them.
    void ended(SoundChannel& channel) { ends.push_back({Clock::now(), channel.position()}); }

    struct End {
        double time, position;
    };
    std::vector<Ref<Sound>> sounds;
    std::vector<End> ends;
};

class SoundTest : public testing::Test {
protected:
    void SetUp() override { Clock::stopForTests(); }

    // The result arrives through the listener, so the work must be finished before the last entry
    // is read.
    Ref<Sound> decoded(const std::string& file) {
        Sound::decode(file, {listener, &Listener::decoded});
        finishWork();
        return listener->sounds.back();
    }

    Ref<Listener> listener = make<Listener>();
};

} // namespace

TEST_F(SoundTest, DecodesWholeFilesAndRefusesBrokenOnes) {
    EXPECT_EQ(decoded(wav(250))->length(), 250);
    EXPECT_EQ(decoded(wav(250, 44100, 2))->length(), 250);
    // 250 ms at 22050 Hz would be 5512.5 frames, so the length can't be exact.
    EXPECT_NEAR(decoded(wav(250, 22050))->length(), 250, 1);
    for (const std::string& file :
         {std::string(), std::string("no sound at all"), wav(250).substr(0, 30), wav(0)})
        EXPECT_FALSE(decoded(file)) << file.size();
}

TEST_F(SoundTest, ASoundKeepsItsSidesAndLoudness) {
    // The sides differ, so that swapping or blending them would be noticed.
    constexpr int LEFT = 1000, RIGHT = 3000;
    for (const int rate : {44100, 22050, 48000})
        for (const int channels : {1, 2}) {
            SCOPED_TRACE(testing::Message() << rate << " Hz, " << channels << " channels");
            std::string samples;
            for (int i = 0; i < rate; ++i)
                samples += number(LEFT, 2) + (channels == 2 ? number(RIGHT, 2) : "");
            const auto recording = Sound::recordingOf(wavOf(samples, 2, rate, channels));
            EXPECT_EQ(recording.samples.size(), size_t(44100 * channels)) << "a mono sound stays mono";
            // The middle is far from both ends, where a conversion of the rate may distort the
            // constant level.
            const Mixer::Frame middle = recording[recording.size() / 2];
            EXPECT_NEAR(middle.left, LEFT, 10);
            EXPECT_NEAR(middle.right, channels == 2 ? RIGHT : LEFT, 10);
        }
}

// The sound is so long that it is converted in pieces. Only the first of its six channels has a tone: the
// left one in front.
TEST_F(SoundTest, ASoundWithSixChannelsAndAnotherRateIsConvertedExactly) {
    constexpr int RATE = 8000, SECONDS = 11, LOUD = 20'000;
    // The part of the front left channel that the left side gets: a peak of 20000 becomes 5890.
    constexpr double SHARE = 0.2945;
    // Returns a sample of a tone of 100 Hz. The game converts the sound in pieces of 10 seconds. The tone has
    // a peak where two pieces meet, so that a mistake there is easy to notice.
    const auto toneAt = [](double second) { return LOUD * std::cos(second * 200 * std::numbers::pi); };
    std::string samples;
    // Each frame has 12 bytes: 2 for the tone and 10 zeros for the five silent channels. A
    // negative sample wraps around in uint32_t, but its two lowest bytes stay right.
    for (int i = 0; i < RATE * SECONDS; ++i)
        samples += number(uint32_t(std::lround(toneAt(double(i) / RATE))), 2) + std::string(10, '\0');
    const auto recording = Sound::recordingOf(wavOf(samples, 2, RATE, 6));
    ASSERT_EQ(recording.size(), size_t(Mixer::FRAMES_PER_SECOND * SECONDS));
    double furthest = 0;
    // Leaves out 100 frames at each end, where the tone starts and stops abruptly. The right side
    // must stay silent.
    for (size_t i = 100; i + 100 < recording.size(); ++i)
        furthest =
            std::max({furthest, std::abs(double(recording[i].right)),
                      std::abs(recording[i].left - SHARE * toneAt(double(i) / Mixer::FRAMES_PER_SECOND))});
    // The tone changes by at most 5890 * 2π * 100 / 44100 = 84 from one frame to the next, which
    // is why a shift by one frame can't pass.
    EXPECT_LT(furthest, 60) << "a shift by one frame would make this 84";
}

TEST_F(SoundTest, PlaysFromAPositionAndRepeats) {
    auto sound = decoded(wav(400));
    // From 350, two rounds last 50 + 400 = 450 ms, and after 100 ms the second round is at 50. A
    // start past the end finishes at once, NAN or a negative start counts as 0, and 0 times as
    // once.
    struct {
        double from;
        int times;
        double volume, lasts, positionAfter100;
    } cases[] = {{0, 1, 1, 400, 100}, {150, 1, 2, 250, 250},   {0, 3, 0, 1200, 100}, {350, 2, 1, 450, 50},
                 {900, 1, 1, 0, 400}, {NAN, 1, NAN, 400, 100}, {-5, 0, 9, 400, 100}};
    for (auto& c : cases) {
        SCOPED_TRACE(testing::Message() << "from " << c.from << ", " << c.times << " times");
        listener->ends.clear();
        double start = Clock::now();
        auto channel = sound->play(c.from, c.times, c.volume, {listener, &Listener::ended});
        // Even a sound that starts past its end reports this only after play has returned, so the
        // caller already has the channel.
        EXPECT_TRUE(listener->ends.empty());
        passTime(100);
        EXPECT_NEAR(channel->position(), c.positionAfter100, 1e-6);
        passTime(2000);
        ASSERT_EQ(listener->ends.size(), 1u);
        // The end is reported at its exact time, although passTime was asked for 2000 ms in one
        // go.
        EXPECT_DOUBLE_EQ(listener->ends[0].time, start + c.lasts);
        EXPECT_NEAR(listener->ends[0].position, 400, 1e-6);
        EXPECT_TRUE(SoundChannel::playing().empty());
    }
}

TEST_F(SoundTest, AStoppedChannelKeepsItsPositionAndDoesNotReportItsEnd) {
    auto sound = decoded(wav(400));
    auto first = sound->play(0, 1, 1, {listener, &Listener::ended});
    auto second = sound->play(0, 1, 1, {listener, &Listener::ended});
    passTime(123);
    first->stop();
    passTime(1000);
    EXPECT_NEAR(first->position(), 123, 1e-6);
    // The one report is from the second channel, which played to its end.
    EXPECT_EQ(listener->ends.size(), 1u);
    // Stopping a channel again, or after its end, is allowed and leaves its position alone.
    first->stop();
    second->stop();
    EXPECT_NEAR(second->position(), 400, 1e-6);
}

TEST_F(SoundTest, PlaysOnEvenIfNothingHoldsTheSound) {
    auto gone = make<Listener>();
    auto sound = decoded(wav(400));
    sound->play(0, 99999, 1, {gone, &Listener::ended});
    sound->play(0, 1, 1, {gone, &Listener::ended});
    sound = nullptr;
    // The listener's list holds the sound as well, so clearing the variable alone would not let go
    // of it.
    listener->sounds.clear();
    gone = nullptr;
    passTime(399);
    EXPECT_EQ(SoundChannel::playing().size(), 2u);
    passTime(1000);
    ASSERT_EQ(SoundChannel::playing().size(), 1u);
    // This channel would repeat 99999 times, so it is stopped here and doesn't play on into the
    // next test.
    SoundChannel::playing()[0]->stop();
    EXPECT_TRUE(SoundChannel::playing().empty());
}

namespace {

// Starts three channels, of which only the last may call quitLoop. The first is silent and goes on
// far longer than the test, and the second is stopped at once. If the stopped one reported its
// end, its position would not be 400 and the exit code would be 1. A failed decoding gives 2.
class SoundPlayer : public Object {
public:
    void decoded(const Ref<Sound>& sound) {
        if (!sound) return Loop::quit(2);
        sound->play(0, 99999, 0, {this, &SoundPlayer::quitLoop});
        sound->play(0, 1, 0, {this, &SoundPlayer::quitLoop})->stop();
        sound->play(0, 2, 1, {this, &SoundPlayer::quitLoop});
    }
    void quitLoop(SoundChannel& channel) { Loop::quit(channel.position() == 400 ? 0 : 1); }
};

// Runs in the child process and must leave through std::exit, because EXPECT_EXIT fails if the
// statement returns.
void playSoundsAndExit() {
    auto player = make<SoundPlayer>();
    Sound::decode(wav(400), {player, &SoundPlayer::decoded});
    Loop::run();
    std::exit(Loop::exitCode());
}

} // namespace

// Uses a sound device that writes to a file. Runs in a process of its own, where no other test has stopped
// the clock.
TEST(SoundDevice, GetsExactlyTheSamplesThatPlay) {
    // With this style the child starts the program anew and runs this test again up to
    // EXPECT_EXIT, instead of going on from a copy of the parent.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    std::string written = testing::TempDir() + "dellbrine-" + std::to_string(getpid()) + ".raw";
    setenv("SDL_AUDIODRIVER", "disk", true);
    setenv("SDL_DISKAUDIODELAY", "1", true); // the sound plays 46 times as fast as in reality
    // The child comes past here too, with another process id in its own file name. Because it
    // doesn't overwrite the variable, it writes to the file that the parent will read.
    setenv("SDL_DISKAUDIOFILE", written.c_str(), false);
    EXPECT_EXIT(playSoundsAndExit(), testing::ExitedWithCode(0), "");
    for (const char* name : {"SDL_AUDIODRIVER", "SDL_DISKAUDIODELAY", "SDL_DISKAUDIOFILE"}) unsetenv(name);

    std::vector<Mixer::Frame> heard(std::filesystem::file_size(written) / sizeof(Mixer::Frame));
    std::ifstream(written, std::ios::binary)
        .read(reinterpret_cast<char*>(heard.data()), std::streamsize(heard.size() * sizeof(Mixer::Frame)));
    std::filesystem::remove(written);
    auto first = std::find_if(heard.begin(), heard.end(), [](auto& frame) { return frame.left != 0; });
    // Makes sure that there is a frame before the first loud one, since the next step goes back by
    // one.
    ASSERT_GT(first, heard.begin());
    // `first` is the first frame that isn't silent. The sound begins one frame earlier, with a silent frame.
    std::vector<Mixer::Frame> sound(first - 1, heard.end());
    // 400 ms at 44100 frames a second. This is no multiple of 100, the period of the samples, so a
    // second round that starts at the wrong frame would be noticed.
    constexpr size_t length = 17640;
    ASSERT_GE(sound.size(), 2 * length);
    // Allow a difference of 1, because SDL rounds differently on ARM.
    for (size_t i = 0; i < sound.size(); ++i)
        ASSERT_NEAR(sound[i].left, i < 2 * length ? i % length % 100 * 100 : 0, 1) << i;
}
