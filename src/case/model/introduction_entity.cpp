#include "case/model/introduction_entity.h"

#include "core/current_play.h"

void IntroductionEntity::addToIntroEntitiesCollections(const Ref<IntroductionEntity>& row) {
    Text key = row->IntroductionID + "," + row->EntityID;
    // Add the kind to the key if something of another kind has this key already: a person and a location can
    // have the same id.
    auto known = IntroductionEntitiesDictionary.find(key);
    if (known && known->EntityType != row->EntityType) key += "," + textOf(row->EntityType);
    IntroductionEntitiesDictionary.add(key, row);
}

void IntroductionEntity::clearIntroEntityCollections() {
    IntroductionEntitiesDictionary.clear();
    Global::introEntitiesDiscovered = Global::introEntitiesToBeDiscovered = 0;
}
