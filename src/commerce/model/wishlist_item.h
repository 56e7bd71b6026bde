// Something that the user would like to buy.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class WishlistItem : public Object {
public:
    // One of them names it, the others are "0". A story is named by its `sourceCaseID`.
    Text caseID, bundleID, quillmarkSubscriptionID;

    static inline OfSession<Registry<WishlistItem>> wishlistDict; // by `caseID` alone
};
