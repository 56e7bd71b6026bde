// The window with the user's receipts. It shows the list of all orders, or the lines of one order.
#pragma once

#include "commerce/model/transaction.h"
#include "ui/store/store_window.h"

class StoryPurchaseInvoice : public StoreWindow {
public:
    // Downloads the user's orders, and then shows the list.
    static void open();

    // Shows the receipt of one order, or without a `transactionID` the list of all orders. The order must
    // already be in `transactionDict`, and its lines in `transactionItemDict`.
    void build(const Text& transactionID = {});
    void MarketPlaceModuleResize(double, double) override;

private:
    Rect drawFrame();
    void showList();
    Ref<Display> rowOf(const Transaction& transaction, double width);
    void rowClicked(const Text& transactionID);
    void showLines(const Text& transactionID, bool leadsBack);
    void openPageAgain(const Text& transactionID);
    void closed() override;

    Text shownOrder; // unset while the list is shown
    bool hasWayBack = false;
};
