// The server calls that lead from a cart to its receipt. They make an order, start its payment, check the
// payment, and download orders. The player pays on a web page in the browser.
#pragma once

#include "core/call_for_user.h"
#include "core/lifetime.h"
#include "platform/timer.h"

// Makes an order from a cart. The answer's `newTransactionID` is the id of the order, or "0" if the server
// has refused to make one.
class UserBeginTransaction : public BaseServer {
public:
    UserBeginTransaction() : BaseServer("user/beginTransaction.php", "cartToTransaction") {}
    void build(const Text& cartID);
};

// Starts the payment of an order. The answer has the address of the web page where the player pays.
class SvrPaypalTransactionInitNonKey : public BaseServer {
public:
    SvrPaypalTransactionInitNonKey()
        : BaseServer("transactions/paypalTransactionInitNonKey.php", "transACTIONinit") {}
    void build(const Text& transactionID, const Text& cartID);

    // The payment that was started last: the id of its order, the id of its cart if known, and the address of
    // the payment page. The address is "" until the server has sent it. `forget` resets all three.
    static inline OfSession<Text> TransactionID = "0", CartID = "", ApprovalURL = "";
    static void forget();

private:
    void serverResponse(Answer& answer) override;

    Text transactionID;
};

// Asks the server every few seconds whether a payment is done. The check ends after `maxCount` answers at
// the latest.
class SvrTransactionCheckAndVerification : public Repeatable<> {
public:
    SvrTransactionCheckAndVerification()
        : Repeatable("transactions/paypalTransactionCheck.php", "transACTIONcheckz") {}
    void build(const Text& transactionID);
    // Starts the check, or starts it over if it is already running. Runs `whenEnded` at the end of the check,
    // except if the server doesn't know the order.
    void poll(const Callback& whenEnded);

    // Runs when the player has cancelled the payment on the payment page. The game still goes on asking the
    // server whether the order is paid, because the player can change this decision on the same page.
    Callback whenCancelledByPayer;
    // This variable has two uses:
    // - To stop the check while it is running, set the variable to true. The check then ends at the server's
    //   next answer.
    // - When the check has ended and the callback of `poll` runs, false means that the order is paid. True
    //   means that the server has ended the order, that the order was still unpaid after `maxCount` answers,
    //   or that you have stopped the check. In the last case, the order may have been paid nevertheless.
    bool transactionCancelled = false;
    // The id of a text that says why the server has ended the order; "" if the server gave no reason.
    Text reason = "";

private:
    static constexpr int maxCount = 100;
    // How many milliseconds the game waits before it asks the server again: PAUSE after an answer, or
    // LONG_PAUSE if no answer comes. Only answers count towards `maxCount`.
    static constexpr double PAUSE = 5000, LONG_PAUSE = 10'000;

    void ask();
    void askAfter(double milliseconds);
    void serverResponse(Answer& answer) override;

    // The number of answers since `poll` was called, plus 1. The game asks the server again and again whether
    // the order is paid, but stops when this number exceeds `maxCount`.
    int count = 1;
    bool isCancelledByPayer = false;
    Weak<Timer> next;
    Callback onEnd;
};

// Downloads one order that has been paid, and adds it to the orders that the game already has.
class SvrUserTransactionDoneInit : public Repeatable<CallForUser> {
public:
    SvrUserTransactionDoneInit() : Repeatable("user/userTransactionDoneInit.php", "getDoneTransactions") {}
    void build(const Text& transactionID);

private:
    void takeRows(Answer& answer) override;
};

// Downloads the lines of one order. They replace all lines in `transactionItemDict`, even those of another
// order.
class SvrUserTransactionsItemsInit : public Repeatable<CallForUser> {
public:
    SvrUserTransactionsItemsInit()
        : Repeatable("user/userTransactionItemsInit.php", "getUserTransactionItems") {}
    void build(const Text& transactionID);

private:
    void takeRows(Answer& answer) override;
};

// Downloads all orders of the user. They replace the orders that the game already has.
class SvrUserTransactionsInit : public Repeatable<CallForUser> {
public:
    SvrUserTransactionsInit() : Repeatable("user/userTransactionsInit.php", "getUserTransactions") {}
    void build();

private:
    void takeRows(Answer& answer) override;
};
