// The window that waits while the player approves a payment in the browser. It shows the address of the
// payment page, because on some machines no browser opens. If the player cancels the payment there, the
// window goes on waiting, because the player can still approve it.
//
// When the payment is done, this window and the checkout close. Then the game downloads what the player owns
// now, and shows the receipt.
#pragma once

#include "commerce/transaction_calls.h"
#include "ui/store/store_window.h"

class LoaderSpinner;

class ProcessingTransaction : public StoreWindow {
public:
    void build(const Text& transactionID, const Ref<Display>& checkout = {});

private:
    void addButtons();
    void say(const Text& words);
    void copyAddress();
    void openPage();
    void checkStatus();
    void stopWaiting();
    void cancelledByPayer();
    void offerCheck();
    void checkEnded(SvrTransactionCheckAndVerification& endedCheck);
    void orderRead(Answer& answer);
    void linesRead(Answer& answer);
    void showReceipt();

    Text transactionID, address;
    Weak<Display> checkout;
    const ThisSession session;
    Weak<SvrTransactionCheckAndVerification> check; // the running check; empty if there is none
    Ref<Display> spinner, checkButton, words;
};
