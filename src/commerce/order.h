// An order, from the click on Place Order until its payment page opens in the browser. The steps are:
//
//     register, log in, and download the account and the profile (only for a guest)
//     download the cart again
//     make the order
//     start its payment
//     open the payment page
//
// An Order goes on if its window is closed. When a step has failed, the player can place the order again from
// any window, and what the server has accepted before, such as the registration, is not repeated.
//
// When the page is open, a ProcessingTransaction waits for the payment. The cart keeps its content until the
// order is paid, and has the order's id as its `transactionID`.
#pragma once

#include "account/account_calls.h"
#include "core/lifetime.h"

#include <set>

class Order : public Object {
public:
    // Orders the open cart. `seen` is what the checkout has shown (see `contentOfCart`): if the cart holds
    // something else by now, the player is told, and nothing is ordered. A guest needs a `registration`,
    // unless the server has accepted one before. The `checkout` is closed when the order has been paid.
    static void place(const Ref<Display>& checkout, const std::set<Text>& seen,
                      const Ref<SvrNewUserAccount>& registration = {});
    // Starts the payment of an unpaid order again, and opens its page.
    static void openPageAgain(const Text& transactionID);
    // Returns the orders that can still be paid in the browser, as far as this session knows.
    static std::vector<Text> unpaidOrders();
    // Add an unpaid order to what `unpaidOrders` returns, and remove it when it has been paid or nothing is
    // left to pay.
    static void addUnpaid(const Text& transactionID);
    static void removeUnpaid(const Text& transactionID);

    // The name and password of a registration that the server has accepted. They are kept until the player is
    // logged in, and are unset otherwise.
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
    static inline OfRun<Weak<Order>> underWay; // the order whose steps are running; empty if there is none
};
