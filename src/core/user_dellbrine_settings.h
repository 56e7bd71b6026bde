// The game as a player has set it up, and what the player owns in it.
#pragma once

#include "core/lifetime.h"
#include "platform/object.h"
#include "platform/text.h"

class UserDellbrineSettings : public Object {
public:
    Text UserID;
    Text LastPlayed;
    Text OfficeID;
    int Keys = 0; // the store's currency
    int MaximumSleuths = 0;
    int locMarkerSize = 0; // on maps: 0 automatic, 1 extra small to 5 extra large
    bool notificationPulseOn = true, notificationAlertsOn = true; // for this session only

    // 1 for yes.
    int ShowNeighbourhoods = 0, ShowToolTips = 0, MaximizeLocationDisplay = 0, largeText = 0;
    int ShowScripts = 0; // to authors, while they play
    int musicMute = 0, soundMute = 0, voMute = 0, voConvoMute = 0;

    // How loud each channel plays, 0 to 10. A muted one is silent and keeps its stored volume, which is what
    // changes, what is saved, and what comes back with the sound.
    int musicVolume() const { return musicMute == 1 ? 0 : storedMusicVolume; }
    int soundVolume() const { return soundMute == 1 ? 0 : storedSoundVolume; }
    int voVolume() const { return voMute == 1 ? 0 : storedVoVolume; }
    int voConvoVolume() const { return voConvoMute == 1 ? 0 : storedVoConvoVolume; }
    int storedMusicVolume = 10, storedSoundVolume = 10, storedVoVolume = 10, storedVoConvoVolume = 10;
};

namespace Global {

// The session user's: a new record with every answer that tells of it, an empty one before.
inline OfSession<Ref<UserDellbrineSettings>> currentUserSettings = make<UserDellbrineSettings>();

} // namespace Global
