// The shop's sections of the catalogue. Each takes the place of what was read before.
#pragma once

#include "core/json.h"

void readCarts(const Json& rows);
void readCartItems(const Json& rows);
void readGifts(const Json& rows);
void readWishes(const Json& rows);
void readTips(const Json& rows);
void readPlans(const Json& rows);
void readKeyPacks(const Json& rows);
