// Functions of the navigation bar that the clock and the score need. They do nothing while no play is on the
// screen. play/for_lower_layers.cpp defines them.
#pragma once

namespace UpperLayers {

// Redraws the story's clock in the navigation bar.
void refreshTime();
// Shows by how much the score has changed, and after a moment the new score.
void updateScore(double amount);

} // namespace UpperLayers
