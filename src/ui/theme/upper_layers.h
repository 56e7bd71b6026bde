// What a change of the theme asks of higher layers.
#pragma once

#include "platform/text.h"

namespace Global {

// Says on the current splash what is being done. Nothing happens before there is one. In ui/loading/.
void loadingTextDisplay(const Text& text);

} // namespace Global

namespace UpperLayers {

// The case screen, if there is one, is laid out for the size of the window.
void layOutCaseScreen();
// The play opens again at the map.
void startAgainForTheme();

} // namespace UpperLayers
