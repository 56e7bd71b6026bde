// Functions that the controls need from the screens of a play. play/for_lower_layers.cpp defines them.
#pragma once

#include "platform/display.h"

namespace UpperLayers {

// Opens the window of an entity, such as a person or an item. Runs when the player clicks a link to it.
void openLink(int entityKind, const Text& id);
// Makes the display `over` show the card of an entity while the pointer is over it.
void showCardOnHover(const Ref<Display>& over, int entityKind, const Text& id);

// Returns the width that the corner buttons of a play take up at each side of the screen. 0 outside a play.
double cornerButtonsWidth();
// Returns whether a screen has switched off the corner buttons.
bool areCornerMenusOff();

} // namespace UpperLayers
