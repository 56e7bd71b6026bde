// From a cart to a receipt. The client sends only ids: the payment happens between the player's browser and
// the server, and the client asks what became of it.
#pragma once

#include "core/call_for_user.h"
#include "core/lifetime.h"
#include "platform/timer.h"

// Makes an order of a cart. The answer's `newTransactionID` is "0" when there is none.
class UserBeginTransaction : public BaseServer {
public:
    UserBeginTransaction() : BaseServer("user/beginTransaction.php", "cartToTransaction") {}
    void build(const Text& cartID);
};

// Starts the payment of an order, which is the pending one from then on.
class SvrPaypalTransactionInitNonKey : public BaseServer {
public:
    SvrPaypalTransactionInitNonKey()
        : BaseServer("transactions/paypalTransactionInitNonKey.php", "transACTIONinit") {}
    void build(const Text& transactionID, const Text& cartID);

    // The payment started last and not yet seen done: its order ("0" for none), the cart that this was, and
    // the page on which the player approves it (empty unless its last start has brought one).
    static inline OfSession<Text> TransactionID = "0", CartID = "", ApprovalURL = "";
    static void forget();

private:
    void serverResponse(Answer& answer) override;

    Text transactionID;
};

// Asks for the outcome of a payment until there is one. After a negative result it never calls back.
class SvrTransactionCheckAndVerification : public Repeatable<> {
public:
    SvrTransactionCheckAndVerification()
        : Repeatable("transactions/paypalTransactionCheck.php", "transACTIONcheckz") {}
    void build(const Text& transactionID);
    // Also once more, from the first ask on.
    void poll(const Callback& whenEnded);

    // What the payer has cancelled can still be paid, so the check goes on behind this.
    Callback whenCancelledByPayer;
    // False at the end: the payment is done. True: it took too long, or the server has ended the order. Who
    // sets it ends the check at its next answer.
    bool transactionCancelled = false;
    // Why the server has ended the order, when it says so: a text's id.
    Text reason = "";

private:
    static constexpr int maxCount = 100;
    // Behind an answer, and without one: the line may be back any moment, and a lost ask doesn't count.
    static constexpr double PAUSE = 5000, LONG_PAUSE = 10'000;

    void ask();
    void askAfter(double milliseconds);
    void serverResponse(Answer& answer) override;

    int count = 1; // the number of the ask
    bool isCancelledByPayer = false;
    Weak<Timer> next;
    Callback ended;
};

// Reads an order that is done into the registry, beside those that are there.
class SvrUserTransactionDoneInit : public Repeatable<CallForUser> {
public:
    SvrUserTransactionDoneInit() : Repeatable("user/userTransactionDoneInit.php", "getDoneTransactions") {}
    void build(const Text& transactionID);

private:
    void takeRows(Answer& answer) override;
};

// Reads the lines of one order, in place of those that were read before.
class SvrUserTransactionsItemsInit : public Repeatable<CallForUser> {
public:
    SvrUserTransactionsItemsInit()
        : Repeatable("user/userTransactionItemsInit.php", "getUserTransactionItems") {}
    void build(const Text& transactionID);

private:
    void takeRows(Answer& answer) override;
};

// Reads all of the user's orders anew.
class SvrUserTransactionsInit : public Repeatable<CallForUser> {
public:
    SvrUserTransactionsInit() : Repeatable("user/userTransactionsInit.php", "getUserTransactions") {}
    void build();

private:
    void takeRows(Answer& answer) override;
};
