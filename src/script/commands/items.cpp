// Script commands for items and topics: where they are, and what the sleuth carries and can carry.
#include "case/model/case_sleuth.h"
#include "case/model/item.h"
#include "case/model/journal_action.h"
#include "case/model/map/location.h"
#include "case/state/carrying.h"
#include "case/state/item_instance.h"
#include "case/state/journal_entry.h"
#include "case/state/location_instance.h"
#include "core/current_play.h"
#include "script/allowance.h"
#include "script/commands.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"

namespace {

using LuaScriptUtility::runCommand;

// For questions that need only the story's definition of an item. Callers look for the play's
// record themselves, so they can still answer if there is none.
Ref<Item> definitionOf(const Text& id) {
    auto item = Item::getItemById(id);
    if (!item) TRACE("Returning: null item.");
    return item;
}

// Pairs the story's definition of an item with its record in this play. The pair counts as false
// if either is missing, so callers test it once and may then use both parts.
auto itemOf(const Text& id) {
    return both(Item::getItemById(id), ItemInstance::getItemInstanceByID(id), "item", "Returning: ");
}

Text sleuthsPlace() { return Location::resolveForGroupedLocations(Global::sleuthToPlayAs->locationId); }

// --- where items are ---

void takeOutOfWorld(int status, const char* trace, const Text& id) {
    auto item = itemOf(id);
    if (!item) return;
    TRACE(trace, item.definition->itemInternalName, " item.");
    // The table of commands supplies `status`, so hiding, losing and destroying an item differ
    // only in this value and the trace.
    item.instance->ishidden = status;
    // "0" stands for no location. `isItemInWorld` then returns 0, and so does `getItemLocation`.
    item.instance->currentlocationid = "0";
    item.instance->ininventory = false;
    // Comes after the last change, because `save` is handed the record as it is now.
    Carrying::save(*item.instance);
}

// Goes further than `takeOutOfWorld`: the item also becomes unknown and loses its discoverer. The
// location in the record stays as it was, and `isItemInWorld` goes by that.
void removeFromInventory(const Text& id) {
    auto item = itemOf(id);
    if (!item) return;
    TRACE("Removing: ", item.definition->itemInternalName, " item from inventory.");
    item.instance->knownToSleuths = false;
    item.instance->sleuthdiscoveredid = "0";
    item.instance->ishidden = Item::IS_IN_WORLD;
    item.instance->ininventory = false;
    Carrying::save(*item.instance);
}

void moveItem(const Text& id, const Text& locationID) {
    auto item = itemOf(id);
    if (!item) return;
    TRACE("Moveing: ", item.definition->itemInternalName, " item to ", locationID, " location.");
    item.instance->currentlocationid = orNone(locationID);
    // Also brings back an item that was hidden, missing or destroyed. Whether the player knows the
    // item doesn't change.
    item.instance->ishidden = Item::IS_IN_WORLD;
    item.instance->ininventory = false;
    Carrying::save(*item.instance);
}

// Returns the location's id as a number. 0 means either that the item wasn't found or that it has
// no location.
int getItemLocation(const Text& id) {
    auto item = itemOf(id);
    if (!item) return 0;
    const Text& place = item.instance->currentlocationid;
    TRACE(item.definition->itemInternalName, " location: ", Location::getLocationNameByID(place), ".");
    return wholeNumber(leadingInteger(place));
}

int isItemInWorld(const Text& id) {
    auto item = itemOf(id);
    if (!item) return 0;
    // Only the location counts, not `ishidden`. For example, "12" gives true, and the "0" that
    // `takeOutOfWorld` writes gives false.
    const bool liesSomewhere = leadingInteger(item.instance->currentlocationid) != 0;
    TRACE("Item ", item.definition->itemInternalName, liesSomewhere ? " is in world." : " is not in world.");
    return liesSomewhere;
}

// The answer comes from `Carrying::isCarried` alone. The item's record affects only the wording of
// the trace.
int isItemInInventory(const Text& id) {
    auto item = definitionOf(id);
    if (!item) return 0;
    const int isCarried = Carrying::isCarried(id);
    TRACE(ItemInstance::getItemInstanceByID(id) ? "Item is in inventory: " : "Item is not in inventory: ",
          isCarried, " for ", item->itemInternalName, " item.");
    return isCarried;
}

// Reads one field, which the table of commands chooses with a pointer to the member.
// `isItemHidden` thus returns the stored state number itself, not just 0 or 1, while `isItemKnown`
// reads a bool.
template <class V> int fieldOf(V ItemInstance::*field, const char* meaning, const Text& id) {
    auto item = definitionOf(id);
    if (!item) return 0;
    auto record = ItemInstance::getItemInstanceByID(id);
    TRACE("Item ", item->itemInternalName, record ? " is " : " is not ", meaning);
    // An item without a record in this play gives 0, as does an id that the story doesn't have.
    return record ? (*record).*field : 0;
}

int isItemInCombineArray(const Text& id) {
    auto item = definitionOf(id);
    if (!item) return 0;
    // Compares ids as text, so the script must write the id exactly as the array holds it.
    const bool isIn = std::ranges::count(Switches::m_itemsInCombineArray, id) > 0;
    TRACE("Item ", item->itemInternalName, isIn ? " is in" : " is not in", " Combine Array.");
    return isIn;
}

int getItemCombineArrayLength() {
    const int count = int(Switches::m_itemsInCombineArray.size());
    TRACE("Returning: ", count, " in combine array.");
    return count;
}

// --- carrying ---

double getCurrentMaximumCarryAdjust() {
    TRACE("Returning: ", Global::sleuthToPlayAs->maxCarryAdjust, " carry adjust.");
    return Global::sleuthToPlayAs->maxCarryAdjust;
}

// Takes the sleuth as a parameter because the change may concern another member of the party than
// the one being played. The new value is set first, since the server call is built from this
// record.
void saveAdjustment(SleuthInstance& sleuth, double adjustment) {
    sleuth.maxCarryAdjust = adjustment;
    make<SvrSleuthInstanceUpdate>(sleuth)->runServerCall();
}

void setCurrentMaximumCarryAdjust(double value) {
    TRACE("Current Carry Adjust=", Global::sleuthToPlayAs->maxCarryAdjust, " New Carry Adjust=", value);
    saveAdjustment(*Global::sleuthToPlayAs, value);
}

// The table of commands supplies `sign`. With 10 before and an amount of 5, incrementing (1.0)
// gives 15 and decrementing (-1.0) gives 5. A negative amount works the other way round, and the
// result isn't limited.
void changeAdjustment(double sign, int amount) {
    const double before = Global::sleuthToPlayAs->maxCarryAdjust, after = before + sign * amount;
    TRACE("Current Carry Adjust=", before, " Input Value=", amount, " New Carry Adjust=", after);
    saveAdjustment(*Global::sleuthToPlayAs, after);
}

// Needs the sleuth, its terms in this case and its record in the party. If one is missing, a trace
// names it and nothing changes. The value replaces the old adjustment instead of adding to it.
void setCurrentMaximumCarryAdjustOfAvatar(const Text& sleuthID, double value) {
    if (!Sleuth::getSleuthByID(sleuthID)) return TRACE("AvatarID not found.");
    auto terms = CaseSleuth::CaseSleuthDictionary.find(sleuthID);
    if (!terms) return TRACE("CaseSleuth not found.");
    TRACE("Current Carry Adjust=", terms->MaxCarry, " New Carry Adjust=", value);
    auto member = SleuthInstance::party.first(&SleuthInstance::sleuthId, sleuthID);
    if (!member) return TRACE("SleuthInstance not found.");
    saveAdjustment(*member, value);
}

// Returns whether the sleuth can carry this item in addition to everything else. If not, a box tells the
// player so.
bool checkWeight(const Item& item) {
    const bool isTooHeavy = !Carrying::canAlsoCarry(item.weight);
    // The order matters: `countWindow` runs only for an item that is too heavy, so one that fits
    // uses up nothing. If it returns false, the box stays away, but the item is still refused.
    if (isTooHeavy && Allowance::countWindow("too heavy")) UpperLayers::showItemIsTooHeavyDialog();
    return !isTooHeavy;
}

// Not a silent question: through `checkWeight`, it can open the box for the player. An item that
// isn't found gives 0.
int isAbleToCarryItem(const Text& id) {
    auto item = itemOf(id);
    return item && checkWeight(*item.definition);
}

void putItemInInventory(const Text& id) {
    auto item = itemOf(id);
    if (!item) return;
    TRACE("Putting: ", item.definition->itemInternalName, " item in inventory.");
    // Checked before the record is touched, so a refused item keeps its state and gets no line in
    // the journal.
    if (!checkWeight(*item.definition)) return;
    auto& record = *item.instance;
    record.ishidden = Item::IS_IN_WORLD;
    record.sleuthdiscoveredid = Global::sleuthToPlayAs->sleuthInstanceId;
    record.datediscovered = "1";
    // The fields above are set first, because `take` receives the record with them.
    Carrying::take(record);
    Switches::action.continueAfterScript = true;
    Global::logAction(JournalAction::ACTION_OBTAINED, TextEntity::ITEM, id);
}

// --- dropping ---

void dropItem(const Text& id, const Text& locationID) {
    // `withRandomItem` runs this command with the item's id alone, so the location must remain
    // optional.
    if (auto item = itemOf(id)) Carrying::drop(*item.instance, orNone(locationID));
}

// Works through commands by name, so the picked item is treated just as if a script had called
// `command` with its id.
void withRandomItem(const char* command, const char* verb) {
    std::vector<Ref<Item>> carried;
    // Goes through all the story's items. The record is checked first, so the command runs only
    // for items that have one.
    for (const auto& item : Item::itemsDictionary)
        if (ItemInstance::getItemInstanceByID(item->itemID) &&
            runCommand("isItemInInventory", {item->itemID}))
            carried.push_back(item);
    // Must return here: with no items, the range below would be 0 to -1, and there would be
    // nothing to pick.
    if (carried.empty()) return TRACE("Inventory is empty, nothing to ", verb, ".");
    // Positions start at 0, so three carried items give the range 0 to 2. `at` throws an exception
    // if the number is outside the list.
    auto picked = carried.at(wholeNumber(runCommand("getRandomNumber", {0, int(carried.size()) - 1})));
    TRACE("Picked item ", picked->name(), " to ", verb, ".");
    runCommand(command, {picked->itemID});
}

// Drops a random item only if the sleuth's place has both a definition and a record. The place
// serves just as this condition; it isn't passed to `dropItem`.
void placeRandomInventoryItem() {
    const Text here = sleuthsPlace();
    if (both(Location::getLocationByID(here), LocationInstance::getLocationInstanceById(here), "item",
             "Returning: "))
        withRandomItem("dropItem", "drop");
}

} // namespace

// Values after a function fill its first parameters, as `status` and `trace` for `takeOutOfWorld`.
// Be careful when renaming entries: `withRandomItem` runs `isItemInInventory`, `hideItem` and
// `dropItem` by these names, and the compiler can't notice a mismatch.
Commands itemCommands() {
    return {
        {"hideItem", {takeOutOfWorld, Item::IS_HIDDEN, "Hiding: "}},
        {"itemStatusMissing", {takeOutOfWorld, Item::IS_MISSING, "Making state missing: "}},
        {"itemStatusDestroyed", {takeOutOfWorld, Item::IS_DESTROYED, "Making state destroyed: "}},
        {"removeFromInventory", removeFromInventory},
        {"moveItem", moveItem},
        {"getItemLocation", getItemLocation},
        {"isItemInWorld", isItemInWorld},
        {"isItemInInventory", isItemInInventory},
        {"isItemHidden", {fieldOf<int>, &ItemInstance::ishidden, "hidden."}},
        {"isItemKnown", {fieldOf<bool>, &ItemInstance::knownToSleuths, "known."}},
        {"isItemInCombineArray", isItemInCombineArray},
        {"getItemCombineArrayLength", getItemCombineArrayLength},
        {"getCurrentMaximumCarryAdjust", getCurrentMaximumCarryAdjust},
        {"setCurrentMaximumCarryAdjust", setCurrentMaximumCarryAdjust},
        {"incrementMaximumCarryAdjust", {changeAdjustment, 1.0}},
        {"decrementMaximumCarryAdjust", {changeAdjustment, -1.0}},
        {"setCurrentMaximumCarryAdjustOfAvatar", setCurrentMaximumCarryAdjustOfAvatar},
        {"isAbleToCarryItem", isAbleToCarryItem},
        {"putItemInInventory", putItemInInventory},
        {"dropItem", dropItem},
        {"dropAllItems", Carrying::dropAll},
        {"hideRandomInventoryItem", {withRandomItem, "hideItem", "hide"}},
        {"dropRandomInventoryItem", {withRandomItem, "dropItem", "drop"}},
        {"placeRandomInventoryItem", placeRandomInventoryItem},
    };
}
