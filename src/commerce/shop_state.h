// Functions that update the game's records of what the player owns: rights to stories, copies to give away,
// and carts.
#pragma once

#include "platform/callback.h"

namespace ShopState {

// Downloads again what the player owns: rights to stories, copies to give away, and carts. Redraws the
// screens that show this, and then runs `whenRead`. If the download fails, `whenRead` doesn't run. Call this
// when the game's records may be out of date, for example after a payment or a gift.
void reload(const Callback& whenRead = {});

// Finds out in the background whether the player's rights or orders have changed, for example after a
// payment. If so, and if the hub is still open, usually downloads again what the player owns. Does nothing
// for a guest. Call this when a screen opens that shows what the player owns.
void checkForChanges();

} // namespace ShopState
