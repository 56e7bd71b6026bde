// Creates an account when the game starts in a web page that passes a user name to it. Does nothing if a
// session is already stored on the device. Phones, tablets and desktops have no such page (see
// core/javascript_wrapper.h).
//
// The session of the new account is stored on the device. The game doesn't wait for it: if the account is
// ready before the game opens the stored session, the player is logged in at once. Otherwise the player is a
// guest until the game starts again.
#pragma once

#include "platform/text.h"

void signUpFromPage(const Text& username);
