// The copies of a story that the user holds to give away.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class UserStoryGift : public Object {
public:
    Text caseID;     // the story's `sourceCaseID`
    Text giftNumber; // how many, above 0

    static inline OfSession<Registry<UserStoryGift>> giftDict;
};
