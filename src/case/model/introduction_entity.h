// A person, a place or another thing that an introduction makes known to the player.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class IntroductionEntity : public Object {
public:
    Text IntroductionID;
    Text EntityID;
    int EntityType = 0;

    // The keys consist of the ids of the introduction and the entity, such as "7,12", and sometimes also of
    // the entity's kind. To find the entities of one introduction, never build keys, but loop over all
    // records.
    static inline OfPlay<Registry<IntroductionEntity>> IntroductionEntitiesDictionary;
    static void addToIntroEntitiesCollections(const Ref<IntroductionEntity>& row);
    static void clearIntroEntityCollections();
};
