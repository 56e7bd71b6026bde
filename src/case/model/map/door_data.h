// A door: an outline on a map through which the sleuth passes from one location to another.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class DoorData : public EntityWithLooks {
public:
    Text doorID;
    Text nameID, descriptionID;
    Text codeName;
    Text graphicFilePath;

    Text sourceLocationID, targetLocationID; // "0": none
    bool isOneWayDoor = false;               // only from source to target
    bool isHiddenDoor = false;               // unseen, though it can be clicked

    // The script flags that show it and let it be passed while they are not 0, or, inverted, while they are
    // not 1. Without the first flag it is shown to a sleuth at one of its ends.
    Text visibleFlagID, useableFlagID;
    bool invertVisibleFlag = false, invertUsableFlag = false;
    Text onHoverCursorID; // a cursor's number; unset: the usual one

    static inline OfPlay<Registry<DoorData, Repeated::listedTwice>> doorDictionary;
    static void addDoorsToCollections(const Ref<DoorData>& door);

    // Empty when there is none.
    static Ref<DoorData> getDoorByID(const Text& id) { return doorDictionary.find(id); }
    static Ref<DoorData> getDoorByScriptName(const Text& scriptName) {
        return doorDictionary.named(scriptName);
    }
    static Ref<DoorData> getDoorByInternalName(const Text& codeName) {
        return doorDictionary.first(&DoorData::codeName, codeName);
    }
    static Text GetNameByID(const Text& id) { return shownNameOf(getDoorByID(id)); }
    static Text GetDescriptionByID(const Text& id) { return shownDescriptionOf(getDoorByID(id)); }

private:
    const Text& baseName() const override { return nameID; }
    const Text& baseDescription() const override { return descriptionID; }
    const Text& baseGraphic() const override { return graphicFilePath; }
};
