#include "commerce/checkout_screen.h"

#include "account/texts.h"
#include "commerce/order.h"
#include "commerce/story_rows.h"
#include "commerce/texts.h"
#include "commerce/user_cart_screen.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "core/report.h"
#include "platform/fingertip.h"
#include "text/language_translated_text.h"
#include "ui/controls/store_ui.h"

using namespace ShopUI;
using namespace StoreUI;

namespace {

// The id of the text "This server takes no money. You won't be charged." The checkout shows this text if
// the server has sent it. Servers that take money don't send it.
constexpr auto NOTHING_CHARGED = "700170";
constexpr double SIGN_UP_TITLE = 42;

} // namespace

bool CheckoutScreen::openOn(const Ref<Display>& holder, const Ref<Display>& earlier) {
    if (linesInCart().empty()) return false;
    auto screen = make<CheckoutScreen>();
    holder->addChild(screen);
    if (earlier) copyControlState(*earlier, *screen);
    return true;
}

void CheckoutScreen::build() {
    on("registered", {this, &CheckoutScreen::registered});
    MarketPlaceModuleResize(Global::stage->stageWidth, Global::stage->stageHeight);
}

void CheckoutScreen::MarketPlaceModuleResize(double stageWidth, double stageHeight) {
    // Close the checkout if its cart is no longer the open one, or is empty. This happens, for example, when
    // the player has paid for the cart in the meantime.
    if (Global::currentUserCartID != cartID || linesInCart().empty()) return removeFromParent();
    guarded("UI.CheckoutScreen", "createInterface", [&] {
        constexpr double BESIDE = 20, HIGHEST_SIGN_UP = 275;
        // On a phone, leave enough space for a finger in each of the five rows of the sign-up form. With a
        // mouse, the rows don't need this space.
        const double minimumOfRows = Fingertip::isTouch ? 5 * Fingertip::widened(0) : 0;
        const double width = 0.8 * stageWidth, height = 0.8 * stageHeight;
        draw({.width = width, .height = height, .title = TextIDs::getText(TextIDs::Checkout)});
        const Rect space{EDGE, inside.y + EDGE, 0.6 * width, inside.height - 2 * EDGE};
        signUp = nullptr;
        const bool isGuest = LocalStorage::getIsTemp();
        const double signUpHeight =
            isGuest ? std::clamp(0.6 * space.height, SIGN_UP_TITLE + minimumOfRows, HIGHEST_SIGN_UP) : 0;
        addLines({space.x, space.y, space.width, space.height - signUpHeight}, space.height);

        const Rect subtotal{space.right() + BESIDE, space.y, width - space.right() - 2 * BESIDE,
                            0.28 * space.height};
        drawSubtotal(panel, subtotal);
        seen = contentOfCart();
        addNoChargeNote({subtotal.x, subtotal.bottom() + EDGE, subtotal.width, 0});
        if (isGuest) addSignUp({space.x, space.bottom() - signUpHeight, space.width, signUpHeight});
        const double buttonWidth = 0.22 * width, buttonHeight = 0.12 * height;
        addButton(*panel, TextIDs::PlaceOrder,
                  {subtotal.x + (subtotal.width - buttonWidth) / 2, space.bottom() - buttonHeight,
                   buttonWidth, buttonHeight},
                  {this, &CheckoutScreen::placeOrder});
    });
}

void CheckoutScreen::addNoChargeNote(const Rect& box) {
    if (!LanguageTranslatedText::translatedTextDictionary.find(NOTHING_CHARGED)) return;
    auto words = make<Display>();
    printCentredLines(words, font(TextLibrary::NORMAL, HeaderButton::descTextColour),
                      LanguageTranslatedText::getTextByID(NOTHING_CHARGED), box);
    panel->addChild(words);
}

void CheckoutScreen::addLines(const Rect& box, double heightOfFive) {
    auto list = make<StoryRows>(box, StoreCaseListItem::CHECKOUT_STATE, 5, heightOfFive);
    for (const auto& line : linesInCart())
        list->addLine(*line)->on("changeClicked", {this, &CheckoutScreen::changeClicked});
    list->followWheel(Ref<Display>(this));
    panel->addChild(list);
}

void CheckoutScreen::addSignUp(const Rect& box) {
    printLine(panel, TextIDs::getText(TextIDs::NewAccountSignUp), {box.x, box.y, box.width, SIGN_UP_TITLE});
    signUp = make<SignUpBlock>(box.width - 2 * EDGE, box.height - SIGN_UP_TITLE);
    signUp->moveTo(box.x + EDGE, box.y + SIGN_UP_TITLE);
    panel->addChild(signUp);
    if (!Order::isRegistered()) return;
    signUp->registerUsernameInput->setText(Order::acceptedName);
    registered();
}

void CheckoutScreen::registered() {
    if (signUp) signUp->disable();
}

void CheckoutScreen::changeClicked() {
    auto cart = make<UserCartScreen>();
    cart->checkout = this;
    parent->addChild(cart);
    removeFromParent();
}

void CheckoutScreen::placeOrder() {
    if (!signUp || !LocalStorage::getIsTemp() || Order::isRegistered())
        return Order::place(Ref<Display>(this), seen);
    if (auto call = signUp->checkedRegistration("1")) Order::place(Ref<Display>(this), seen, call);
}
