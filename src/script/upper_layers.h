// Functions of the navigation bar that the clock and the score need. play/for_lower_layers.cpp defines them.
// They do nothing while no play is on the screen. script/commands/upper_layers.h has those that commands
// need.
#pragma once

namespace UpperLayers {

// Redraws the story's clock in the navigation bar.
void refreshTime();
// Shows the change beside the score for a moment, and then the new score.
void updateScore(double amount);

} // namespace UpperLayers
