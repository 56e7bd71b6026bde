// What becomes of Place Order:
//
//     (register, log in, read the account and the profile,) read the cart anew, make the order, start its
//     payment, open its page
//
// An order belongs to no window. What has been accepted on the way is not asked for again, from whichever
// window the player goes on. Handed over to the browser, it waits in a ProcessingTransaction; the cart stays
// as it is until the order is paid, and knows the order as its `transactionID`.
#pragma once

#include "account/account_calls.h"
#include "core/lifetime.h"

#include <set>

class Order : public Object {
public:
    // Orders the open cart, unless it holds anything else than what was `seen`: its content of then. A guest
    // needs a registration, unless one has been accepted. The checkout closes when the order is done.
    static void place(const Ref<Display>& checkout, const std::set<Text>& seen,
                      const Ref<SvrNewUserAccount>& registration = {});
    // For an order that was left waiting.
    static void openPageAgain(const Text& transactionID);
    // The orders that can be paid in the browser at any time, as far as this session knows of them.
    static std::vector<Text> leftWaiting();
    static void remember(const Text& transactionID);
    static void forget(const Text& transactionID); // it has been paid

    // Of a registration that was accepted, and not followed by a login yet. Unset without one.
    static inline OfSession<Text> acceptedName, acceptedPassword;
    static bool isRegistered() { return acceptedName.isSet(); }

private:
    void runStep(const Ref<BaseServer>& call, const Callback& next);
    void stepAnswered(const ThisSession& buyer, const Callback& next, Answer& answer);
    void registered(const Text& name, const Text& password, Answer& answer);
    void takenNameChecked(const Ref<Answer>& refusal, Answer& login);
    void logIn();
    void loggedIn(Answer& answer);
    void readProfile();
    void profileRead(Answer& answer);
    void begin();
    void cartRead(const Text& cartID);
    void begun(const Text& cartID, Answer& answer);
    void startPayment(const Text& transactionID, const Text& cartID);
    void paymentStarted(const Text& transactionID, Answer& answer);
    void openPage();

    static inline OfSession<std::vector<Text>> unpaid;
    Weak<Display> checkout;
    std::set<Text> seen;
    static inline OfRun<Weak<Order>> underWay; // gone as soon as no step is left
};
