// Offers the amounts with which a player can tip a story's author. The chosen one goes into the cart, and the
// checkout takes this window's place.
#pragma once

#include "commerce/add_to_cart.h"
#include "commerce/cart_calls.h"
#include "ui/store/store_window.h"

class AuthorTipScreen : public StoreWindow {
public:
    // `storyComplete`: the player has just finished the story.
    void build(const Text& sourceCaseID, bool storyComplete = false);
    void MarketPlaceModuleResize(double stageWidth, double stageHeight) override;

private:
    Ref<Display> createAmounts(double panelWidth);
    void amountClicked(const Text& price);
    void tipAnswered(AddToCart& chain);

    Text sourceCaseID;
    bool isStoryComplete = false, isBusy = false;
};
