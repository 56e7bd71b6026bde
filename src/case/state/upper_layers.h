// What the records of a play need from scripts and screens, which are in higher layers. The callers have
// already changed and saved their records, so the functions for a screen do nothing if it isn't open.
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
// Announces new notifications three seconds from now. Further calls until then add no second alert.
void runNotificationCheck();

} // namespace UpperLayers
