// What the records of a play ask of scripts and screens. Who calls has changed and saved its records before,
// so the screens do nothing when they aren't open.
#pragma once

#include "platform/callback.h"
#include "platform/text.h"

class InGameScript;

namespace UpperLayers {

// Runs a state's script through the queue, or a text at once, outside it. In script/.
void runInGameScript(const Ref<InGameScript>& script, const Callback& whenDone);
void executeScript(const Text& script);

// What is carried has changed.
void redrawInventory();
// Fills the open list anew if it lists this kind.
void resetEntityList(int entityKind);
// Something has become known: all of it within three seconds gives one alert.
void runNotificationCheck();

} // namespace UpperLayers
