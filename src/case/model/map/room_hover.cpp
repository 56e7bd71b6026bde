#include "case/model/map/room_hover.h"

#include "core/text_utility.h"

void RoomHover::addRoomHoverToCollections(const Ref<RoomHover>& hover) {
    hover->takeOffLook();
    roomHoverDict.add(hover->roomHoverID, hover);
    if (hover->codename.isSet())
        roomHoverDict.addName(TextUtility::processConstantString(hover->codename), hover);
}
