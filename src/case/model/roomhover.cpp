/*
 * Registers a hover spot by id, and also by processed `codename` unless that is unset.
 */
#include "case/model/roomhover.h"

#include "text/textutility.h"

void RoomHover::addRoomHoverToCollections(const Ref<RoomHover>& hover) {
    hover->takeOffLook();
    roomHoverDict.add(hover->roomHoverID, hover);
    if (hover->codename.isSet())
        roomHoverDict.addName(TextUtility::processConstantString(hover->codename), hover);
}
