// An order: what a cart becomes at the checkout, and what a receipt tells of.
#pragma once

#include "commerce/model/cart.h"
#include "core/lifetime.h"

class Transaction : public Object {
public:
    static constexpr int TRANSACTION_STATUS_STARTED = 0, TRANSACTION_STATUS_PROCESSING = 1,
                         TRANSACTION_STATUS_COMPLETED = 2, TRANSACTION_STATUS_CANCELLED = 3;

    Text transactionID;
    int status = TRANSACTION_STATUS_STARTED;
    Text dateStarted; // as the server writes it
    int numberOfItems = 0;

    static inline OfSession<Registry<Transaction>> transactionDict;
};

class TransactionItem : public ShopLine {
public:
    // The lines of the one order that was read last, by their `itemOrder`.
    static inline OfSession<Registry<TransactionItem>> transactionItemDict;
};
