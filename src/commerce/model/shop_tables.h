// Functions that read the shop's part of the catalogue, such as the user's carts. `rows` is a list in the
// server's answer. Each function removes the old records before it stores the new ones.
#pragma once

#include "core/json.h"

void readCarts(const Json& rows);
void readCartItems(const Json& rows);
void readGifts(const Json& rows);
void readWishes(const Json& rows);
void readTips(const Json& rows);
void readPlans(const Json& rows);
void readKeyPacks(const Json& rows);
