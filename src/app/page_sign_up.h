// Creates an account with a user name that the web page around the game has passed on. This happens while the
// game starts as usual. The account is used from the next session on.
#pragma once

#include "platform/text.h"

void signUpFromPage(const Text& username);
