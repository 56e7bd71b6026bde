// A hover spot: an area on the map with something to look at in a room. While the sleuth is in the room, the
// spot shows its description when the mouse pointer is on it, and a click can run its script.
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
    Text locationID;            // id of the room; "0" for none
    Text color;                 // the spot's colour while the mouse is on it, as a number; cyan if unset
    bool isHiddenHover = false; // stays transparent even while the mouse is on it

    // Ids of two script flags, which are numbers that scripts can change. A spot needn't have these flags.
    // - `visibleFlagID`: if this flag is 0 when the map is drawn, the spot isn't on the map.
    // - `useableFlagID`: while this flag is 0, the spot ignores clicks.
    Text visibleFlagID, useableFlagID;
    // Normally, the value 0 of the flag `visibleFlagID` takes the spot off the map, and the value 0 of the
    // flag `useableFlagID` makes the spot ignore clicks. If `invertVisibleFlag` or `invertUsableFlag` is
    // true, the value 1 does this instead.
    bool invertVisibleFlag = false, invertUsableFlag = false;
    Text onHoverCursorID; // number of the mouse cursor over the spot; if unset, the usual cursor

    static inline OfPlay<Registry<RoomHover, Repeated::listedTwice>> roomHoverDict;
    static void addRoomHoverToCollections(const Ref<RoomHover>& hover);

    // These functions return an empty reference or text if the story has no such hover spot.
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
