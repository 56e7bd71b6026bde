// Functions that update the game's records of what the player owns: rights to stories, copies to give away,
// and carts.
#pragma once

#include "platform/callback.h"

namespace ShopState {

// Downloads again what the player owns: rights to stories, copies to give away, and carts. Redraws the
// screens that show this, and then runs `whenRead`. If the download fails, `whenRead` doesn't run. Call this
// when the game's records may be out of date, for example after a payment or a gift.
void reload(const Callback& whenRead = {});

// Asks the server in the background whether the player has got a new story, for example from a friend, or has
// paid for an order. If so, and if the hub is still open, runs `reload`. Does nothing for a guest. Call this
// when a screen opens that shows what the player owns.
void checkForChanges();

} // namespace ShopState
