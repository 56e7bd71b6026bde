// Orders, and the lines in them. The checkout makes an order from a cart, and the receipts show the orders.
#pragma once

#include "commerce/model/cart.h"
#include "core/lifetime.h"

class Transaction : public Object {
public:
    static constexpr int TRANSACTION_STATUS_STARTED = 0, TRANSACTION_STATUS_PROCESSING = 1,
                         TRANSACTION_STATUS_COMPLETED = 2, TRANSACTION_STATUS_CANCELLED = 3;

    Text transactionID;
    int status = TRANSACTION_STATUS_STARTED;
    Text dateStarted; // such as "2018-08-25 14:03:09"
    int numberOfItems = 0;

    static inline OfSession<Registry<Transaction>> transactionDict;
};

class TransactionItem : public ShopLine {
public:
    // The lines of one order. They are removed when the lines of another order are downloaded. The key is the
    // line's `itemOrder`.
    static inline OfSession<Registry<TransactionItem>> transactionItemDict;
};
