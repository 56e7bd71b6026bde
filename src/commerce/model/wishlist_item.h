// An entry in the user's wishlist: a story, a bundle, or a subscription to Quillmark.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class WishlistItem : public Object {
public:
    // One of these three fields has the id of what the user wishes for, and the other two are "0". `caseID`
    // is the `sourceCaseID` of a story.
    Text caseID, bundleID, quillmarkSubscriptionID;

    // The user's wishlist. The key is `caseID`. All bundles and subscriptions have the same key, "0", so the
    // list keeps only the last one of them.
    static inline OfSession<Registry<WishlistItem>> wishlistDict;
};
