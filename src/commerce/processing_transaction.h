// Waits, inside the checkout, while the player approves a payment in the browser. When that is done it closes
// the checkout, reads the order and the new rights, and shows the receipt, whether or not it is still in
// view; but not to the next user.
#pragma once

#include "commerce/transaction_calls.h"
#include "platform/display.h"

class ProcessingTransaction : public Display {
public:
    void build(const Text& transactionID);
    void followStage();

private:
    void draw();
    void checkStatus();
    void stopWaiting();
    void checkEnded(SvrTransactionCheckAndVerification& ended);
    void orderRead(Answer& answer);
    void linesRead(Answer& answer);
    void rightsRead(Answer& answer);

    Text transactionID;
    const ThisSession buyer;
    Weak<SvrTransactionCheckAndVerification> check; // which holds this window while it runs
    Ref<Display> box, spinner, checkButton;
    static inline Weak<ProcessingTransaction> latest;
};
