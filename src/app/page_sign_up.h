// Creates an account with a user name that the web page around the game has passed on. This happens while the
// game starts as usual. The next session that the game opens is that of the new account.
#pragma once

#include "platform/text.h"

void signUpFromPage(const Text& username);
