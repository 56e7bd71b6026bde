// The directory: a list of the story's locations, with a filter for their types. What the player chooses
// there is shown on the map.
#pragma once

#include "case/model/text_entity.h"
#include "play/entities/entity_list.h"

class LocationDirectory : public EntityList {
public:
    void build() { EntityList::build(TextEntity::LOCATION); }
};
