// The user's receipts: the list of the orders, or the lines of one of them.
#pragma once

#include "commerce/model/transaction.h"
#include "ui/store/store_window.h"

class StoryPurchaseInvoice : public StoreWindow {
public:
    // Reads the user's orders, and then puts their list on the stage.
    static void open();

    // With the id of an order whose lines have just been read: that receipt alone, without a way to the list.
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

    Text shownOrder; // unset: the list is shown
    bool hasWayBack = false;
};
