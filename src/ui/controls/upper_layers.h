// Functions that the controls need from the screens of a play. play/for_lower_layers.cpp defines them.
#pragma once

#include "platform/display.h"

namespace UpperLayers {

// Opens the window of an entity, such as a person or an item. Runs when the player clicks a link to it.
void openLink(int entityKind, const Text& id);
// Makes a small card appear while the pointer is over the display `over`. The card describes an entity, such
// as a person or an item.
void showCardOnHover(const Ref<Display>& over, int entityKind, const Text& id);

// Returns the width that the buttons in the corners of a play's screen take up at each side. 0 outside a
// play.
double cornerButtonsWidth();
bool areCornerMenusOff();

} // namespace UpperLayers
