/*
 * Plays sounds on four channels, each with at most one sound playing and one loading.
 * `soundRequest` picks the channel from the file's type, and a `Loading` object downloads and
 * decodes the file and then starts it. The two voice channels share `voice`, which keeps the
 * decoded sound and the position, so that pausing, resuming and repeating need no new download.
 * While a voice plays, a timer moves its progress bar.
 */
#include "ui/services/audio_controller.h"

#include "case/state/in_game_script.h"
#include "case/state/media_instance.h"
#include "case/state/media_library_file.h"
#include "core/user_dellbrine_settings.h"
#include "platform/http.h"
#include "platform/sound.h"
#include "platform/timer.h"
#include "ui/controls/button.h"
#include "ui/controls/horizontal_slider.h"
#include "ui/services/music_ciron.h"

namespace {

// A loop is just a very high number of repeats, because `Sound::play` takes a count.
constexpr int FOR_EVER = 99999;
constexpr double BAR_STEP = 1000;

// The order matters: `channels` has its rows in this order, and `channel >= VOICE` is the test for
// both kinds of voice. CHANNELS is the number of channels.
enum ChannelName { MUSIC, EFFECT, VOICE, CONVERSATION, CHANNELS };

// A sound that is being loaded for a channel. If the channel is stopped or gets another sound before this one
// is ready, this object is destroyed, and its sound never plays.
class Loading : public Object {
public:
    void build(ChannelName channel, const Text& mediaID, int times);
    void giveUp() { file->giveUp(); }

private:
    void arrived();
    void lost();
    void decoded(const Ref<Sound>& sound);

    ChannelName channel = MUSIC;
    Text mediaID;
    int times = 1;
    Ref<Transfer> file = make<Transfer>();
};

struct Channel {
    int (UserDellbrineSettings::*volume)() const;
    Ref<SoundChannel> playing;
    Ref<Loading> loading;
};

Channel channels[CHANNELS] = {{&UserDellbrineSettings::musicVolume},
                              {&UserDellbrineSettings::soundVolume},
                              {&UserDellbrineSettings::voVolume},
                              {&UserDellbrineSettings::voConvoVolume}};

struct VoiceOver {
    Text mediaID;
    ChannelName channel = VOICE;
    Ref<Sound> sound; // empty until the sound is loaded
    // True if the last request came through `soundRequest` directly, and false if it came from
    // `playSound`. `stopReading` stops the voice only if this is true.
    bool readsText = false;
    bool isPaused = false;
    // Where `playVoiceOver` goes on, in the same unit as the sound's length. Stopping the voice
    // doesn't reset it.
    double position = 0;

    Ref<Button> play, pause, replay;
    Ref<HorizontalSlider> bar;
    Ref<Timer> steps;
};
OfPlay<VoiceOver> voice; // the voice that was requested last

bool isSpeaking() { return bool(channels[voice.channel].playing); }
bool isVoiceLoading() { return bool(channels[voice.channel].loading); }

// Turns the player's setting into a factor: 5 gives 1, and 3 gives 0.6. Without settings, the
// factor is 1.
double volumeOf(ChannelName channel) {
    const auto& settings = Global::currentUserSettings;
    constexpr double PLAIN = 5; // the player's setting that leaves the loudness of a sound unchanged
    return settings ? ((*settings).*channels[channel].volume)() / PLAIN : 1;
}

void stop(ChannelName channel) {
    // Empty each slot before the call, so that any code that runs during the call already finds
    // the channel free. The local reference keeps the object alive until then.
    if (auto loading = std::exchange(channels[channel].loading, {})) loading->giveUp();
    if (auto playing = std::exchange(channels[channel].playing, {})) playing->stop();
}

// --- the voice's buttons and bar ---

enum class Shown { play, pause, replay };

void showButtons(Shown shown, bool isBarShown = true) {
    // The four controls are set together, so the bar stands for all of them here.
    if (!voice.bar) return;
    voice.play->setVisible(shown == Shown::play);
    voice.pause->setVisible(shown == Shown::pause);
    voice.replay->setVisible(shown == Shown::replay);
    voice.bar->setVisible(isBarShown);
}

void moveBar() {
    // The position is stored even if there is no bar, because `pauseVoiceOver` needs it to resume
    // later.
    if (isSpeaking()) voice.position = channels[voice.channel].playing->position();
    if (!voice.bar || !voice.sound) return;
    voice.bar->setTotal(voice.sound->length());
    voice.bar->setValue(voice.position);
}

void stopSteps() {
    if (voice.steps) std::exchange(voice.steps, {})->stop();
}

// Stops both voice channels, because only one voice may speak at a time. It also clears
// `isPaused`, so a caller that pauses must set the flag afterwards.
void stopVoice() {
    stop(VOICE);
    stop(CONVERSATION);
    stopSteps();
    voice.isPaused = false;
}

void finished(ChannelName channel, const Text& mediaID) {
    // This must come before `moveBar`, which would otherwise read the position from the channel
    // again and overwrite the end position set below.
    channels[channel].playing = nullptr;
    if (channel >= VOICE) {
        voice.position = voice.sound->length();
        moveBar();
        stopSteps();
        showButtons(Shown::replay);
    }
    // The script runs last, so a sound that it requests isn't undone by the steps above.
    InGameScript::triggerMediaScript(mediaID);
}

void start(ChannelName channel, const Ref<Sound>& sound, const Text& mediaID, double from, int times) {
    channels[channel].playing = sound->play(from, times, volumeOf(channel), {&finished, channel, mediaID});
}

void startVoice(double from, int times = 1) {
    stopVoice();
    voice.position = from;
    start(voice.channel, voice.sound, voice.mediaID, from, times);
    showButtons(Shown::pause);
    // Update the bar now instead of waiting for the timer's first step.
    moveBar();
    voice.steps = every(BAR_STEP, {&moveBar});
}

void nameAuthor(const Text& mediaID, int kind) {
    if (auto media = MediaInstance::getMediaInstanceByID(mediaID))
        MusicCiron::show(media->attributionText, media->attributionURL, kind);
}

// --- loading ---

void Loading::build(ChannelName itsChannel, const Text& itsMediaID, int howOften) {
    channel = itsChannel;
    mediaID = itsMediaID;
    times = howOften;
    file->address = AudioController::preloadSoundAsset(mediaID);
    file->answered = {this, &Loading::arrived};
    file->failed = {this, &Loading::lost};
    // Start the download a moment later. If a script plays several sounds of the same kind in a row, each
    // sound replaces the one before, and only the last is downloaded.
    after(0, {file, &Transfer::start});
}

void Loading::arrived() { Sound::decode(std::move(file->bytes), {this, &Loading::decoded}); }

// Once the slot is empty, a voice that failed to load counts as neither loaded nor loading, so the
// next request for it downloads it again.
void Loading::lost() { channels[channel].loading = nullptr; }

void Loading::decoded(const Ref<Sound>& sound) {
    channels[channel].loading = nullptr;
    if (!sound) return;
    nameAuthor(mediaID, channel >= VOICE   ? AudioController::SOUND_VO
                        : channel == MUSIC ? AudioController::SOUND_MUSIC
                                           : AudioController::SOUND_FX);
    if (channel < VOICE) return start(channel, sound, mediaID, 0, times);
    voice.sound = sound;
    startVoice(0, times);
}

// Callers stop the channel first, so that an older download is given up and not merely replaced.
void load(ChannelName channel, const Text& mediaID, bool loop) {
    channels[channel].loading = make<Loading>(channel, mediaID, loop ? FOR_EVER : 1);
}

void requestVoice(const Text& mediaID, bool loop, bool isConversation) {
    voice.readsText = true;
    if (mediaID == voice.mediaID && (voice.sound || isVoiceLoading())) {
        // The same voice was requested again, for example because its text was redrawn. Don't restart the
        // voice, but show the button that fits its state.
        if (isSpeaking() || isVoiceLoading()) return showButtons(Shown::pause);
        if (voice.isPaused) return showButtons(Shown::play);
        // The voice has ended or was stopped. "play" starts it from the beginning.
        voice.position = 0;
        return showButtons(Shown::play, false);
    }
    stopVoice();
    voice.mediaID = mediaID;
    // Until the new voice is loaded, `playVoiceOver` and `repeatVoiceOver` do nothing, instead of
    // starting the old one.
    voice.sound = nullptr;
    voice.channel = isConversation ? CONVERSATION : VOICE;
    // This works only after `stopVoice`, because the reset is skipped while a voice is playing or
    // paused.
    AudioController::VOSlider_Reset();
    showButtons(Shown::pause);
    load(voice.channel, mediaID, loop);
}

} // namespace

void AudioController::InitAudioController(const Callback& done, const Callback& failed) {
    // The flag is set before the answer arrives, so a second call never starts a second download.
    if (std::exchange(isInitialised, true)) return done();
    auto library = make<SvrMediaInit>();
    library->whenLost = {&AudioController::libraryLost, failed};
    library->runServerCall(done);
}

void AudioController::libraryLost(const Callback& failed) {
    // Reset the flag first, so that `failed` itself can already try again.
    isInitialised = false;
    failed();
}

void AudioController::soundRequest(const Text& mediaID, bool loop, bool isConversation) {
    auto media = MediaLibraryFile::getMediaByID(mediaID);
    if (!media) return;
    // The order decides for files with several types: voice comes before music, and music before
    // effect.
    if (media->checkMultiType(SOUND_VO)) return requestVoice(mediaID, loop, isConversation);
    for (auto [kind, channel] : {std::pair(SOUND_MUSIC, MUSIC), {SOUND_FX, EFFECT}}) {
        if (!media->checkMultiType(kind)) continue;
        stop(channel);
        return load(channel, mediaID, loop);
    }
    // This file is a picture: scripts can pass any file to `playSound`. Play nothing, and only show the name
    // of the picture's author.
    nameAuthor(mediaID, 0);
}

void AudioController::playSound(const Text& mediaID, bool loop) {
    // Forget the sound and any download of it. `requestVoice` then doesn't take this for a
    // repeated request, and starts the voice anew.
    if (mediaID == voice.mediaID) {
        stopVoice();
        voice.sound = nullptr;
    }
    soundRequest(mediaID, loop);
    // The ids are equal here if the file was requested as a voice. For music or an effect they
    // normally differ, and a voice that reads a text keeps its flag.
    if (mediaID == voice.mediaID) voice.readsText = false;
}

void AudioController::stopReading() {
    if (voice.readsText) stopVoice();
}

void AudioController::StopSound(const Text& name) {
    bool isAll = name == "all";
    if (isAll || name == "music") stop(MUSIC);
    if (isAll || name == "sfx") stop(EFFECT);
    // Store the position while the voice is still playing, because it can't be read from the
    // channel after `stopVoice`.
    if (isAll) moveBar();
    if (isAll || name == "voice") stopVoice();
}

void AudioController::AudioSettingsChanged() {
    for (int channel = 0; channel < CHANNELS; ++channel)
        if (channels[channel].playing) channels[channel].playing->setVolume(volumeOf(ChannelName(channel)));
}

Text AudioController::preloadSoundAsset(const Text& mediaID) {
    // The id must be in the media library. `soundRequest` checks this before it loads anything.
    return BaseServer::theFileBase + MediaLibraryFile::getMediaByID(mediaID)->soundFilePath;
}

void AudioController::setVoiceControls(const Ref<Button>& play, const Ref<Button>& pause,
                                       const Ref<Button>& replay, const Ref<HorizontalSlider>& bar) {
    voice.play = play;
    voice.pause = pause;
    voice.replay = replay;
    voice.bar = bar;
}

void AudioController::pauseVoiceOver() {
    if (!isSpeaking()) return;
    // Pausing really stops the sound, so its position must be stored first. `playVoiceOver` then
    // starts the sound again from there.
    moveBar();
    stopVoice();
    voice.isPaused = true;
    showButtons(Shown::play);
}

void AudioController::playVoiceOver() {
    // With a length of 8000, a voice paused at 3000 goes on at 3000. After its end the position is
    // 8000, so it starts at 0.
    if (voice.sound && !isSpeaking()) startVoice(voice.position < voice.sound->length() ? voice.position : 0);
}

void AudioController::repeatVoiceOver() {
    if (voice.sound) startVoice(0);
}

void AudioController::VOSlider_Reset() {
    if (isSpeaking() || voice.isPaused) return;
    voice.position = 0;
    if (!voice.bar) return;
    voice.bar->setValue(0);
    voice.bar->setTotal(0);
}
