// Functions that ui/theme/ calls when it loads or changes a theme, but that other layers define. ui/theme/
// must not include the headers of those layers.
#pragma once

#include "platform/text.h"

namespace Global {

// Shows what the game is doing on the splash, the screen that covers the stage while something loads. Does
// nothing if there has been no splash yet. Defined in ui/loading/.
void loadingTextDisplay(const Text& text);

} // namespace Global

namespace UpperLayers {

// Lays out the screen of the play for the size of the window. Does nothing if no play is open. Defined in
// play/.
void layOutCaseScreen();
// Builds the screen of the play again, as when a play is opened. Does nothing if no play is open. Defined in
// play/.
void startAgainForTheme();

} // namespace UpperLayers
