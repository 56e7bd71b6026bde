// What logging in asks of higher layers.
#pragma once

namespace UpperLayers {

// The login chain anew, in another language; and from the session on, after a login has stored one. In app/.
void startAgain();
void goOnWithNewSession();

bool isHubShown();

} // namespace UpperLayers
