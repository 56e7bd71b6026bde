// What the clock and the score ask of the navigation bar; commands/ has its own file. Nothing happens without
// a case screen.
#pragma once

namespace UpperLayers {

// It draws its clock anew.
void refreshTime();
// It shows an amount beside the score, and then the new score.
void updateScore(double amount);

} // namespace UpperLayers
