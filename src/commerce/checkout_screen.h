// The last step before the payment: the open cart's lines, its total, and for a guest the sign-up. Place
// Order sets a chain going, which goes on when a resize takes the window away:
//
//     (register, log in, read the account and the profile,) make the order, start its payment, hand it over
//
// Handed over, the order's page opens in the browser, and a ProcessingTransaction waits for the outcome.
#pragma once

#include "account/sign_up_block.h"
#include "ui/store/store_window.h"

class CheckoutScreen : public StoreWindow {
public:
    void build();
    // Not without an open cart: a late answer may just have emptied it, or made an order of it.
    static bool openOn(const Ref<Display>& holder);
    void followStage() override;

private:
    void addLines(const Rect& box, double heightOfFive);
    void addSignUp(const Rect& box);
    void changeClicked();

    void purchaseAndInvoice();
    void runStep(const Ref<BaseServer>& call, const Call& next);
    void stepAnswered(const ThisSession& buyer, const Call& next, Answer& answer);
    void chainEnded() { isBusy = false; }
    void registered(const Text& sentName, const Text& sentPassword, Answer& answer);
    void logIn();
    void loggedIn(Answer& answer);
    void readProfile();
    void profileRead(Answer& answer);
    void beginTransaction();
    void transactionBegun(const Text& cartID, Answer& answer);
    void startPayment(const Text& transactionID, const Text& cartID);
    void paymentStarted(const Text& transactionID, Answer& answer);
    void launchProcessingScreen();

    Ref<SignUpBlock> signUp;
    Text username, password; // of the registration, once it has been accepted
    bool isBusy = false;     // while the chain runs
};
