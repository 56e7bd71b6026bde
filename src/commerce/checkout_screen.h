// The last step before the payment: the open cart's lines, its total, and for a guest the sign-up. Place
// Order leaves all that follows to an Order.
#pragma once

#include "account/sign_up_block.h"
#include "core/global.h"
#include "ui/store/store_window.h"

#include <set>

class CheckoutScreen : public StoreWindow {
public:
    void build();
    // Not without an open cart: a late answer may just have emptied it, or made an order of it.
    // It goes on with what was typed into one that the player has left to change the cart.
    static bool openOn(const Ref<Display>& holder, const Ref<Display>& earlier = {});
    void MarketPlaceModuleResize(double stageWidth, double stageHeight) override;

private:
    void addLines(const Rect& box, double heightOfFive);
    void addPromise(const Rect& box);
    void addSignUp(const Rect& box);
    void changeClicked();
    void placeOrder();
    void registered();

    const Text cartID = Global::currentUserCartID;
    std::set<Text> seen; // the content of the cart, as it stands in the window
    Ref<SignUpBlock> signUp;
};
