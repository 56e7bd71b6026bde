// Functions that the controls need from the screens of a play. play/for_lower_layers.cpp defines them.
#pragma once

#include "platform/display.h"

namespace UpperLayers {

// `openLink` opens the window of an entity, after a click on a link to it. `showCardOnHover` makes a display
// show an entity's card while the pointer is over it.
void openLink(int entityKind, const Text& id);
void showCardOnHover(const Ref<Display>& over, int entityKind, const Text& id);

// Returns how far the corner buttons of a play reach from the edge into the screen; 0 outside a play.
double cornerButtonsWidth();
// Returns whether a screen has switched off the corner buttons.
bool areCornerMenusOff();

} // namespace UpperLayers
