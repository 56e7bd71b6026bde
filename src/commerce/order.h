// An order, from the click on Place Order until its payment page opens in the browser. The steps are:
//
//     register, log in, and download the account and the profile (only for a guest)
//     download the cart again
//     make the order
//     start its payment
//     open the payment page
//
// These steps go on even if the player closes the checkout. If a step fails, the player can place the order
// again.
//
// After the last step, a ProcessingTransaction waits for the payment. The cart keeps its content until the
// order is paid.
#pragma once

#include "account/account_calls.h"
#include "core/lifetime.h"

#include <set>

class Order : public Object {
public:
    // Orders the open cart. The `checkout` usually closes when the order has been paid.
    //
    // `seen` is the cart's content as the checkout has shown it (see `contentOfCart`). If the cart has
    // changed since then, the player is told, and nothing is ordered. A guest needs a `registration`, unless
    // the server has already accepted one.
    static void place(const Ref<Display>& checkout, const std::set<Text>& seen,
                      const Ref<SvrNewUserAccount>& registration = {});
    // Starts the payment of an unpaid order again, and opens the payment page in the browser.
    static void openPageAgain(const Text& transactionID);
    // Returns the ids of the orders that aren't paid as far as the game knows, including cancelled ones. They
    // come from the list of unpaid orders, and from the carts: a cart stores the id of its unpaid order.
    // Orders of earlier sessions may be missing until `ShopState::checkForChanges` has downloaded them.
    static std::vector<Text> unpaidOrders();
    // Add an order to the list of unpaid orders, or remove it. Remove an order when it has been paid, or when
    // the server says that there is nothing left to pay.
    //
    // `unpaidOrders` also returns the orders whose ids are stored in carts. So it can still return an order
    // that you have removed from the list.
    static void addUnpaid(const Text& transactionID);
    static void removeUnpaid(const Text& transactionID);

    // The name and password of a registration that the server has accepted, until the first login with them
    // has worked. Unset at all other times.
    static inline OfSession<Text> acceptedName, acceptedPassword;
    static bool isRegistered() { return acceptedName.isSet(); }

private:
    void runStep(const Ref<BaseServer>& call, const Callback& next);
    void stepAnswered(const ThisSession& session, const Callback& next, Answer& answer);
    void registered(const Text& name, const Text& password, Answer& answer);
    void takenNameChecked(const Ref<Answer>& refusal, Answer& login);
    void logIn();
    void loggedIn(Answer& answer);
    void readProfile();
    void profileRead(Answer& answer);
    void readCart();
    void cartRead(const Text& cartID);
    void orderCreated(const Text& cartID, Answer& answer);
    void startPayment(const Text& transactionID, const Text& cartID);
    void paymentStarted(const Text& transactionID, Answer& answer);
    void openPage();

    static inline OfSession<std::vector<Text>> unpaid;
    Weak<Display> checkout;
    std::set<Text> seen;
    // The order whose steps are running; empty if there is none. Until these steps have ended, `place` and
    // `openPageAgain` do nothing.
    static inline OfRun<Weak<Order>> underWay;
};
