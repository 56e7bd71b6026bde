// Functions that run scripts or redraw screens. This layer calls them, and higher layers define them. If a
// screen isn't open, its function does nothing.
#pragma once

#include "platform/callback.h"
#include "platform/text.h"

class InGameScript;

namespace UpperLayers {

// Run a script. With `runInGameScript`, the script usually waits in a queue if another one is running. With
// `executeScript`, it runs at once.
void runInGameScript(const Ref<InGameScript>& script, const Callback& whenDone);
void executeScript(const Text& script);

// Redraws the inventory if it is open. Call this when the sleuth has taken or lost something.
void redrawInventory();
// Redraws the open list if it shows entities of this kind.
void resetEntityList(int entityKind);
// Shows an alert about new notifications after three seconds. Further calls during this time do nothing.
void runNotificationCheck();

} // namespace UpperLayers
