/*
 * Registers a door with its look taken off, by id and, only if it has a code name, by that name
 * too.
 */
#include "case/model/map/door_data.h"

#include "core/text_utility.h"

void DoorData::addDoorsToCollections(const Ref<DoorData>& door) {
    door->takeOffLook();
    doorDictionary.add(door->doorID, door);
    if (door->codeName.isSet())
        doorDictionary.addName(TextUtility::processConstantString(door->codeName), door);
}
