// Functions that lower layers call, but that play/ defines. They do nothing while no play is on the screen.
#pragma once

namespace UpperLayers {

// Draws the buttons in the corners again. One of them shows the portrait of the played sleuth.
void refreshButtons();
// Draws the map again, after something on it has changed.
void refreshMap();
// Shows the map where the played sleuth is, with the sleuth in the middle, and lays out the open screens
// again.
void showSleuth();

} // namespace UpperLayers
