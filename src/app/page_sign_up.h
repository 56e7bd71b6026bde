// Creates an account when the game starts in a web page that passes a user name to it. Does nothing if a
// session is already stored on the device. Phones, tablets and desktops have no such page (see
// core/javascript_wrapper.h).
//
// While the server creates the account, the game goes on loading, and then looks for a session on the device.
// If the account is ready by then, the game finds the account's session there. Otherwise the game begins with
// a guest account, and uses the new account only when it starts again.
#pragma once

#include "platform/text.h"

void signUpFromPage(const Text& username);
