/*
 * Describes how an item's record is read and saved, and drops the whole inventory with one call.
 * That call notes the ids of the carried items when it is built, and later changes each record
 * through `drop`. It keeps ids rather than records, so each drop works on the record that the
 * registry holds at that moment. Both kinds of calls ask for the inventory to be redrawn after the
 * records have changed.
 */
#include "case/state/item_instance.h"

#include "case/model/text_entity.h"
#include "case/state/upper_layers.h"

namespace {

using Row = ItemInstance;
// The spellings of one field can differ in more than their small letters: `foundlocationid` has
// "foundLocationId" in third place, but "foundLocationID" in the first and fourth. Don't make them
// uniform.
constexpr SavedColumn<Row> columns[] = {
    {&Row::caseinstanceid, {"caseInstanceID", "caseinstanceid", "caseInstanceID", "caseInstanceID"}},
    {&Row::itemid, {"itemID", "itemid", "itemID", "itemID"}},
    {&Row::currentTakeState,
     {"currentTakeState", "currentTakeState", "currentTakeState", "currentTakeState"},
     SentAs::number},
    {&Row::currentUseState,
     {"currentUseState", "currentUseState", "currentUseState", "currentUseState"},
     SentAs::number},
    {&Row::currentCombineState,
     {"currentCombineState", "currentCombineState", "currentCombineState", "currentCombineState"},
     SentAs::number},
    {&Row::currentGiveShowState,
     {"currentGiveShowState", "currentGiveShowState", "currentGiveShowState", "currentGiveShowState"},
     SentAs::number},
    {&Row::currentDropState,
     {"currentDropState", "currentDropState", "currentDropState", "currentDropState"},
     SentAs::number},
    {&Row::knownToSleuths, {"knownToSleuths", "knowntosleuths", "knownToSleuths", "knownToSleuths"}},
    {&Row::ishidden, {"isHidden", "ishidden", "isHidden", "isHidden"}},
    {&Row::sleuthdiscoveredid,
     {"sleuthDiscoveredID", "sleuthdiscoveredid", "sleuthDiscoveredID", "sleuthDiscoveredID"}},
    {&Row::datediscovered, {"dateDiscovered", "datediscovered", "dateDiscovered", "dateDiscovered"}},
    {&Row::currentlocationid,
     {"currentLocationID", "currentlocationid", "currentLocationID", "currentLocationID"}},
    {&Row::foundlocationid, {"foundLocationID", "foundlocationid", "foundLocationId", "foundLocationID"}},
    {&Row::ininventory, {"inInventory", "ininventory", "inInventory", "inInventory"}},
};

} // namespace

// No `rule` is given here, unlike for clues and events, so the default of `RecordKind` applies.
const RecordKind<Row> ItemInstance::kind = {
    .entityType = TextEntity::ITEM,
    .id = &Row::itemid,
    .play = &Row::caseinstanceid,
    .columns = columns,
    .phpFile = "user/userItemInstanceUpdate.php",
    .systemCall = "updateItemInstance",
    .echoVariable = "userItemInstances",
    .storeEcho = setItemInstance,
};

void ItemInstance::readSection(const Json& rows) { kind.fill(itemInstanceDictionary, rows); }

void UserItemInstanceUpdate::applyEcho(Answer& answer) {
    // Let the base class handle the rows first, so that the redrawn inventory shows their values.
    // An answer without rows causes no redraw.
    RecordSave::applyEcho(answer);
    if (answer.json(Row::kind.echoVariable).size() > 0) UpperLayers::redrawInventory();
}

void UserItemInstanceDropAllUpdate::build(const Text& locationID) {
    dropLocationID = locationID;
    // The list is fixed here. An item that is taken later isn't in it, and so this call won't
    // change its record.
    for (const auto& item : Row::itemInstanceDictionary)
        if (item->ininventory) carried.push_back(item->itemid);
    savesEntity(TextEntity::ITEM, "0");
    saves = group;
    sent = {{"caseInstanceID", play}, {"dropLocationID", dropLocationID}};
}

void UserItemInstanceDropAllUpdate::drop(const Text& itemID) {
    auto item = Row::getItemInstanceByID(itemID);
    // The record may be gone by the time the answer comes. `foundlocationid` stays as it was,
    // because a drop doesn't change where the item was picked up.
    if (!item) return;
    item->ininventory = false;
    item->currentlocationid = dropLocationID;
}

// `carried` isn't emptied, so `applyAlways` goes through the same items again. For an item that
// hasn't changed since, this sets the same two values once more. The inventory isn't redrawn here,
// but only after the answer.
void UserItemInstanceDropAllUpdate::dropAtOnce() {
    for (const Text& id : carried) drop(id);
}

void UserItemInstanceDropAllUpdate::applyAlways(Answer&) {
    // `carried` lists the items that were in the inventory when this call was created. The sleuth has dropped
    // them, so change their records. Skip an item if a later save of it is under way, because the sleuth may
    // have taken the item again since then.
    for (const Text& id : carried)
        if (!isSavedAgain(entityRecord(TextEntity::ITEM, id))) drop(id);
    // This depends on the list, not on the drops: the redraw also happens if every item was
    // skipped.
    if (!carried.empty()) UpperLayers::redrawInventory();
}
