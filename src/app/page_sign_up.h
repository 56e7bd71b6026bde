// The sign-up of a player whom the hosting page names. It runs beside the start, and the next session is the
// new account's.
#pragma once

#include "platform/text.h"

void signUpFromPage(const Text& username);
