// Plays the sounds of a story by their media ids. Music, an effect and a voice can play at the same time,
// each in the volume that the player has set.
//
//     AudioController::playSound(mediaID, false);
//
// PagedTextControl shows the buttons and the progress bar for the voice that reads a text aloud, and hands
// them over with `setVoiceControls`.
#pragma once

#include "core/lifetime.h"
#include "platform/callback.h"
#include "platform/text.h"

class Button;
class HorizontalSlider;

class AudioController {
public:
    static constexpr int SOUND_VO = 67, SOUND_FX = 68, SOUND_MUSIC = 69;

    // Downloads the list of the story's pictures and sounds, once in each play. Then runs `done` with the
    // server's Answer, or `failed` if the download fails. Later calls run `done` at once, without an Answer;
    // after a failure, the next call tries again.
    static void InitAudioController(const Callback& done, const Callback& failed = {});

    // Plays a sound. It replaces the current sound of the same kind: music, effect or voice. A voice isn't
    // restarted if it was also the last one that was requested: it reads on, or the player can start it with
    // the play button. If `isConversation` is true, a voice has the volume that the player has set for
    // conversations.
    static void soundRequest(const Text& mediaID, bool loop = false, bool isConversation = false);
    // Plays a sound for a script. Unlike `soundRequest`, this also restarts the voice that was requested
    // last. A voice that is started here goes on when a text leaves the screen.
    static void playSound(const Text& mediaID, bool loop);
    // Stops the voice of a text that has left the screen. If a script has started a voice since then, that
    // voice goes on.
    static void stopReading();
    // Stops the sounds of one kind: "music", "sfx", "voice" or "all". Those that are still loading won't
    // play.
    static void StopSound(const Text& name);
    // Gives all playing sounds the volumes that the player has set. Call this whenever a volume has changed.
    static void AudioSettingsChanged();
    // Returns the address of a sound's file on the server.
    static Text preloadSoundAsset(const Text& mediaID);

    static void setVoiceControls(const Ref<Button>& play, const Ref<Button>& pause, const Ref<Button>& replay,
                                 const Ref<HorizontalSlider>& bar);
    static void pauseVoiceOver();
    static void playVoiceOver();
    static void repeatVoiceOver();
    // Moves the progress bar back to its start. Does nothing while the voice is playing or paused, because
    // the text may only have been redrawn.
    static void VOSlider_Reset();

private:
    static void libraryLost(const Callback& failed);
    static inline OfPlay<bool> isInitialised = false;
};
