// Functions that the shop calls, but that only the hub can define. Their code is in hub/for_lower_layers.cpp.
#pragma once

namespace UpperLayers {

// Redraws the hub, the open story page, and the windows over them. The open tab and the player's inputs stay
// as they are, but the forms for login and registration close if the player isn't a guest any more. Does
// nothing if the hub isn't on the stage.
void redrawHub();
// Redraws the open story page. The page returns to the view with which it opened, and the windows that are
// its children close. Does nothing if no story page is open.
void redrawCasePage();

} // namespace UpperLayers
