// The directory of the story's locations: their list, with a filter for their types. It drives the map below
// it.
#pragma once

#include "case/model/text_entity.h"
#include "play/entities/entity_list.h"

class LocationDirectory : public EntityList {
public:
    void build() { EntityList::build(TextEntity::LOCATION); }
};
