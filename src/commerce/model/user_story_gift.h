// The copies of a story that the user holds to give away.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class UserStoryGift : public Object {
public:
    Text caseID;               // the story's `sourceCaseID`
    Text giftNumber;           // how many, above 0
    bool isUnanswered = false; // one may be given already, and the number too high

    static inline OfSession<Registry<UserStoryGift>> giftDict;
};
