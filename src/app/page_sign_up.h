// Creates an account with a user name from the web page that contains the game. Meanwhile the game starts as
// usual. When it opens its next session, it uses the new account.
#pragma once

#include "platform/text.h"

void signUpFromPage(const Text& username);
