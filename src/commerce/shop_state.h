// Functions that update the game's records of what the player owns: rights to stories, copies to give away,
// and carts.
#pragma once

#include "platform/callback.h"

namespace ShopState {

// Downloads again what the player owns: rights to stories, copies to give away, and carts. Redraws the
// screens that show this, and then runs `whenRead`. If the download fails, `whenRead` doesn't run. Call this
// after everything that changes what the player owns, such as a payment or a gift.
void reload(const Callback& whenRead = {});

// Asks the server in the background whether the player owns something new, and if so, runs `reload`. Call
// this when a screen opens that shows what the player owns. For example, a friend may have given the player a
// story.
void checkForChanges();

} // namespace ShopState
