// The window with the open cart. The player can change and remove its lines, sees the total, and can go to
// the checkout. The window is redrawn after each change of a line, even if the server has refused it.
#pragma once

#include "commerce/shop_ui.h"
#include "commerce/story_rows.h"
#include "core/base_server.h"

class UserCartScreen : public StoreWindow {
public:
    void build();
    void MarketPlaceModuleResize(double, double) override { createInterface(); }

    // The checkout screen from which the player has opened this cart; empty if there is none. If the player
    // opens a new checkout screen from this cart, it takes over what was typed in the old one.
    Ref<Display> checkout;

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
