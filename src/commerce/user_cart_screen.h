// The open cart: its lines to change or remove, its total, and the way to the checkout. It keeps nothing, and
// is drawn anew after every answer, so that a refused change shows as what it was.
#pragma once

#include "commerce/shop_ui.h"
#include "commerce/story_rows.h"
#include "core/base_server.h"

class UserCartScreen : public StoreWindow {
public:
    void build();
    void MarketPlaceModuleResize(double, double) override { createInterface(); }

    Ref<Display> checkout; // that was left for this, with what was typed there

private:
    void createInterface();
    void addWaitingOrder(const Rect& box);
    void addLines(const Rect& box);
    void showCart(const Text& cartID);
    void removeClicked(const Ref<CartItem>& line);
    void quantityChanged(const Ref<CartItem>& line, const Ref<StoreCaseListItem>& row);
    void changed(Answer& answer);
    void emptyCart();
    void emptied(Answer& answer);
    void proceedToCheckout();
    void openPageAgain();
    void closed() override;

    Ref<StoryRows> list;
};
