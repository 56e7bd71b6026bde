// Functions that core/ calls, but that higher layers (folders of src/) define. core/ must not include the
// headers of higher layers.
//
// Add a function only if neither of these ways works:
// - core/ changes a record that the higher layer reads anyway.
// - The higher layer listens for an event of a display.
#pragma once

#include "platform/text.h"

namespace Global {

// Shows or removes the banner that announces maintenance. `serverStatus` is the variable of that name in a
// server's answer. If it is unset, the banner is removed.
void followServerStatus(const Text& serverStatus);

} // namespace Global

namespace UpperLayers {

// Tells the player that the server can't save anything now. `reasonID` is the id of the text that says why,
// and what the player can do. The message appears only in a play. Until the player leaves it, the message
// doesn't appear again for the same reason.
void tellNothingIsSaved(const Text& reasonID);
// Tells the player that the game has been trying to save something for at least ten seconds. The message
// appears only in a play, and only once until the player leaves it.
void tellThatSavesWait();

} // namespace UpperLayers
