// A hover spot: an outline inside a room that tells of itself and runs a script when it is clicked, while the
// sleuth is in the room.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class RoomHover : public EntityWithLooks {
public:
    Text roomHoverID;
    Text nameID, descriptionID;
    Text codename;
    Text graphicFilePath;
    Text locationID;            // the room; "0": none
    Text color;                 // of the outline, a number; unset: cyan
    bool isHiddenHover = false; // unseen, though the pointer finds it

    // The script flags that show it and let it be clicked while they are not 0, or, inverted, while they are
    // not 1. Without a flag nothing stands in the way.
    Text visibleFlagID, useableFlagID;
    bool invertVisibleFlag = false, invertUsableFlag = false;
    Text onHoverCursorID; // a cursor's number; unset: the usual one

    static inline OfPlay<Registry<RoomHover, Repeated::listedTwice>> roomHoverDict;
    static void addRoomHoverToCollections(const Ref<RoomHover>& hover);

    // Empty when there is none.
    static Ref<RoomHover> getRoomHoverByID(const Text& id) { return roomHoverDict.find(id); }
    static Ref<RoomHover> getHoverByScriptName(const Text& scriptName) {
        return roomHoverDict.named(scriptName);
    }
    static Ref<RoomHover> getHoverByInternalName(const Text& codename) {
        return roomHoverDict.first(&RoomHover::codename, codename);
    }
    static Text GetNameByID(const Text& id) { return shownNameOf(getRoomHoverByID(id)); }
    static Text GetDescriptionByID(const Text& id) { return shownDescriptionOf(getRoomHoverByID(id)); }

private:
    const Text& baseName() const override { return nameID; }
    const Text& baseDescription() const override { return descriptionID; }
    const Text& baseGraphic() const override { return graphicFilePath; }
};
