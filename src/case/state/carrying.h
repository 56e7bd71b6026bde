// What the played sleuth carries, and what lies where they stand. Who takes or drops a thing for them, the
// player or a script, does it here: its record changes and is saved, and the map shows whether something is
// left.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <vector>

class ItemInstance;

namespace Carrying {

// The crafting bin: what the player has set aside to combine it, until that succeeds. It is still carried,
// but weighs nothing.
inline OfPlay<std::vector<Text>> combineArray;

// What is counted, such as money, is carried as soon as it is known, until it lies somewhere or is gone.
bool isCarried(const ItemInstance& item);
bool isCarried(const Text& itemID);
bool isOnGround(const Text& itemID);

double getAllInventoryWeight();
double carryCapacity();

// The caller has set who found it.
void take(ItemInstance& item);
// "0": where the sleuth stands.
void drop(ItemInstance& item, const Text& locationID = "0");
// Where the sleuth stands.
void dropAll();
void save(const ItemInstance& item);

} // namespace Carrying
