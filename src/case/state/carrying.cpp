#include "case/state/carrying.h"

#include "case/model/case_sleuth.h"
#include "case/model/item.h"
#include "case/model/map/location.h"
#include "case/state/item_instance.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/upper_layers.h"

namespace Carrying {

bool isCarried(const ItemInstance& record) {
    const auto item = Item::getItemById(record.itemid);
    const bool isSomewhere = !record.currentlocationid.empty() && record.currentlocationid != "0";
    return record.ininventory || (item && item->isQuantity && record.knownToSleuths && !isSomewhere &&
                                  record.ishidden == Item::IS_IN_WORLD);
}

bool isCarried(const Text& id) {
    const auto record = ItemInstance::getItemInstanceByID(id);
    return record && isCarried(*record);
}

bool isOnGround(const Text& id) {
    const auto record = ItemInstance::getItemInstanceByID(id);
    return Item::getItemById(id) && record && !record->ininventory &&
           Location::resolveForGroupedLocations(record->currentlocationid) ==
               Location::resolveForGroupedLocations(Global::sleuthToPlayAs->locationId);
}

double getAllInventoryWeight() {
    double weight = 0;
    for (const auto& item : Item::itemsDictionary)
        if (isCarried(item->itemID) && std::ranges::count(combineArray, item->itemID) == 0)
            weight += item->weight;
    return weight;
}

double carryCapacity() {
    const auto terms = CaseSleuth::CaseSleuthDictionary.find(Global::sleuthToPlayAs->sleuthId);
    return Global::sleuthToPlayAs->maxCarryAdjust + (terms ? terms->MaxCarry : 0);
}

bool canAlsoCarry(double weight) {
    // Allow a little more, because the computer rounds: for it, 3.7 + 5.9 + 0.4 is slightly more than 10.
    constexpr double ROUNDING = 1e-6;
    return getAllInventoryWeight() + weight <= carryCapacity() + ROUNDING;
}

void take(ItemInstance& item) {
    // Remove the item from the crafting bin, where the player puts items to combine them. An item that the
    // sleuth has lost can still be in the bin.
    std::erase(combineArray, item.itemid);
    item.knownToSleuths = true;
    item.foundlocationid = std::exchange(item.currentlocationid, "0");
    item.ininventory = true;
    save(item);
}

void drop(ItemInstance& item, const Text& locationID) {
    item.knownToSleuths = true;
    item.sleuthdiscoveredid = Global::sleuthToPlayAs->sleuthId;
    item.currentlocationid = Location::resolveForGroupedLocations(
        locationID == "0" ? Global::sleuthToPlayAs->locationId : locationID);
    item.ininventory = false;
    save(item);
}

void dropAll() {
    auto call = make<UserItemInstanceDropAllUpdate>(
        Location::resolveForGroupedLocations(Global::sleuthToPlayAs->locationId));
    call->dropAtOnce();
    call->runServerCall();
    UpperLayers::refreshMap();
    // The call above drops only items whose `ininventory` is true. For counted items, such as money, it can
    // be false although the sleuth carries them (see `isCarried`). Drop these items now.
    for (const auto& item : Item::itemsDictionary)
        if (isCarried(item->itemID)) drop(*ItemInstance::getItemInstanceByID(item->itemID));
}

void save(const ItemInstance& item) {
    make<UserItemInstanceUpdate>(item)->runServerCall();
    UpperLayers::refreshMap();
}

} // namespace Carrying
