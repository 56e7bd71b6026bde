// Functions that store what the catalogue says about the shop. Each of them replaces the records that were
// there before.
#pragma once

#include "core/json.h"

void readCarts(const Json& rows);
void readCartItems(const Json& rows);
void readGifts(const Json& rows);
void readWishes(const Json& rows);
void readTips(const Json& rows);
void readPlans(const Json& rows);
void readKeyPacks(const Json& rows);
