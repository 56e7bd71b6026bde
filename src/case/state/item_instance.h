// An item or a topic in a play: where it lies or whether it is carried, who found it, and which of its
// scripts run next.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class ItemInstance : public Object {
public:
    Text caseinstanceid, itemid;
    Text currentTakeState, currentUseState, currentCombineState, currentGiveShowState, currentDropState;
    bool knownToSleuths = false;
    int ishidden = 0;                        // status: Item::IS_IN_WORLD, Item::IS_HIDDEN and so on
    Text sleuthdiscoveredid, datediscovered; // saved, but never used by the game
    Text currentlocationid;                  // "0" if the item is at no location
    Text foundlocationid;                    // where the item was last picked up
    bool ininventory = false;

    static inline OfPlay<Registry<ItemInstance>> itemInstanceDictionary;
    static void setItemInstance(const Ref<ItemInstance>& row) {
        itemInstanceDictionary.add(row->itemid, row);
    }
    static Ref<ItemInstance> getItemInstanceByID(const Text& id) { return itemInstanceDictionary.find(id); }
    static void readSection(const Json& rows);

    static const RecordKind<ItemInstance> kind;
};

// Saves an item. When the server has answered, the inventory is redrawn if it is open.
class UserItemInstanceUpdate : public RecordSave<ItemInstance> {
    void applyEcho(Answer& answer) override;
};

// Drops all items whose `ininventory` is true, and leaves them at one location.
//
// When you create the call, it makes a list of these items. The game drops the items in this list when the
// server has answered, or earlier if you call `dropAtOnce`.
//
// Send the call right after you create it. The server doesn't get the list: it drops all items that are
// in the inventory when the call is sent. If the player took another item in between, only the server would
// drop it.
class UserItemInstanceDropAllUpdate : public PlayCall {
public:
    UserItemInstanceDropAllUpdate()
        : PlayCall("user/userItemInstanceDropAllUpdate.php", "updateItemInstanceDropAll") {}
    void build(const Text& dropLocationID);
    void dropAtOnce();

private:
    void applyAlways(Answer& answer) override;
    void drop(const Text& itemID);

    Text dropLocationID;
    std::vector<Text> carried;
};
