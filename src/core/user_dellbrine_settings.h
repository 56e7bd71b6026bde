// A player's settings, such as volumes and the size of markers, and a few things that the player owns in the
// game.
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
    int locMarkerSize = 0; // size of the markers on maps: 0 is automatic, 1 extra small, 5 extra large
    bool notificationPulseOn = true, notificationAlertsOn = true; // never saved

    // These settings are 1 for yes and 0 for no. Only `MaximizeLocationDisplay` has three values, but it is
    // always 0 outside tests. It sets the size of a new context panel, unless the code that opens the panel
    // chooses the size:
    // - 0: all panels are compact.
    // - 1: all panels are large.
    // - 2: only the cards of locations that the player hasn't visited yet are large.
    int ShowNeighbourhoods = 0, ShowToolTips = 0, MaximizeLocationDisplay = 0, largeText = 0;
    int ShowScripts = 0; // shows authors what the scripts of their stories do during a play
    int musicMute = 0, soundMute = 0, voMute = 0, voConvoMute = 0;

    // Return the volume of each kind of sound, from 0 to 10. If the player has muted this kind, the volume is
    // 0. Muting doesn't change the stored volume, so it is back when the player turns the sound on again.
    int musicVolume() const { return musicMute == 1 ? 0 : storedMusicVolume; }
    int soundVolume() const { return soundMute == 1 ? 0 : storedSoundVolume; }
    int voVolume() const { return voMute == 1 ? 0 : storedVoVolume; }
    int voConvoVolume() const { return voConvoMute == 1 ? 0 : storedVoConvoVolume; }
    int storedMusicVolume = 10, storedSoundVolume = 10, storedVoVolume = 10, storedVoConvoVolume = 10;
};

namespace Global {

// The settings of the current user. Until the server has sent them, they have standard values.
inline OfSession<Ref<UserDellbrineSettings>> currentUserSettings = make<UserDellbrineSettings>();

} // namespace Global
