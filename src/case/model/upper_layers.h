// Functions that case/model/ calls, but that higher layers define.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

class CaseEntityLooks;
class EntityWithLooks;

namespace Global {

// Changes the portrait of the played sleuth to a look (another appearance). Does nothing if the look belongs
// to another sleuth. Defined in sleuths/model/.
void updateSleuthLook(const CaseEntityLooks& look);

} // namespace Global

namespace UpperLayers {

// Returns the sleuth with this id, or an empty reference. Defined in sleuths/model/.
Ref<EntityWithLooks> sleuth(const Text& id);
// Returns whether the play hides a location from the player, or has no record of it. Defined in case/state/.
bool isLocationHidden(const Text& id);

} // namespace UpperLayers
