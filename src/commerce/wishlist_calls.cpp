/*
 * Builds the requests that add or remove a wish, and brings `wishlistDict` into line when an
 * answer is applied.
 */
#include "commerce/wishlist_calls.h"

#include "commerce/model/wishlist_item.h"

void WishCall::build(const Text& story, const Text& bundle, const Text& plan) {
    caseID = story;
    bundleID = bundle;
    quillmarkSubscriptionID = plan;
    sent = {{"inputCaseID", story}, {"inputBundleID", bundle}, {"inputQuillmarkSubscriptionID", plan}};
}

void UserNewWishlistItem::apply(Answer& answer) {
    auto wish = make<WishlistItem>();
    wish->caseID = answer["caseid"];
    wish->bundleID = answer["bundleid"];
    wish->quillmarkSubscriptionID = answer["quillmarksubscriptionid"];
    WishlistItem::wishlistDict.add(wish->caseID, wish);
}

void UserDeleteWishlistItem::apply(Answer&) {
    auto wish = WishlistItem::wishlistDict.find(caseID);
    // The dictionary is keyed by story alone, so the other two IDs must match too: removing story
    // "5" with bundle "0" keeps an entry for "5" whose bundle is "7".
    if (wish && wish->bundleID == bundleID && wish->quillmarkSubscriptionID == quillmarkSubscriptionID)
        WishlistItem::wishlistDict.remove(caseID);
}
