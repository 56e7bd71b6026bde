// A door: an outline on a map. When the player clicks the door, the sleuth goes through it from one location
// to another.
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

    Text sourceLocationID, targetLocationID; // locations at the two ends; "0" for none
    bool isOneWayDoor = false;               // leads only from source to target
    bool isHiddenDoor = false;               // invisible, but the player can click it

    // Ids of script flags. The door is hidden while the flag `visibleFlagID` is 0, and locked while the flag
    // `useableFlagID` is 0. An inverted flag hides or locks the door at 1 instead of 0. Without a
    // `visibleFlagID`, the door is shown while the sleuth is at one of its ends.
    Text visibleFlagID, useableFlagID;
    bool invertVisibleFlag = false, invertUsableFlag = false;
    Text onHoverCursorID; // number of the mouse cursor over the door; the usual one if unset

    static inline OfPlay<Registry<DoorData, Repeated::listedTwice>> doorDictionary;
    static void addDoorsToCollections(const Ref<DoorData>& door);

    // These functions return an empty reference or text if the story has no such door.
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
