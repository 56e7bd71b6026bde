// Waits while the player approves a payment in the browser. It shows the page's address, since on some
// machines no browser opens. A player who has cancelled can still approve it there, so it waits on behind
// that. When the payment is done it closes the checkout, reads the order and what the player owns now, and
// shows the receipt; but not to the next user.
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
    void checkEnded(SvrTransactionCheckAndVerification& ended);
    void orderRead(Answer& answer);
    void linesRead(Answer& answer);
    void showReceipt();

    Text transactionID, address;
    Weak<Display> checkout;
    const ThisSession buyer;
    Weak<SvrTransactionCheckAndVerification> check; // which holds this window while it runs
    Ref<Display> spinner, checkButton, words;
};
