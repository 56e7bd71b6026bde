// Functions of the navigation bar that the clock and the score need. play/for_lower_layers.cpp defines them.
// They do nothing while no play is on the screen. The functions that script commands need are in
// script/commands/upper_layers.h.
#pragma once

namespace UpperLayers {

// Redraws the story's clock in the navigation bar.
void refreshTime();
// Shows by how much the score has changed, and after a moment the new score.
void updateScore(double amount);

} // namespace UpperLayers
