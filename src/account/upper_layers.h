// Functions that logging in needs, but that only higher layers can provide. app/ and hub/ define them.
#pragma once

namespace UpperLayers {

// `startAgain` restarts the whole game, so that it loads its texts in another language. `goOnWithNewSession`
// loads the data of the user and shows the hub again, after a login has started a new session.
void startAgain();
void goOnWithNewSession();

bool isHubShown();

} // namespace UpperLayers
