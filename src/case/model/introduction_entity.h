// An entity that an introduction makes known.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class IntroductionEntity : public Object {
public:
    Text IntroductionID;
    Text EntityID;
    int EntityType = 0;

    // By introduction and entity: "7,12". Who looks for the entities of one introduction walks them all.
    static inline OfPlay<Registry<IntroductionEntity>> IntroductionEntitiesDictionary;
    static void addToIntroEntitiesCollections(const Ref<IntroductionEntity>& row);
    static void clearIntroEntityCollections();
};
