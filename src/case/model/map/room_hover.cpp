/*
 * Registers a hover spot under its id and then under its processed `codename`, the name that
 * `getHoverByScriptName` looks for.
 */
#include "case/model/map/room_hover.h"

#include "core/report.h"
#include "core/text_utility.h"

void RoomHover::addRoomHoverToCollections(const Ref<RoomHover>& hover) {
    hover->takeOffLook();
    roomHoverDict.add(hover->roomHoverID, hover);
    guarded("Data.RoomHover", "addRoomHoverToCollections",
            [&] { roomHoverDict.addName(TextUtility::processConstantString(hover->codename), hover); });
}
