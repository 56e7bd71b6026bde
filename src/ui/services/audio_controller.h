// Plays the sounds of a story by their media ids. Music, an effect and a voice can play at the same time.
//
//     AudioController::playSound(mediaID, false);
//
// PagedTextControl creates the buttons and the progress bar for a voice, and passes them to
// `setVoiceControls`. AudioController then updates them.
#pragma once

#include "core/lifetime.h"
#include "platform/callback.h"
#include "platform/text.h"

class Button;
class HorizontalSlider;

class AudioController {
public:
    static constexpr int SOUND_VO = 67, SOUND_FX = 68, SOUND_MUSIC = 69;

    // Downloads the list of the story's pictures and sounds, and then runs `done` with the server's Answer.
    // Later calls in the same play just run `done`, without an Answer. If the download fails, runs `failed`,
    // and the next call tries again.
    static void InitAudioController(const Callback& done, const Callback& failed = {});

    // Plays a sound, and stops the current sound of the same kind: music, effect or voice. If
    // `isConversation` is true, a voice has the volume that the player has set for conversations.
    //
    // A voice that is requested twice in a row doesn't start again. If it isn't playing any more, it waits
    // until the player clicks "play".
    static void soundRequest(const Text& mediaID, bool loop = false, bool isConversation = false);
    // Plays a sound for a script. Unlike `soundRequest`, this function always starts a voice from the
    // beginning.
    static void playSound(const Text& mediaID, bool loop);
    // Stops the voice that reads a text aloud. Call this when the text has left the screen. The voice goes on
    // if a script has requested it later than the text did.
    static void stopReading();
    // Stops the sounds of one kind: "music", "sfx" or "voice". "all" stops all sounds. Sounds that are still
    // loading won't play either.
    static void StopSound(const Text& name);
    // Gives all playing sounds the volumes that the player has set. Call this whenever a volume has changed.
    static void AudioSettingsChanged();
    // Returns the address of a sound's file on the server. Doesn't load the file.
    static Text preloadSoundAsset(const Text& mediaID);

    static void setVoiceControls(const Ref<Button>& play, const Ref<Button>& pause, const Ref<Button>& replay,
                                 const Ref<HorizontalSlider>& bar);
    static void pauseVoiceOver();
    static void playVoiceOver();
    static void repeatVoiceOver();
    // Moves the progress bar back to its start. Call this when a text with a voice is shown. If the voice is
    // already playing or paused, the bar keeps its place.
    static void VOSlider_Reset();

private:
    static void libraryLost(const Callback& failed);
    static inline OfPlay<bool> isInitialised = false;
};
