// What detectives ask of the screens of play, which do nothing without a case screen.
#pragma once

namespace UpperLayers {

// The corner buttons show another portrait.
void refreshButtons();
// The map shows what the play has changed.
void refreshMap();
// The map that the played sleuth stands on, drawn anew with them in the middle, and all that is open over it.
void showSleuth();

} // namespace UpperLayers
