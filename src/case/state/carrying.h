// What the played sleuth carries, and what lies at their location. Always use these functions to take or drop
// an item, because they also save the item's record and redraw the map.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <vector>

class ItemInstance;

namespace Carrying {

// The ids of the items in the crafting bin, where the player combines items. The sleuth still carries these
// items, but they weigh nothing. The id of an item that the sleuth has lost can stay in this list until the
// inventory is next drawn.
inline OfPlay<std::vector<Text>> combineArray;

// Return whether the sleuth carries an item. The sleuth carries all items whose `ininventory` is true.
//
// Amounts, such as money (see `Item::isQuantity`), needn't be picked up: the sleuth carries every amount that
// the player knows, unless the amount lies at a location or is hidden, missing or destroyed.
bool isCarried(const ItemInstance& item);
bool isCarried(const Text& itemID);

bool isOnGround(const Text& itemID);

double getAllInventoryWeight();
double carryCapacity();
// Returns whether the sleuth can carry this weight in addition to everything else.
bool canAlsoCarry(double weight);

// Puts an item into the inventory, and saves the item. Set the item's `sleuthdiscoveredid` before the call,
// because it is saved, too.
void take(ItemInstance& item);
// Leaves an item at a location, and saves it. "0" stands for the location where the sleuth is.
void drop(ItemInstance& item, const Text& locationID = "0");
// Leaves everything that the sleuth carries at the sleuth's location, including counted items such as money.
void dropAll();
void save(const ItemInstance& item);

} // namespace Carrying
