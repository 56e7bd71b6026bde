// The checkout: the last window before the payment. It shows the lines and the total of the open cart. A
// guest can sign up here. The button Place Order starts an Order (commerce/order.h).
#pragma once

#include "account/sign_up_block.h"
#include "core/global.h"
#include "ui/store/store_window.h"

#include <set>

class CheckoutScreen : public StoreWindow {
public:
    void build();
    // Opens the checkout as a child of `holder`, and returns true. If no cart is open or the open cart is
    // empty, does nothing and returns false.
    //
    // `earlier` is a checkout that the player has left to change the cart. The new checkout takes over what
    // the player has typed there.
    static bool openOn(const Ref<Display>& holder, const Ref<Display>& earlier = {});
    void MarketPlaceModuleResize(double stageWidth, double stageHeight) override;

private:
    void addLines(const Rect& box, double heightOfFive);
    void addNoChargeNote(const Rect& box);
    void addSignUp(const Rect& box);
    void changeClicked();
    void placeOrder();
    void registered();

    const Text cartID = Global::currentUserCartID;
    // The lines and the total of the cart as this window shows them, each as a text (see `contentOfCart`). If
    // a line or the total has changed when the player places the order, nothing is ordered.
    std::set<Text> seen;
    Ref<SignUpBlock> signUp;
};
