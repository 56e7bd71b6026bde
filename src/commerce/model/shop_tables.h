// Functions that read the shop's records, such as the user's carts, from the server's answer. Each function
// replaces all old records. `rows` is the part of the answer with the new ones.
#pragma once

#include "core/json.h"

void readCarts(const Json& rows);
void readCartItems(const Json& rows);
void readGifts(const Json& rows);
void readWishes(const Json& rows);
void readTips(const Json& rows);
void readPlans(const Json& rows);
void readKeyPacks(const Json& rows);
