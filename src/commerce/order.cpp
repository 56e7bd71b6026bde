#include "commerce/order.h"

#include "account/session_user.h"
#include "account/sign_up_block.h"
#include "account/texts.h"
#include "account/upper_layers.h"
#include "commerce/cart_calls.h"
#include "commerce/processing_transaction.h"
#include "commerce/shop_state.h"
#include "commerce/texts.h"
#include "commerce/transaction_calls.h"
#include "commerce/upper_layers.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "core/report.h"
#include "core/user_calls.h"
#include "core/user_profile.h"
#include "platform/system.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

using Payment = SvrPaypalTransactionInitNonKey;

namespace {

void keepProfile(const Ref<UserProfile>& profile) { Global::currentUserProfile = profile; }

} // namespace

void Order::place(const Ref<Display>& checkout, const std::set<Text>& seen,
                  const Ref<SvrNewUserAccount>& registration) {
    if (underWay) return;
    auto order = make<Order>();
    underWay = order;
    order->checkout = checkout;
    order->seen = seen;
    if (!LocalStorage::getIsTemp()) return order->readCart();
    if (isRegistered()) return order->logIn();
    order->runStep(registration,
                   {hold(order), &Order::registered, registration->Username, registration->Password});
}

void Order::openPageAgain(const Text& transactionID) {
    if (underWay) return;
    auto order = make<Order>();
    underWay = order;
    const auto cart = Cart::cartDict.first(&Cart::transactionID, transactionID);
    order->startPayment(transactionID, cart ? cart->cartID : Text(""));
}

std::vector<Text> Order::unpaidOrders() {
    std::vector<Text> orders = unpaid;
    for (const auto& cart : Cart::cartDict)
        if (cart->isOrdered()) orders.push_back(cart->transactionID);
    return orders;
}

void Order::addUnpaid(const Text& transactionID) {
    if (std::ranges::find(unpaid, transactionID) == unpaid.end()) unpaid.push_back(transactionID);
}

void Order::removeUnpaid(const Text& transactionID) {
    std::erase(unpaid, transactionID);
    if (Payment::TransactionID == transactionID) Payment::forget();
}

void Order::runStep(const Ref<BaseServer>& call, const Callback& next) {
    ModalRequest::run(call, {hold(this), &Order::stepAnswered, ThisSession(), next});
}

void Order::stepAnswered(const ThisSession& session, const Callback& next, Answer& answer) {
    // Run the next step of the order even if the player has closed the checkout. But stop after a logout,
    // because the order doesn't belong to the next user.
    if (!session.isOver()) next(answer);
}

// --- a guest signs up ---

void Order::registered(const Text& name, const Text& password, Answer& answer) {
    if (SignUpBlock::isNameTaken(answer))
        return runStep(make<SvrMainLogin>(name, password),
                       {hold(this), &Order::takenNameChecked, Ref<Answer>(&answer)});
    if (!SignUpBlock::checkAnswer(answer)) return;
    acceptedName = name;
    acceptedPassword = password;
    if (checkout) checkout->send("registered");
    logIn();
}

// The server has refused to sign up the guest, because the name is taken. The game has then tried to log in
// with the same name and password, in case the name belongs to the player. `login` is the answer to that.
void Order::takenNameChecked(const Ref<Answer>& refusal, Answer& login) {
    // If an earlier sign-up of this guest has worked, and only its answer was lost, go on with the order.
    const bool hasSignedUpBefore = login["userID"] == Global::currentUserID;
    if (hasSignedUpBefore) return loggedIn(login);
    // If the name belongs to another account of the player, open the hub again with that account. The server
    // has already moved the guest's cart to it.
    if (takeSession(login)) return UpperLayers::goOnWithNewSession();
    // Tell the player why the server has refused the sign-up: an account with this name already exists.
    SignUpBlock::checkAnswer(*refusal);
}

void Order::logIn() {
    runStep(make<SvrMainLogin>(acceptedName, acceptedPassword), {hold(this), &Order::loggedIn});
}

void Order::loggedIn(Answer& answer) {
    if (!takeSession(answer)) return FormMessage::failed(TextIDs::getText(TextIDs::LoginFailed));
    acceptedName = acceptedPassword = Text();
    runStep(make<UserDataGrab>(), {hold(this), &Order::readProfile});
}

void Order::readProfile() {
    runStep(make<SvrGetUserProfile>(Callback{&keepProfile}, Global::currentUserID),
            {hold(this), &Order::profileRead});
}

void Order::profileRead(Answer& answer) {
    if (answer.result() != 1) return;
    // Redraw the hub, because it still greets the player as a guest.
    UpperLayers::redrawHub();
    readCart();
}

// --- the order and its payment ---

// Downloads the cart again before it is ordered. The player may have changed the cart on another device, or
// the answer to an earlier change may have been lost.
void Order::readCart() { ShopState::reload({hold(this), &Order::cartRead, Text(Global::currentUserCartID)}); }

void Order::cartRead(const Text& cartID) {
    // If the cart doesn't exist any more, go on: the server will refuse the order, and `orderCreated` handles
    // the refusal.
    if (Cart::cartDict.has(cartID) && contentOfCart() != seen)
        return void(FormMessage::show(TextIDs::getText(TextIDs::Checkout),
                                      TextIDs::getText(TextIDs::CartHasChanged)));
    runStep(make<UserBeginTransaction>(cartID), {hold(this), &Order::orderCreated, cartID});
}

void Order::orderCreated(const Text& cartID, Answer& answer) {
    if (const Text order = answer["newTransactionID"]; !order.empty() && order != "0")
        return startPayment(order, cartID);

    // The server has made no new order. If the payment that was started last is for the same cart, continue
    // with it. Otherwise tell the player why the server has refused.
    if (Payment::TransactionID == "0" || cartID != Payment::CartID)
        return FormMessage::failed(FormMessage::reasonOf(answer));
    if (Payment::ApprovalURL.empty()) return startPayment(Payment::TransactionID, Payment::CartID);
    openPage();
}

void Order::startPayment(const Text& transactionID, const Text& cartID) {
    addUnpaid(transactionID);
    if (auto cart = Cart::cartDict.find(cartID)) cart->transactionID = transactionID;
    runStep(make<Payment>(transactionID, cartID), {hold(this), &Order::paymentStarted, transactionID});
}

void Order::paymentStarted(const Text& transactionID, Answer& answer) {
    // Ignore the answer if the payment of another order has been started in the meantime.
    if (transactionID != Payment::TransactionID) return;
    if (Payment::ApprovalURL.empty()) return FormMessage::failed(FormMessage::reasonOf(answer));
    openPage();
}

void Order::openPage() {
    guarded("UI.CheckoutScreen", "launchProcessingScreen", [] { System::openAddress(Payment::ApprovalURL); });
    Global::stage->addChild(make<ProcessingTransaction>(Payment::TransactionID, checkout));
}
