// What the controls ask of the screens of play.
#pragma once

#include "platform/display.h"

namespace UpperLayers {

// What a click on a link opens, and the card that it shows under the pointer.
void openLink(int entityKind, const Text& id);
void showCardOnHover(const Ref<Display>& over, int entityKind, const Text& id);

// How far from the left and the upper edge a picture is clear of the corner buttons; 0 outside of play.
double cornerButtonsWidth();
// Whether a screen has switched them off.
bool areCornerMenusOff();

} // namespace UpperLayers
