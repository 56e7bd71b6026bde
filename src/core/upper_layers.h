// What this layer asks of higher ones: declared here, defined up there. Each layer that has such wishes has a
// file of this name, so `find src -name upper_layers.h` lists them all. What can be told by a record or a
// display's event needs no line in any of them.
#pragma once

#include "platform/text.h"

namespace Global {

// Raises or removes the maintenance banner, as an answer's `serverStatus` tells; unset without one.
void followServerStatus(const Text& serverStatus);

} // namespace Global

namespace UpperLayers {

// The server could keep nothing of what was sent, for a reason that the player can do something about: its
// text's id. In a play they are told, once.
void tellNothingIsKept(const Text& reasonID);
// A save has been without an answer for some time. In a play they are told, once.
void tellThatSavesWait();

} // namespace UpperLayers
