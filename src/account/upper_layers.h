// Functions that logging in needs, but that only higher layers can provide. app/ and hub/ define them.
#pragma once

namespace UpperLayers {

// Start the game again: `startAgain` from the beginning, in another language; `goOnWithNewSession` from the
// session on, after a login has stored a new one.
void startAgain();
void goOnWithNewSession();

bool isHubShown();

} // namespace UpperLayers
