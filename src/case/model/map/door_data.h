// A door between two locations, with an outline on the map of the first (`sourceLocationID`). A click on the
// door takes the sleuth from one of the two locations to the other. The sleuth doesn't move in these cases:
// - The sleuth is at neither of the two locations.
// - The door is locked, or a script stops the move.
// - The door leads only in the opposite direction.
// - The sleuth is at one of the two locations, but the screen shows another map than the sleuth's. In this
//   case, the click usually just opens the sleuth's map.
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
    bool isHiddenDoor = false;               // transparent, but the player can still click it

    // Ids of two script flags, which are numbers that scripts can change:
    // - `visibleFlagID`: if this flag is 0 when the map is drawn, the door isn't on the map. If there is no
    //   such flag, the door is on the map only while the sleuth is at one of its ends.
    // - `useableFlagID`: while this flag is 0, the door is locked. If there is no such flag, the door is
    //   never locked.
    Text visibleFlagID, useableFlagID;
    // Normally, the value 0 of the flag `visibleFlagID` takes the door off the map, and the value 0 of the
    // flag `useableFlagID` locks the door. If `invertVisibleFlag` or `invertUsableFlag` is true, the value 1
    // does this instead.
    bool invertVisibleFlag = false, invertUsableFlag = false;
    Text onHoverCursorID; // number of the mouse cursor over the door; if unset, the usual cursor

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
