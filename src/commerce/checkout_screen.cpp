#include "commerce/checkout_screen.h"

#include "account/session_user.h"
#include "account/texts.h"
#include "commerce/processing_transaction.h"
#include "commerce/story_rows.h"
#include "commerce/texts.h"
#include "commerce/transaction_calls.h"
#include "commerce/user_cart_screen.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "core/report.h"
#include "core/user_calls.h"
#include "core/user_profile.h"
#include "platform/system.h"
#include "ui/controls/store_look.h"
#include "ui/store/form_message.h"

using namespace ShopLook;
using namespace StoreLook;
using Payment = SvrPaypalTransactionInitNonKey;

namespace {

void keepProfile(const Ref<UserProfile>& profile) { Global::currentUserProfile = profile; }

} // namespace

bool CheckoutScreen::openOn(const Ref<Display>& holder) {
    if (!Cart::cartDict.has(Global::currentUserCartID)) return false;
    holder->addChild(make<CheckoutScreen>());
    return true;
}

void CheckoutScreen::build() {
    guarded("UI.CheckoutScreen", "createInterface", [&] {
        constexpr double BESIDE = 20, HIGHEST_SIGN_UP = 275;
        const double width = 0.8 * Global::stage->stageWidth, height = 0.8 * Global::stage->stageHeight;
        draw({.width = width, .height = height, .title = TextIDs::getText(TextIDs::Checkout)});
        const Rect space{EDGE, inside.y + EDGE, 0.6 * width, inside.height - 2 * EDGE};
        const bool isGuest = LocalStorage::getIsTemp();
        const double signUpHeight = isGuest ? std::min(HIGHEST_SIGN_UP, 0.6 * space.height) : 0;
        addLines({space.x, space.y, space.width, space.height - signUpHeight}, space.height);

        if (!Cart::cartDict.has(Global::currentUserCartID)) throw Error("No cart is open.");
        const Rect subtotal{space.right() + BESIDE, space.y, width - space.right() - 2 * BESIDE,
                            0.28 * space.height};
        drawSubtotal(panel, subtotal);
        if (isGuest) addSignUp({space.x, space.bottom() - signUpHeight, space.width, signUpHeight});
        const double buttonWidth = 0.22 * width, buttonHeight = 0.12 * height;
        addButton(*panel, TextIDs::PlaceOrder,
                  {subtotal.x + (subtotal.width - buttonWidth) / 2, space.bottom() - buttonHeight,
                   buttonWidth, buttonHeight},
                  {this, &CheckoutScreen::purchaseAndInvoice});
    });
}

void CheckoutScreen::followStage() {
    StoreWindow::followStage();
    for (const auto& child : children())
        if (auto waiting = as<ProcessingTransaction>(child)) waiting->followStage();
}

void CheckoutScreen::addLines(const Rect& box, double heightOfFive) {
    auto list = make<StoryRows>(box, StoreCaseListItem::CHECKOUT_STATE, 5, heightOfFive);
    for (const auto& line : linesInCart())
        list->addLine(*line)->on("changeClicked", {this, &CheckoutScreen::changeClicked});
    list->followWheel(Ref<Display>(this));
    panel->addChild(list);
}

void CheckoutScreen::addSignUp(const Rect& box) {
    constexpr double TITLE = 42;
    printLine(panel, TextIDs::getText(TextIDs::NewAccountSignUp), {box.x, box.y, box.width, TITLE});
    signUp = make<SignUpBlock>(box.width - 2 * EDGE, box.height - TITLE);
    signUp->moveTo(box.x + EDGE, box.y + TITLE);
    panel->addChild(signUp);
}

void CheckoutScreen::changeClicked() {
    parent->addChild(make<UserCartScreen>());
    removeFromParent();
}

void CheckoutScreen::purchaseAndInvoice() {
    if (isBusy) return;
    if (!signUp || !LocalStorage::getIsTemp()) return beginTransaction();
    if (username.isSet()) return logIn();
    auto call = signUp->registration("1");
    if (!call) return;
    isBusy = true;
    call->whenLost = {this, &CheckoutScreen::chainEnded};
    FormMessage::runWaiting(call, {hold(this), &CheckoutScreen::registered, call->Username, call->Password});
}

// A step of the chain. The button is free again unless the next step sends something too.
void CheckoutScreen::runStep(const Ref<BaseServer>& call, const Call& next) {
    isBusy = true;
    call->whenLost = {this, &CheckoutScreen::chainEnded};
    call->runServerCall({hold(this), &CheckoutScreen::stepAnswered, ThisSession(), next});
}

void CheckoutScreen::stepAnswered(const ThisSession& buyer, const Call& next, Answer& answer) {
    chainEnded();
    // The chain outlasts the window, but not a logout: the order is not the next user's.
    if (!buyer.isOver()) next(answer);
}

// --- a guest signs up ---

void CheckoutScreen::registered(const Text& sentName, const Text& sentPassword, Answer& answer) {
    chainEnded();
    if (!SignUpBlock::wasAccepted(answer)) return;
    username = sentName;
    password = sentPassword;
    signUp->disable();
    logIn();
}

void CheckoutScreen::logIn() {
    runStep(make<SvrMainLogin>(username, password), {hold(this), &CheckoutScreen::loggedIn});
}

void CheckoutScreen::loggedIn(Answer& answer) {
    if (!takeSession(answer)) return FormMessage::failed(TextIDs::getText(TextIDs::LoginFailed));
    runStep(make<UserDataGrab>(), {hold(this), &CheckoutScreen::readProfile});
}

void CheckoutScreen::readProfile() {
    runStep(make<SvrGetUserProfile>(Call{&keepProfile}, Global::currentUserID),
            {hold(this), &CheckoutScreen::profileRead});
}

void CheckoutScreen::profileRead(Answer& answer) {
    if (answer.result() == 1) beginTransaction();
}

// --- the order and its payment ---

void CheckoutScreen::beginTransaction() {
    const Text cartID = Global::currentUserCartID;
    runStep(make<UserBeginTransaction>(cartID), {hold(this), &CheckoutScreen::transactionBegun, cartID});
}

void CheckoutScreen::transactionBegun(const Text& cartID, Answer& answer) {
    if (const Text order = answer["newTransactionID"]; !order.empty() && order != "0")
        return startPayment(order, cartID);

    // Without a new order it is the way back to the pending one, though never in place of another cart.
    const bool isPending = Payment::TransactionID != "0";
    if (!cartID.empty() && !(isPending && cartID == Payment::CartID))
        return FormMessage::failed(FormMessage::reasonOf(answer));
    if (!isPending) return;
    if (Payment::ApprovalURL.empty()) return startPayment(Payment::TransactionID, Payment::CartID);
    launchProcessingScreen();
}

void CheckoutScreen::startPayment(const Text& transactionID, const Text& cartID) {
    runStep(make<Payment>(transactionID, cartID),
            {hold(this), &CheckoutScreen::paymentStarted, transactionID});
}

void CheckoutScreen::paymentStarted(const Text& transactionID, Answer& answer) {
    if (transactionID != Payment::TransactionID) return; // the user has ordered something else
    if (Payment::ApprovalURL.empty()) return FormMessage::failed(FormMessage::reasonOf(answer));
    launchProcessingScreen();
}

void CheckoutScreen::launchProcessingScreen() {
    Cart::forgetAll();
    guarded("UI.CheckoutScreen", "launchProcessingScreen", [] { System::openAddress(Payment::ApprovalURL); });
    addChild(make<ProcessingTransaction>(Payment::TransactionID));
}
