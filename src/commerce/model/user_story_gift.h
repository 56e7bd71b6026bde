// A story of which the user has bought copies to give away, and the number of copies that are left.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class UserStoryGift : public Object {
public:
    Text caseID;     // `sourceCaseID` of the story
    Text giftNumber; // the number of copies, at least 1

    static inline OfSession<Registry<UserStoryGift>> giftDict;
};
