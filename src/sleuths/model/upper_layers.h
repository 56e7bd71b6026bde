// Functions that lower layers call, but that play/ defines. They do nothing while no play is on the screen.
#pragma once

namespace UpperLayers {

// Draws the buttons in the corners again. One of them shows the portrait of the played sleuth.
void refreshButtons();
void refreshMap();
// Shows the map that the played sleuth is on, usually with the sleuth in the middle. Also redraws the open
// screens, because some of them show who the sleuth is or what is at their location.
void showSleuth();

} // namespace UpperLayers
