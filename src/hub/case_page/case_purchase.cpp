// The part of CaseInfo for buying a story, tipping its authors, and changing the wishlist.
#include "analytics/analytic_data.h"
#include "case/load/catalogue_calls.h"
#include "commerce/add_to_cart.h"
#include "commerce/author_tip_screen.h"
#include "commerce/cart_calls.h"
#include "commerce/checkout_screen.h"
#include "commerce/order.h"
#include "commerce/shop_state.h"
#include "commerce/user_case_purchase.h"
#include "commerce/wishlist_calls.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "hub/case_page/case_info.h"
#include "hub/texts.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

namespace {

Product productOf(const CaseInfo& page) {
    return Product::story(page.currentCaseToDisplay->CaseClass->sourceCaseID);
}

} // namespace

bool CaseInfo::isInCart() const { return ::isInCart(productOf(*this)); }

// Call this before a change of the cart, and `endCartChange` after it. Returns false if an earlier click is
// still changing the cart.
bool CaseInfo::beginCartChange() {
    hideTooltip();
    return !std::exchange(isChangingCart, true);
}

// Runs `buy` if the player doesn't own the story yet. Otherwise only redraws the page, which then has no
// buttons for buying. The page may not know yet that the player owns the story: a friend may just have given
// the story to the player, or the player may have paid for it in the browser.
void CaseInfo::buyUnlessOwned(const Callback& buy) {
    const Callback next{this, &CaseInfo::buyUnlessPlayable, buy};
    if (!Order::unpaidOrders().empty()) return ShopState::reload(next);
    LocalStorage::getIsTemp() ? buy() : ModalRequest::run(make<SvrCasePermissionsInit>(), next);
}

void CaseInfo::buyUnlessPlayable(const Callback& buy) { mayPlay() ? resize() : buy(); }

void CaseInfo::purchaseClicked() { buyUnlessOwned({this, &CaseInfo::purchase}); }

// Opens the checkout for one copy of this story. Uses a cart with nothing else in it, so that the player
// doesn't also pay for what is in the open cart.
void CaseInfo::purchase() {
    if (const auto cart = cartOfOnly(productOf(*this))) {
        Global::currentUserCartID = cart->cartID;
        return void(CheckoutScreen::openOn(Global::stage));
    }
    if (beginCartChange())
        make<AddToCart>(productOf(*this))->runWithNewCart({this, &CaseInfo::launchCheckoutScreen});
}

void CaseInfo::launchCheckoutScreen(AddToCart& result) {
    lineAnswered(result);
    if (result.isComplete()) CheckoutScreen::openOn(Global::stage);
}

void CaseInfo::addToCart() { buyUnlessOwned({this, &CaseInfo::addLine}); }

void CaseInfo::addLine() {
    if (beginCartChange()) make<AddToCart>(productOf(*this))->run({this, &CaseInfo::lineAnswered});
}

// Runs when the game has tried to put the story into the cart. Tells the player if the server has refused
// this.
void CaseInfo::lineAnswered(AddToCart& result) {
    endCartChange(result.isComplete() || result.isRefused());
    // Show the message last: `endCartChange` redraws the page, and a redraw closes every message.
    result.showRefusal();
}

void CaseInfo::removeFromCart() {
    if (!beginCartChange()) return;
    auto call = make<UserDelCartItem>(Global::currentUserCartID, productOf(*this));
    call->whenLost = {this, &CaseInfo::endCartChange, false};
    ModalRequest::run(call, {this, &CaseInfo::endCartChange, true});
}

void CaseInfo::endCartChange(bool wasAnswered) {
    isChangingCart = false;
    if (wasAnswered) resize();
}

void CaseInfo::purchaseWithKeys() {
    ModalRequest::run(make<UserCasePurchase>(productOf(*this).itemID), {this, &CaseInfo::keysAnswered});
}

void CaseInfo::keysAnswered(Answer& answer) {
    if (answer.result() < 1) return FormMessage::failed(FormMessage::reasonOf(answer));
    sendAnalytics(AnalyticsConstants::Dellbrine_Store_Purchasing_Purchase_Case_Buy_Case_with_Keys,
                  productOf(*this).itemID, "STOREbuy");
    resize();
    FormMessage::show("", answer.result() == UserCasePurchase::BOUGHT_WITH_MESSAGE
                              ? FormMessage::reasonOf(answer)
                              : TextIDs::getText(TextIDs::ThankPurchase));
}

void CaseInfo::showAuthorTipScreen(bool storyComplete) {
    hideTooltip();
    if (Global::platformType != Global::PLATFORM_IPAD)
        addChild(make<AuthorTipScreen>(currentCaseToDisplay->CaseClass->sourceCaseID, storyComplete));
}

void CaseInfo::addToWishlist() {
    ModalRequest::run(make<UserNewWishlistItem>(productOf(*this).itemID), {this, &CaseInfo::resize});
}

void CaseInfo::removeFromWishlist() {
    ModalRequest::run(make<UserDeleteWishlistItem>(productOf(*this).itemID), {this, &CaseInfo::resize});
}
