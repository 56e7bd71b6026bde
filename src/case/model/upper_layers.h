// What a story's things ask of higher layers.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

class CaseEntityLooks;
class EntityWithLooks;

namespace Global {

// The played sleuth has put on a look: their portrait follows. In sleuths/model/.
void updateSleuthLook(const CaseEntityLooks& look);

} // namespace Global

namespace UpperLayers {

// A sleuth is an entity like those of the story. Empty when there is none. In sleuths/model/.
Ref<EntityWithLooks> sleuth(const Text& id);
// Whether the play hides a location from the player, or doesn't know it. In case/state/.
bool isLocationHidden(const Text& id);

} // namespace UpperLayers
