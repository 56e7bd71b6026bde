#include "commerce/user_cart_screen.h"

#include "commerce/cart_calls.h"
#include "commerce/checkout_screen.h"
#include "commerce/order.h"
#include "commerce/shop_state.h"
#include "commerce/texts.h"
#include "commerce/upper_layers.h"
#include "core/global.h"
#include "core/report.h"
#include "platform/fingertip.h"
#include "ui/controls/store_ui.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

using namespace ShopUI;
using namespace StoreUI;

void UserCartScreen::build() {
    createInterface();
    ShopState::checkForChanges();
}

void UserCartScreen::createInterface() {
    guarded("UI.UserCartScreen", "createInterface", [&] {
        constexpr double BUTTON_WIDTH = 200, BUTTON_HEIGHT = 43, BESIDE = 20;
        const Options options = largeWindow(0.8, TextIDs::ShoppingCart);
        draw(options);
        const double top = inside.y + BUTTON_HEIGHT + EDGE;
        const Rect area{EDGE, top, 0.6 * options.width, options.height - top - EDGE};
        auto label = font(TextLibrary::NORMAL);
        label->print(panel, TextIDs::getText(TextIDs::CartItems), area.x + 5, top - label->lineHeight() - 5);
        if (!linesInCart().empty())
            addButton(*panel, TextIDs::EmptyCart,
                      {area.right() - BUTTON_WIDTH, inside.y + 5, BUTTON_WIDTH, BUTTON_HEIGHT},
                      {this, &UserCartScreen::emptyCart});

        const Rect subtotal{area.right() + BESIDE, top, options.width - area.right() - 2 * BESIDE,
                            0.3 * area.height};
        drawSubtotal(panel, subtotal);
        if (const auto other = cartAfterOpenOne())
            addButton(*panel, TextIDs::OtherCart, {subtotal.x, inside.y + 5, subtotal.width, BUTTON_HEIGHT},
                      {this, &UserCartScreen::showCart, other->cartID});
        const double width = 0.22 * options.width, height = 0.12 * options.height;
        if (totalOfCart() > 0)
            addButton(*panel, TextIDs::ProceedToCheckout,
                      {subtotal.x + (subtotal.width - width) / 2, area.bottom() - height, width, height},
                      {this, &UserCartScreen::proceedToCheckout});
        const auto cart = Cart::cartDict.find(Global::currentUserCartID);
        if (cart && cart->isOrdered())
            addWaitingOrder({subtotal.x, subtotal.bottom() + EDGE, subtotal.width, height});
        addLines(area);
    });
}

// Adds a text which says that the cart is ordered but not paid, and below it a button that opens the payment
// page again. `box` says where the text begins and how large the button is.
void UserCartScreen::addWaitingOrder(const Rect& box) {
    auto words = make<Display>();
    const double height =
        printCentredLines(words, font(TextLibrary::NORMAL, HeaderButton::descTextColour),
                          TextIDs::getText(TextIDs::OrderWaits), {box.x, box.y, box.width, 0});
    panel->addChild(words);
    addButton(*panel, TextIDs::OpenPageAgain, {box.x, box.y + height + EDGE, box.width, box.height},
              {this, &UserCartScreen::openPageAgain});
}

void UserCartScreen::showCart(const Text& cartID) {
    Global::currentUserCartID = cartID;
    createInterface();
}

void UserCartScreen::openPageAgain() {
    const auto cart = Cart::cartDict.find(Global::currentUserCartID);
    close();
    Order::openPageAgain(cart->transactionID);
}

void UserCartScreen::addLines(const Rect& box) {
    const double scrolled = list ? list->offset() : 0;
    list = make<StoryRows>(box, StoreCaseListItem::CART_STATE);
    for (const auto& line : linesInCart()) {
        auto row = list->addLine(*line);
        row->on("removeClicked", {this, &UserCartScreen::removeClicked, line});
        row->on("quantityChanged", {this, &UserCartScreen::quantityChanged, line, row});
    }
    list->sayIfEmpty(TextIDs::getText(TextIDs::EmptyShoppingCart));
    // Let the player scroll beyond the last row. Otherwise there would be no space for the list of quantities
    // that opens below this row.
    const double openChooser = (StoreCaseListItem::MAX_QUANTITY + 1) * Fingertip::widened(30);
    list->setTotal(list->bar->total() + openChooser);
    list->setOffset(scrolled);
    list->followWheel(Ref<Display>(this));
    panel->addChild(list);
}

void UserCartScreen::removeClicked(const Ref<CartItem>& line) {
    ModalRequest::run(make<UserDelCartItem>(line->cartID, line->product()), {this, &UserCartScreen::changed});
}

void UserCartScreen::quantityChanged(const Ref<CartItem>& line, const Ref<StoreCaseListItem>& row) {
    auto call = make<UserEditCartItem>(line->cartID, line->product(), line->isGift, row->storyQuantity);
    // If the server doesn't answer and the player doesn't try again, redraw the row with its old quantity.
    call->whenLost = {this, &UserCartScreen::createInterface};
    ModalRequest::run(call, {this, &UserCartScreen::changed});
}

void UserCartScreen::changed(Answer& answer) {
    createInterface();
    if (answer.result() != 1) FormMessage::failed(FormMessage::reasonOf(answer));
}

void UserCartScreen::emptyCart() {
    ModalRequest::run(make<UserDeleteCart>(Global::currentUserCartID), {this, &UserCartScreen::emptied});
}

void UserCartScreen::emptied(Answer& answer) { answer.result() == 1 ? close() : changed(answer); }

void UserCartScreen::proceedToCheckout() {
    CheckoutScreen::openOn(parent, checkout) ? close() : createInterface();
}

// Runs at the end of `close`. Redraws the hub, so that its cart icon has the right number, and the story page
// has the right cart button.
void UserCartScreen::closed() { UpperLayers::redrawHub(); }
