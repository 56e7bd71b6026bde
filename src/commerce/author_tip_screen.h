// The window in which the player chooses an amount as a tip for a story's author. The tip goes into the cart,
// and the checkout replaces this window.
#pragma once

#include "commerce/add_to_cart.h"
#include "commerce/cart_calls.h"
#include "ui/store/store_window.h"

class AuthorTipScreen : public StoreWindow {
public:
    // `storyComplete` is true if the player has just finished the story. In that case, the window has another
    // text above the amounts.
    void build(const Text& sourceCaseID, bool storyComplete = false);
    void MarketPlaceModuleResize(double stageWidth, double stageHeight) override;

private:
    Ref<Display> createAmounts(double panelWidth);
    void amountClicked(const Text& price);
    void tipAnswered(AddToCart& result);

    Text sourceCaseID;
    bool isStoryComplete = false, isBusy = false;
};
