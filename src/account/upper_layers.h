// Functions that this layer calls, but that only higher layers can define. Their code is in app/ and hub/.
#pragma once

namespace UpperLayers {

// `startAgain` starts the game again, so that it loads its texts in another language. After a login,
// `goOnWithNewSession` loads the data of the user and shows the hub again.
void startAgain();
void goOnWithNewSession();

bool isHubShown();

} // namespace UpperLayers
