// Functions of scripts and screens that the records of a play need. Scripts and screens are in higher layers.
// If a screen isn't open, its function does nothing, because the records are already changed and saved by
// then.
#pragma once

#include "platform/callback.h"
#include "platform/text.h"

class InGameScript;

namespace UpperLayers {

// Run a script, the first one through the queue of scripts, the second one at once. Defined in script/.
void runInGameScript(const Ref<InGameScript>& script, const Callback& whenDone);
void executeScript(const Text& script);

// Redraws the inventory if it is open, because the sleuth carries something else now.
void redrawInventory();
// Redraws the open list if it shows entities of this kind.
void resetEntityList(int entityKind);
// Shows an alert about new notifications three seconds from now. Further calls until then add no second
// alert.
void runNotificationCheck();

} // namespace UpperLayers
