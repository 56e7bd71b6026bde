// The directory: a list of locations, which the player can filter by type. The map shows the location or the
// type that the player chooses.
#pragma once

#include "case/model/text_entity.h"
#include "play/entities/entity_list.h"

class LocationDirectory : public EntityList {
public:
    void build() { EntityList::build(TextEntity::LOCATION); }
};
