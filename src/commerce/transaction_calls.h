// The server calls that lead from a cart to its receipt: they make an order, start its payment, check the
// payment, and download orders. The game sends only ids. The player pays in the browser, and the game asks
// the server whether that has happened.
#pragma once

#include "core/call_for_user.h"
#include "core/lifetime.h"
#include "platform/timer.h"

// Makes an order from a cart. The answer's `newTransactionID` is the order's id, or "0" if none was made.
class UserBeginTransaction : public BaseServer {
public:
    UserBeginTransaction() : BaseServer("user/beginTransaction.php", "cartToTransaction") {}
    void build(const Text& cartID);
};

// Starts the payment of an order. From then on, this is the order that waits for its payment.
class SvrPaypalTransactionInitNonKey : public BaseServer {
public:
    SvrPaypalTransactionInitNonKey()
        : BaseServer("transactions/paypalTransactionInitNonKey.php", "transACTIONinit") {}
    void build(const Text& transactionID, const Text& cartID);

    // The payment that was started last, until it is done: its order ("0" if there is none), the cart that
    // was ordered, and the page where the player approves the payment. The page is "" until the server has
    // sent its address.
    static inline OfSession<Text> TransactionID = "0", CartID = "", ApprovalURL = "";
    static void forget();

private:
    void serverResponse(Answer& answer) override;

    Text transactionID;
};

// Asks the server whether a payment is done, again and again until there is an outcome. If the server answers
// with a negative result, the check ends without running the callback.
class SvrTransactionCheckAndVerification : public Repeatable<> {
public:
    SvrTransactionCheckAndVerification()
        : Repeatable("transactions/paypalTransactionCheck.php", "transACTIONcheckz") {}
    void build(const Text& transactionID);
    // Starts the check, and runs `whenEnded` at the end. Another call starts it again from the first
    // question.
    void poll(const Callback& whenEnded);

    // Runs when the player has cancelled the payment on its page. The check goes on, because the player can
    // still approve the payment there.
    Callback whenCancelledByPayer;
    // False at the end of the check means that the payment is done; true, that it took too long or the server
    // has ended the order. Set this to true to end the check at its next answer.
    bool transactionCancelled = false;
    // The id of a text that says why the server has ended the order; "" if the server gave no reason.
    Text reason = "";

private:
    static constexpr int maxCount = 100;
    // The game asks again PAUSE milliseconds after an answer, or after LONG_PAUSE if no answer has come. Only
    // answers count towards `maxCount`, because a lost connection may return at any moment.
    static constexpr double PAUSE = 5000, LONG_PAUSE = 10'000;

    void ask();
    void askAfter(double milliseconds);
    void serverResponse(Answer& answer) override;

    int count = 1; // the number of the current question
    bool isCancelledByPayer = false;
    Weak<Timer> next;
    Callback onEnd;
};

// Downloads an order that is done, and adds it to those that the game already has.
class SvrUserTransactionDoneInit : public Repeatable<CallForUser> {
public:
    SvrUserTransactionDoneInit() : Repeatable("user/userTransactionDoneInit.php", "getDoneTransactions") {}
    void build(const Text& transactionID);

private:
    void takeRows(Answer& answer) override;
};

// Downloads the lines of one order. They replace the lines that were downloaded before.
class SvrUserTransactionsItemsInit : public Repeatable<CallForUser> {
public:
    SvrUserTransactionsItemsInit()
        : Repeatable("user/userTransactionItemsInit.php", "getUserTransactionItems") {}
    void build(const Text& transactionID);

private:
    void takeRows(Answer& answer) override;
};

// Downloads all orders of the user again.
class SvrUserTransactionsInit : public Repeatable<CallForUser> {
public:
    SvrUserTransactionsInit() : Repeatable("user/userTransactionsInit.php", "getUserTransactions") {}
    void build();

private:
    void takeRows(Answer& answer) override;
};
