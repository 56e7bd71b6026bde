// Creates an account with the user name that a web page has passed to the game. Only tests use this, because
// this version of the game has no web page. Does nothing if a session is already stored on the device.
//
// The game goes on loading while the server creates the account. If the account isn't ready in time, the game
// begins with a guest account.
#pragma once

#include "platform/text.h"

void signUpFromPage(const Text& username);
