// An entry in the user's wishlist: a story, a bundle, or a subscription to Quillmark.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class WishlistItem : public Object {
public:
    // One of these has the id of what the user wishes for, and the others are "0". A story's id is its
    // `sourceCaseID`.
    Text caseID, bundleID, quillmarkSubscriptionID;

    // The key is `caseID` alone. That is "0" for bundles and subscriptions, so only the last of those is
    // kept.
    static inline OfSession<Registry<WishlistItem>> wishlistDict;
};
