/*
 * Turns rows of the server's answer into the shop's records. Each column table pairs a name in the
 * row with the field that takes its value. Except for cart lines, the reader below a table hands
 * it to `fill`, together with the field that becomes the key in the registry. Carts and key packs
 * need a further step, which chooses the open cart or sorts the packs.
 */
#include "commerce/model/shop_tables.h"

#include "commerce/model/cart.h"
#include "commerce/model/offers.h"
#include "commerce/model/user_story_gift.h"
#include "commerce/model/wishlist_item.h"
#include "core/columns.h"
#include "core/global.h"

// `Order::unpaidOrders` finds orders of earlier sessions through the `transactionID` read here.
constexpr Column<Cart> cartColumns[] = {
    {"cartID", &Cart::cartID},
    {"total", &Cart::total},
    {"transactionID", &Cart::transactionID},
};
void readCarts(const Json& rows) {
    fill(Cart::cartDict, rows, cartColumns, &Cart::cartID);
    // The last cart in the answer becomes the open one; with no carts the id is empty.
    // `ShopState::reload` notes the old id beforehand and restores it afterwards if that cart
    // still exists.
    Global::currentUserCartID = rows.size() ? rows[rows.size() - 1]["cartID"].text() : "";
}

constexpr Column<CartItem> cartItemColumns[] = {
    {"cartID", &CartItem::cartID}, {"itemOrder", &CartItem::itemOrder},
    {"caseID", &CartItem::caseID}, {"authorTipID", &CartItem::authorTipID},
    {"isGift", &CartItem::isGift}, {"quantity", &CartItem::quantity},
    {"price", &CartItem::price},
};
void readCartItems(const Json& rows) {
    // The lines are added one by one without `fill`, so the old ones must be removed first.
    CartItem::cartItemDict.clear();
    for (const Json& row : rows) CartItem::setCartItemDict(recordOf(row, cartItemColumns));
}

constexpr Column<UserStoryGift> giftColumns[] = {
    {"caseID", &UserStoryGift::caseID},
    {"giftNumber", &UserStoryGift::giftNumber},
};
void readGifts(const Json& rows) { fill(UserStoryGift::giftDict, rows, giftColumns, &UserStoryGift::caseID); }

// The server writes these names in small letters, unlike those in the other tables.
constexpr Column<WishlistItem> wishColumns[] = {
    {"caseid", &WishlistItem::caseID},
    {"bundleid", &WishlistItem::bundleID},
    {"quillmarksubscriptionid", &WishlistItem::quillmarkSubscriptionID},
};
void readWishes(const Json& rows) {
    fill(WishlistItem::wishlistDict, rows, wishColumns, &WishlistItem::caseID);
}

constexpr Column<AuthorTip> tipColumns[] = {
    {"authorTipID", &AuthorTip::authorTipID},
    {"price", &AuthorTip::price},
    {"active", &AuthorTip::active},
};
// Inactive tips aren't filtered out here; `active` is only copied.
void readTips(const Json& rows) { fill(AuthorTip::tipDict, rows, tipColumns, &AuthorTip::authorTipID); }

constexpr Column<SubscriptionType> planColumns[] = {
    {"subscriptionTypeID", &SubscriptionType::subscriptionTypeID},
    {"nameID", &SubscriptionType::nameID},
    {"internalName", &SubscriptionType::internalName},
    {"cost", &SubscriptionType::cost},
    {"activeDays", &SubscriptionType::activeDays},
    {"freeStoryKeys", &SubscriptionType::freeStoryKeys},
    {"maxSleuths", &SubscriptionType::maxSleuths},
    {"storyTypeAccess", &SubscriptionType::storyTypeAccess},
    {"accessToContents", &SubscriptionType::accessToContents},
    {"votingOnUpcomingStories", &SubscriptionType::votingOnUpcomingStories},
    {"controlAds", &SubscriptionType::controlAds},
    {"accessToWriterFanEvents", &SubscriptionType::accessToWriterFanEvents},
    {"accessToQuillmark", &SubscriptionType::accessToQuillmark},
};
void readPlans(const Json& rows) {
    fill(SubscriptionType::subscriptionTypeDict, rows, planColumns, &SubscriptionType::subscriptionTypeID);
}

constexpr Column<GameCurrency> packColumns[] = {
    {"gameCurrencyID", &GameCurrency::gameCurrencyID},
    {"cost", &GameCurrency::cost},
    {"quantity", &GameCurrency::quantity},
    {"googlePlayID", &GameCurrency::googlePlayID},
};
void readKeyPacks(const Json& rows) {
    auto& registry = GameCurrency::gameCurrencyDictionary;
    fill(registry, rows, packColumns, &GameCurrency::gameCurrencyID);
    auto packs = registry.all();
    // Packs with quantities 50, 10, 20 end up as 10, 20, 50. Equal quantities keep their order.
    std::stable_sort(packs.begin(), packs.end(), [](auto& a, auto& b) { return a->quantity < b->quantity; });
    // The registry is emptied and filled again, so that its order follows the sorted list.
    registry.clear();
    for (const auto& pack : packs) registry.add(pack->gameCurrencyID, pack);
}
