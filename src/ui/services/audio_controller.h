// The sounds of a story: music, an effect and a voice at once, by their media ids, as loud as the player has
// set each. The voice that reads a text has buttons and a bar, which the text's view hands over.
#pragma once

#include "core/lifetime.h"
#include "platform/callback.h"
#include "platform/text.h"

class Button;
class HorizontalSlider;

class AudioController {
public:
    static constexpr int SOUND_VO = 67, SOUND_FX = 68, SOUND_MUSIC = 69;

    // Downloads the media library, once in each play. What is called gets the answer, or nothing when
    // the library is there; `failed` comes when it can't be had, and the next call tries again.
    static void InitAudioController(const Callback& done, const Callback& failed = {});

    // A newer sound of a kind takes the place of the one before. The voice last asked for is not started
    // again: it reads on, or its play button shows.
    static void soundRequest(const Text& mediaID, bool loop = false, bool isConversation = false);
    // The same for a script, which wants the sound to be heard: that voice starts again as well. It needs no
    // text on the screen.
    static void playSound(const Text& mediaID, bool loop);
    // The text that was read has gone, and its voice with it. One that a script has begun since goes on.
    static void stopReading();
    // "music", "sfx", "voice" or "all". What is still loading will not play.
    static void StopSound(const Text& name);
    // After a change of the volumes.
    static void AudioSettingsChanged();
    // Where a media's file lies.
    static Text preloadSoundAsset(const Text& mediaID);

    static void setVoiceControls(const Ref<Button>& play, const Ref<Button>& pause, const Ref<Button>& replay,
                                 const Ref<HorizontalSlider>& bar);
    static void pauseVoiceOver();
    static void playVoiceOver();
    static void repeatVoiceOver();
    // The bar back to its start, for a text that is shown anew.
    static void VOSlider_Reset();

private:
    static void libraryLost(const Callback& failed);
    static inline OfPlay<bool> isInitialised = false;
};
