#include "ui/services/audio_controller.h"

#include "case/state/media_instance.h"
#include "case/state/media_library_file.h"
#include "core/base_server.h"
#include "core/user_dellbrine_settings.h"
#include "platform/http.h"
#include "platform/loop.h"
#include "platform/sound.h"
#include "tests/platform/local_server.h"
#include "tests/support/temporary_value.h"
#include "tests/support/theme.h"
#include "tests/support/wav.h"
#include "ui/controls/button.h"
#include "ui/controls/horizontal_slider.h"
#include "ui/services/music_ciron.h"

namespace {

// A game with a library of sounds. The id of each sound is its length in milliseconds.
struct Sounds : Themed {
    Sounds() {
        files.get("*", [this](const HttpRequest& request, HttpResponse& response) {
            while (isHeld && request.path == "/5000") std::this_thread::yield();
            response.body = wav(std::stoi(request.path.substr(1)));
        });
        files.start();
        BaseServer::theFileBase = files.address;
        for (auto [id, kinds] : {std::pair("8000", std::vector{67, 69}),
                                 {"3000", {67}},
                                 {"5000", {69, 68}},
                                 {"6000", {69}},
                                 {"1000", {68}}}) {
            auto media = make<MediaLibraryFile>();
            media->soundFilePath = Text("/") + id;
            media->soundMultiType = kinds;
            MediaLibraryFile::mediaDictionary.add(id, media);
        }
        Global::currentUserSettings = make<UserDellbrineSettings>();
        bar->setupSlider(stage, 0, 0, 100);
        AudioController::setVoiceControls(play, pause, replay, bar);
    }
    ~Sounds() {
        isHeld = false;
        AudioController::StopSound("all");
        endLife(Life::play);
    }
    std::vector<double> playing() {
        pass(0);
        std::vector<double> lengths;
        for (const auto& channel : SoundChannel::playing()) lengths.push_back(channel->sound->length());
        std::sort(lengths.begin(), lengths.end());
        return lengths;
    }
    std::string shown() const {
        return std::string(play->isVisible() ? "play " : "") + (pause->isVisible() ? "pause " : "") +
               (replay->isVisible() ? "replay " : "") + (bar->isVisible() ? "bar" : "");
    }
    std::atomic<bool> isHeld = false; // while true, the server doesn't send the file of sound 5000
    LocalServer files;
    Ref<Button> play = make<Button>(ButtonData()), pause = make<Button>(ButtonData()),
                replay = make<Button>(ButtonData());
    Ref<HorizontalSlider> bar = make<HorizontalSlider>();
};

} // namespace

TEST(AudioController, PlaysOneSoundOfEachKindAtTheSameTime) {
    Sounds sounds;
    AudioController::soundRequest("5000", true);
    AudioController::soundRequest("1000");
    AudioController::soundRequest("3000");
    EXPECT_EQ(sounds.playing(), (std::vector<double>{1000, 3000, 5000}));
    // Request another piece of music while the first one is still loading. The first one never plays.
    AudioController::soundRequest("5000");
    AudioController::soundRequest("6000");
    EXPECT_EQ(sounds.playing(), (std::vector<double>{1000, 3000, 6000}));
    AudioController::soundRequest("5000");
    AudioController::StopSound("music");
    AudioController::soundRequest("unknown");
    EXPECT_EQ(sounds.playing(), (std::vector<double>{1000, 3000}));

    Global::currentUserSettings->storedSoundVolume = 3;
    AudioController::AudioSettingsChanged();
    for (const auto& channel : SoundChannel::playing())
        EXPECT_EQ(channel->volume(), channel->sound->length() == 1000 ? 0.6 : 2.0);
}

// The transfer of a replaced sound must end at once. Otherwise a script that plays two large sounds in turn
// would fill the memory.
TEST(AudioController, TheTransferOfAReplacedSoundEndsAtOnce) {
    Sounds sounds;
    sounds.isHeld = true;
    for (int times = 0; times < 3; ++times) {
        AudioController::playSound("5000", false);
        Loop::runNext(); // starts the transfer
        AudioController::playSound("6000", false);
    }
    EXPECT_EQ(sounds.playing(), std::vector<double>{6000})
        << "the other transfers have ended, although the server hasn't answered";
    AudioController::playSound("5000", false);
    AudioController::StopSound("music");
    EXPECT_TRUE(sounds.playing().empty());
}

// A request would make the server read or compute a sound that nobody will hear.
TEST(AudioController, ASoundThatIsReplacedAtOnceIsNeverRequested) {
    Sounds sounds;
    static std::vector<Text> requested;
    requested.clear();
    const TemporaryValue network(Transfer::carrier,
                                 Callback(+[](Transfer& file) { requested.push_back(file.address); }));
    for (const char* id : {"5000", "6000", "3000", "5000", "6000"}) AudioController::playSound(id, false);
    sounds.pass(0);
    EXPECT_EQ(requested, (std::vector{AudioController::preloadSoundAsset("3000"),
                                      AudioController::preloadSoundAsset("6000")}));
}

TEST(AudioController, AVoiceIsPausedResumedAndReplayed) {
    Sounds sounds;
    AudioController::soundRequest("8000");
    EXPECT_EQ(sounds.playing(), std::vector<double>{8000});
    EXPECT_EQ(sounds.shown(), "pause bar");
    sounds.pass(4000);
    AudioController::pauseVoiceOver();
    EXPECT_EQ(sounds.shown(), "play bar");
    EXPECT_NEAR(sounds.bar->value(), 4000, 1);
    sounds.pass(2000);
    // The text is laid out again while its voice is paused. The voice stays where it was paused.
    AudioController::soundRequest("8000");
    AudioController::VOSlider_Reset();
    EXPECT_EQ(sounds.shown(), "play bar");
    EXPECT_NEAR(sounds.bar->value(), 4000, 1);
    AudioController::playVoiceOver();
    sounds.pass(3999);
    EXPECT_EQ(sounds.shown(), "pause bar");
    sounds.pass(2);
    EXPECT_EQ(sounds.shown(), "replay bar");

    // The same text is opened again. Its voice waits for the play button, and then starts from the beginning.
    AudioController::soundRequest("8000");
    AudioController::VOSlider_Reset();
    EXPECT_EQ(sounds.shown(), "play ");
    AudioController::playVoiceOver();
    sounds.pass(7000);
    EXPECT_EQ(sounds.playing(), std::vector<double>{8000});

    // The text is laid out again while its voice plays. The voice goes on, and can be paused.
    AudioController::soundRequest("8000");
    AudioController::VOSlider_Reset();
    EXPECT_EQ(SoundChannel::playing().at(0)->position(), 7000);
    EXPECT_EQ(sounds.shown(), "pause bar");
    AudioController::pauseVoiceOver();
    EXPECT_TRUE(sounds.playing().empty());
}

TEST(AudioController, AVoiceThatAScriptPlaysNeedsNoTextAndAlwaysStartsAgain) {
    Sounds sounds;
    AudioController::setVoiceControls({}, {}, {}, {});
    for (int times = 0; times < 2; ++times) {
        AudioController::playSound("3000", false);
        EXPECT_EQ(sounds.playing(), std::vector<double>{3000});
        EXPECT_EQ(SoundChannel::playing().at(0)->position(), 0);
        sounds.pass(2000);
    }
    sounds.pass(2000);
    EXPECT_TRUE(sounds.playing().empty());
}

TEST(AudioController, AVoiceThatCouldNotBeLoadedIsRequestedAgain) {
    Sounds sounds;
    for (const char* unreadable : {"/0", "/missing"}) {
        MediaLibraryFile::getMediaByID("3000")->soundFilePath = unreadable;
        AudioController::soundRequest("3000");
        EXPECT_TRUE(sounds.playing().empty());
    }
    MediaLibraryFile::getMediaByID("3000")->soundFilePath = "/3000";
    AudioController::soundRequest("3000");
    EXPECT_EQ(sounds.playing(), std::vector<double>{3000});
}

TEST(AudioController, NamesTheAuthorOfASoundThatStarts) {
    Sounds sounds;
    MediaInstance::readSection(Json::parse(
        R"([{"serverGraphicFileID": 1000, "attributionText": "Ann Lee"}, {"serverGraphicFileID": 6000}])"));
    for (const char* id : {"1000", "6000", "3000"}) AudioController::soundRequest(id);
    sounds.pass(0);
    EXPECT_EQ(all<MusicCiron>(sounds.stage).size(), 1u);
    MediaInstance::readSection({});
}
