// The window with the user's wishlist. The player can move one story or all stories into the cart, or remove
// them from the list. Only tests open this window.
#pragma once

#include "commerce/add_to_cart.h"
#include "commerce/cart_calls.h"
#include "commerce/model/wishlist_item.h"
#include "ui/store/store_window.h"

class Wishlist : public StoreWindow {
public:
    void build();
    void MarketPlaceModuleResize(double, double) override { build(); }

private:
    void addButtons(Rect box);
    void storyChosen(const Text& caseID) { selectedStoryID = caseID; }
    void addChosen();
    void addAll();
    void linesAnswered(bool isAll, AddToCart& result);
    void removeChosen();
    void removeAll();
    void remove(const std::vector<Ref<BaseServer>>& calls);
    void removeNext();
    void closed() override;

    Text selectedStoryID;
    std::vector<Ref<BaseServer>> removals; // the calls that are still to be sent
};
