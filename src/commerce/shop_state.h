// What the player owns: rights on stories, copies to give away, and what lies in the carts and is ordered.
#pragma once

#include "platform/callback.h"

namespace ShopState {

// The one step after whatever has changed any of it: a payment, a gift, a right that was accepted. All of it
// is read anew, and the screens that show it are drawn anew. Then it calls.
void readAnew(const Callback& whenRead = {});

// An order can be paid in the browser when nobody waits for that any more, and a friend can give a story.
// Whatever shows what the player owns asks when it opens. Nobody waits for the answer.
void checkForChanges();

} // namespace ShopState
