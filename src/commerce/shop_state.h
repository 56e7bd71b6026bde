// Functions that bring the game's records of what the player owns up to date: rights to stories, copies to
// give away, and carts.
#pragma once

#include "platform/callback.h"

namespace ShopState {

// Downloads again what the player owns, redraws the screens that show it, and then runs `whenRead`. Call this
// after every change: a payment, a gift, an accepted right.
void reload(const Callback& whenRead = {});

// Asks the server in the background whether the player owns something new, and if so, does the same as
// `reload`. An order can still be paid in the browser when the game no longer waits for it, and a friend
// can give a story. So every screen that shows what the player owns calls this when it opens.
void checkForChanges();

} // namespace ShopState
