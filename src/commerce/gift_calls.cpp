#include "commerce/gift_calls.h"

#include "case/catalogue/case_permissions.h"
#include "commerce/model/user_story_gift.h"
#include "commerce/model/wishlist_item.h"
#include "core/columns.h"
#include "core/user_dellbrine_settings.h"

namespace {

constexpr Column<CasePermissions> rightColumns[] = {
    {"dataID", &CasePermissions::dataID},
    {"dataType", &CasePermissions::DataType},
    {"permissionLevelID", &CasePermissions::permissionLevelID},
};

} // namespace

void UserGiftStory::build(const Text& storyID, const Text& friendID) {
    caseID = storyID;
    sent = {{"inputCaseID", caseID}, {"inputFriendID", friendID}, {"inputSubscriptionID", "0"}};
}

void UserGiftStory::apply(Answer& answer) {
    auto gift = UserStoryGift::giftDict.find(caseID);
    if (!gift || answer["newGiftNumber"].empty()) return;
    const int left = answer.integer("newGiftNumber", -1);
    if (left > 0) gift->giftNumber = textOf(left);
    if (left == 0) UserStoryGift::giftDict.remove(caseID);
}

void UserCasePurchase::build(const Text& sourceCaseID) {
    sent = {{"caseID", sourceCaseID}, {"permissionsRecord", ""}};
}

void UserCasePurchase::serverResponse(Answer& answer) {
    const Json right = answer.json("permissionRecord");
    // After logging out there are no settings, and nobody whose right it would be.
    if (answer.result() == 1 && Global::currentUserSettings) {
        if (right.isObject()) CasePermissions::CasePermissionsArray.push_back(recordOf(right, rightColumns));
        Global::currentUserSettings->Keys = answer.integer("keyAmountRemaining");
    }
    BaseServer::serverResponse(answer);
}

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
    if (wish && wish->bundleID == bundleID && wish->quillmarkSubscriptionID == quillmarkSubscriptionID)
        WishlistItem::wishlistDict.remove(caseID);
}
