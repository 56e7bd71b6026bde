// An item or a topic in a play: where it lies or whether it is carried, who found it, and which of its
// scripts come next.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class ItemInstance : public Object {
public:
    Text caseinstanceid, itemid;
    Text currentTakeState, currentUseState, currentCombineState, currentGiveShowState, currentDropState;
    bool knownToSleuths = false;
    int ishidden = 0;                        // the status: Item::IS_IN_WORLD and its kin
    Text sleuthdiscoveredid, datediscovered; // only carried along
    Text currentlocationid;                  // "0" while it lies nowhere
    Text foundlocationid;                    // where it was picked up
    bool ininventory = false;

    static inline OfPlay<Registry<ItemInstance>> itemInstanceDictionary;
    static void setItemInstance(const Ref<ItemInstance>& row) {
        itemInstanceDictionary.add(row->itemid, row);
    }
    static Ref<ItemInstance> getItemInstanceByID(const Text& id) { return itemInstanceDictionary.find(id); }
    static void readSection(const Json& rows);

    static const RecordKind<ItemInstance> kind;
};

// Its echo draws an open inventory anew.
class UserItemInstanceUpdate : public RecordSave<ItemInstance> {
    void applyEcho(Answer& answer) override;
};

// Drops at one location what is carried at the moment when the call is made. The records move with the
// answer, or earlier by `dropAtOnce`.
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
