// Functions that the shop needs from the hub. hub/for_lower_layers.cpp defines them.
#pragma once

namespace UpperLayers {

// Redraws the hub, the open story page, and the windows over them. The player stays in the same place. Does
// nothing outside the hub.
void redrawHub();
// Shows the open story page from its beginning again, without its windows. Does nothing if no story page is
// open.
void redrawCasePage();

} // namespace UpperLayers
