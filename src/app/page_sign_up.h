// Creates an account when the game starts in a web page that passes a user name to it. Does nothing if a
// session is already stored on the device. Phones, tablets and desktops have no such page (see
// core/javascript_wrapper.h).
//
// The game goes on loading while the server creates the account. When the account is ready, its session is
// stored on the device. If the game has looked for a stored session before that, the player is a guest until
// the game starts again.
#pragma once

#include "platform/text.h"

void signUpFromPage(const Text& username);
