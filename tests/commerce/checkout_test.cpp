/*
 * Runs whole orders against a test server, from the cart over the sign-up and the payment page to
 * the receipt. Placing an order first brings rights and cart up to date, then sends BEGIN and
 * START, and opens the payment page in the browser. After that the game asks for the state of the
 * order until it is paid, cancelled or left by the player. Many tests hold, fail or replace one
 * server answer to interrupt this chain at a chosen step. They then check the number of requests,
 * the opened pages and the windows that remain. A test that needs no sign-up must call
 * setIsTemp(false) before the checkout opens.
 */
#include "account/login_control.h"
#include "case/model/case_permissions.h"
#include "commerce/author_tip_screen.h"
#include "commerce/checkout_screen.h"
#include "commerce/gift_screen.h"
#include "commerce/processing_transaction.h"
#include "commerce/shop_state.h"
#include "commerce/story_purchase_invoice.h"
#include "commerce/texts.h"
#include "commerce/user_cart_screen.h"
#include "core/local_storage.h"
#include "hub/case_page/case_info.h"
#include "hub/open_case_page.h"
#include "hub/upper_layers.h"
#include "tests/commerce/shopper.h"
#include "tests/support/given_settings.h"
#include "tests/support/touch_areas.h"
#include "tests/support/words_on.h"
#include "ui/store/store_case_list_item.h"

namespace {

// The requests of an order in the order they are sent. START needs the answer to BEGIN, and CHECK
// carries the transactionID of the order that is waited for.
const std::string BEGIN = "cartToTransaction", START = "transACTIONinit", CHECK = "transACTIONcheckz";

// Leaves the player a guest if he was one, so the caller has to fill in the sign-up before an
// order can be placed.
void goToCheckout(Shopper& game) {
    game.putInCart(Product::story(game.priced));
    game.choose("cart_");
    // Click twice: the second click must not place the order.
    game.doubleClick(TextIDs::getText(TextIDs::ProceedToCheckout));
}

// Opens the checkout for a player who has an account already, and so needn't sign up there.
void goToCheckoutAsUser(Shopper& game) {
    LocalStorage::setIsTemp(false);
    goToCheckout(game);
}

void openPage(Shopper& game, Visit visit = Visit::look) {
    openCasePage(Case::latestVersionOfCasesDictionary.find(game.priced)->ID, Global::marketPlaceDynamic,
                 visit);
    game.pass(10);
}

// Looks only at the rights the client holds now. A right that the server has granted but the game
// has not fetched yet does not count.
bool owns(const Text& story) {
    for (const auto& right : CasePermissions::CasePermissionsArray)
        if (right->dataID == story) return true;
    return false;
}

} // namespace

TEST(Checkout, AGuestSignsUpOrdersAndGetsAReceipt) {
    for (auto [width, height, language] : {std::tuple{1280, 800, "1"}, {900, 500, "2"}}) {
        Shopper game(width, height, language);
        const std::string size = std::to_string(width);
        // Kept to show that signing up turns the guest into a full user under the same ID, so the
        // cart still belongs to him.
        const Text guest = Global::currentUserID;
        game.choose("login");
        game.putInCart(Product::story(game.priced));
        game.stage->addChild(make<AuthorTipScreen>(game.free, true));
        game.savePicture("shop_tip" + size);
        game.choose("$5");
        // The tip went into the cart that the story had opened. A second createCart would mean
        // that the two are paid separately.
        EXPECT_EQ(game.sent("createCart"), 1u);
        EXPECT_EQ(game.count<AuthorTipScreen>(), 0u);
        game.savePicture("shop_checkout" + size);

        // The sign-up is still empty, so this click must end in a message. The order is placed by
        // the click after fillInSignUp.
        game.choose(TextIDs::PlaceOrder);
        EXPECT_TRUE(game.dismiss());
        fillInSignUp(game);
        game.choose(TextIDs::PlaceOrder);
        EXPECT_FALSE(LocalStorage::getIsTemp());
        EXPECT_EQ(Global::currentUserID, guest);
        EXPECT_FALSE(game.find("login"))
            << "the hub behind the windows has been redrawn for the logged-in player";
        EXPECT_EQ(game.count<LoginControl>(), 0u);
        // The steps below need the payment page, so the test stops here if there is none or more
        // than one.
        ASSERT_EQ(game.openedPages.size(), 1u);
        EXPECT_EQ(linesInCart().size(), 2u) << "the cart keeps its lines until the order is paid";
        game.pass(6000);
        game.savePicture("shop_waiting" + size);

        game.answerInBrowser("get");
        EXPECT_EQ(game.count<CheckoutScreen>(), 0u);
        EXPECT_TRUE(owns(game.priced));
        // The paid cart was the only one, so no other cart can be opened and the ID becomes empty.
        EXPECT_EQ(Global::currentUserCartID, "");
        const auto rows = all<StoreCaseListItem>(all<StoryPurchaseInvoice>(game.stage).at(0));
        ASSERT_EQ(rows.size(), 2u);
        EXPECT_EQ(rows[1]->tipPrice, 5);
        // "<" leads back to the list of receipts. This receipt was opened by the payment and not
        // from the list, so it has no such button.
        EXPECT_FALSE(all<StoryPurchaseInvoice>(game.stage)[0]->panel->childNamed("<"));
        game.savePicture("shop_receipt" + size);
        game.resize(900, 500);
        const auto receipt = all<StoryPurchaseInvoice>(game.stage).at(0);
        EXPECT_EQ(all<StoreCaseListItem>(receipt).size(), 2u);
        EXPECT_EQ(receipt->panel->scaleX(), 1)
            << "the receipt must not be scaled down, or its texts would be too small";
        game.resize(width, height);
        game.choose("X");

        // Without a payment, this opens the list of orders, where "order 1" leads to the same two
        // lines as the receipt above.
        StoryPurchaseInvoice::open();
        game.pass(10);
        game.savePicture("shop_receipts" + size);
        EXPECT_TRUE(wordsOn(game.find("order 1")).ends_with(TextIDs::getText(TextIDs::Accepted).str()));
        game.choose("order 1");
        EXPECT_FALSE(game.shows(TextIDs::OpenPageAgain));
        auto receipts = all<StoryPurchaseInvoice>(game.stage).at(0);
        EXPECT_EQ(all<StoreCaseListItem>(receipts).size(), 2u);
        // The point lies 5 units inside the button and is converted to the stage, so the click
        // hits it at both window sizes.
        game.click(receipts->panel->childNamed("<")->toStage({5, 5}));
        EXPECT_TRUE(game.find("order 1"));
        // Going into a receipt and back must use the list already loaded, hence one request for
        // the whole visit.
        EXPECT_EQ(game.sent("getUserTransactions"), 1u);
    }
}

TEST(Checkout, ControlsUpToTheCheckoutAreLargeEnoughForAFinger) {
    for (const char* language : {"1", "2"}) {
        Shopper game(900, 500, language, true);
        game.pass(1000);
        TouchAreas touchAreas;
        touchAreas.check(game); // checks the store, with several stories in its spotlight
        goToCheckout(game);
        touchAreas.check(game);
        game.savePicture(std::string("shop_checkout-phone") + language);
    }
}

// A login form is open below the checkout, but the keys must reach only the checkout.
TEST(Checkout, TakesAllKeysAndKeepsTheTypedTexts) {
    Shopper game;
    game.choose("login");
    goToCheckout(game);
    // This pointer is to the block of the current checkout. Opening the cart and coming back
    // builds another one, so it is fetched again below.
    auto signUp = all<SignUpBlock>(game.stage).at(0);
    game.click(signUp->registerUsernameInput->toStage({20, 10}));
    for (const char* words : {"anna", "anna@example.com", "secret"}) {
        game.type(words);
        game.press(Key::TAB);
    }
    // Three words and three Tabs have moved the focus past the password. This fourth Tab has to
    // wrap around to the name.
    game.press(Key::TAB);
    EXPECT_TRUE(signUp->registerUsernameInput->active()) << "Tab goes from the last input to the first";
    game.press(Key::ENTER);
    EXPECT_FALSE(game.dismiss()) << "the login form below must not react to Enter";
    EXPECT_EQ(game.sent("login"), 0u);

    game.click({40, 400});
    game.pass(600);
    game.choose("changeClicked");
    game.choose(TextIDs::ProceedToCheckout);
    signUp = all<SignUpBlock>(game.stage).at(0);
    EXPECT_EQ(signUp->registerUsernameInput->text(), "anna");
    EXPECT_EQ(signUp->emailInput->text(), "anna@example.com");
    EXPECT_EQ(signUp->registerPasswordInput->text(), "secret");
}

TEST(Checkout, ReceiptsThatArriveAfterALogoutAreNotShown) {
    Shopper game;
    // The logout follows at once, so the answer with the receipts belongs to a user who is no
    // longer there.
    StoryPurchaseInvoice::open();
    Global::logoutUser();
    game.waitUntil([&] { return bool(game.find("mainInterface")); });
    game.pass(0);
    EXPECT_EQ(game.count<StoryPurchaseInvoice>(), 0u);
}

TEST(Checkout, AnUnfinishedOrderStopsAfterALogout) {
    // An order can be interrupted at two points: while the rights are being refreshed, before
    // anything is ordered, and while the server creates the order.
    for (const std::string& step : {std::string("casePermissionsGrab"), BEGIN}) {
        Shopper game;
        goToCheckoutAsUser(game);
        // Rights are also fetched at other times, so the test waits for one request more than
        // before and not for the first.
        const size_t before = game.sent(step);
        // Holding the answer makes sure that the logout falls between request and answer.
        game.server.hold(step);
        game.click(TextIDs::getText(TextIDs::PlaceOrder));
        game.waitUntil([&] { return game.sent(step) > before; });
        Global::logoutUser();
        game.server.release(step);
        game.waitUntil([&] { return bool(game.find("mainInterface")); });
        game.pass(0);
        // If the rights were held, BEGIN must not follow them. If BEGIN was held, it has been sent
        // once, but START must not follow.
        EXPECT_EQ(game.sent(BEGIN), step == BEGIN ? 1u : 0u);
        EXPECT_EQ(game.sent(START), 0u);
        EXPECT_FALSE(game.dismiss());
    }
}

TEST(Checkout, AfterALogoutTheNextUserGetsNeitherStoryNorReceipt) {
    Shopper game;
    goToCheckoutAsUser(game);
    game.choose(TextIDs::PlaceOrder);
    // Posts the payment directly to the path that remains after the server's address is cut off.
    // The game has not reacted yet, so its next request for the rights can still be held.
    Caller(game.server).postTo(game.openedPages.at(0).substr(game.server.address().size()), "choice=get");
    const size_t before = game.sent("casePermissionsGrab");
    game.server.hold("casePermissionsGrab");
    game.waitUntil([&] { return game.sent("casePermissionsGrab") > before; });
    Global::logoutUser();
    game.server.release("casePermissionsGrab");
    game.waitUntil([&] { return bool(game.find("mainInterface")); });
    game.pass(0);
    EXPECT_EQ(game.count<StoryPurchaseInvoice>(), 0u);
    EXPECT_FALSE(owns(game.priced));
}

TEST(Checkout, ACancelledOrderCanStillBePaidOrPlacedAgain) {
    // Tries three ways on from a cancelled order: just pay on the page, ask for the status first,
    // or stop waiting and place the order again.
    for (const auto& pressed : std::vector<std::vector<TextID>>{
             {}, {TextIDs::CheckStatus}, {TextIDs::CheckTransaction, TextIDs::PlaceOrder}}) {
        Shopper game(900, 500, "1", true);
        goToCheckoutAsUser(game);
        game.choose(TextIDs::PlaceOrder);
        EXPECT_FALSE(game.shows(TextIDs::CheckStatus));
        game.answerInBrowser("cancel");
        game.pass(20'000);
        EXPECT_TRUE(game.shows(TextIDs::CheckStatus));
        EXPECT_NE(wordsOn(game.stage).find("You cancelled this order."), std::string::npos);
        game.savePicture("shop_cancelled");
        for (const TextID& button : pressed) game.choose(button);
        game.answerInBrowser("get");
        EXPECT_TRUE(owns(game.priced));
        EXPECT_EQ(game.count<StoryPurchaseInvoice>(), 1u);
        // Even after placing the order again, the ID is still 1, so the cancelled order was
        // continued and no second one made. The ID then returns to "0" because no order is
        // pending.
        EXPECT_EQ(game.server.requests(CHECK).back()["transactionID"], "1");
        EXPECT_EQ(SvrPaypalTransactionInitNonKey::TransactionID, "0");
    }
}

TEST(Checkout, AnOrderIsPlacedOnceAndShowsOneReceipt) {
    Shopper game;
    goToCheckoutAsUser(game);
    EXPECT_EQ(game.sent(BEGIN), 0u);
    // Click twice, and redraw the hub before the server answers. This must still make only one order.
    game.server.hold(BEGIN);
    game.click(TextIDs::getText(TextIDs::PlaceOrder));
    game.click(TextIDs::getText(TextIDs::PlaceOrder));
    Global::marketPlaceDynamic->createInterface();
    game.waitUntil([&] { return game.sent(BEGIN) > 0; });
    game.server.release(BEGIN);
    game.pass(10);
    EXPECT_EQ(game.sent(BEGIN), 1u);
    game.answerInBrowser("get");
    EXPECT_TRUE(owns(game.priced));
    EXPECT_EQ(game.count<CheckoutScreen>(), 0u);
    EXPECT_EQ(game.count<StoryPurchaseInvoice>(), 1u);
    game.choose("X");

    // Order again. Stop waiting for the payment, and place this order a second time. There must still be only
    // one receipt.
    goToCheckout(game);
    game.choose(TextIDs::PlaceOrder);
    game.choose(TextIDs::CheckTransaction);
    game.choose(TextIDs::PlaceOrder);
    game.answerInBrowser("get");
    EXPECT_EQ(game.count<StoryPurchaseInvoice>(), 1u);
}

TEST(Checkout, CartAndReceiptsLeadBackToAnUnpaidOrder) {
    Shopper game;
    goToCheckoutAsUser(game);
    game.choose(TextIDs::PlaceOrder);
    game.choose(TextIDs::CopyAddress);
    EXPECT_EQ(System::clipboardText(), game.openedPages.at(0));
    game.choose(TextIDs::CheckTransaction);
    game.choose("X");

    // The server gets another port when it starts again, so the payment page has another address.
    game.restartServer();
    // The game starts anew too, so the unpaid order has to be found again without the windows and
    // variables of the last run.
    game.start();
    game.choose("cart_");
    game.savePicture("shop_cart_ordered");
    game.choose(TextIDs::OpenPageAgain);
    EXPECT_TRUE(game.openedPages.back().starts_with(game.server.address()));
    game.choose(TextIDs::CheckTransaction);

    StoryPurchaseInvoice::open();
    game.pass(10);
    EXPECT_TRUE(wordsOn(game.find("order 1")).ends_with("Processing"));
    game.choose("order 1");
    game.savePicture("shop_receipt_waiting");
    game.choose(TextIDs::OpenPageAgain);
    game.answerInBrowser("get");
    EXPECT_TRUE(owns(game.priced));
    EXPECT_TRUE(linesInCart().empty());
}

TEST(Checkout, ALatePaymentIsNoticedWhenTheNextScreenOpens) {
    // Each opener is another place where a payment must be noticed that came while no window was
    // waiting for it.
    for (const Text& opener : {Text("cart_"), Text("gifts_"), Text(MainInterface::LIBRARY), Text("cover")}) {
        Shopper game;
        goToCheckoutAsUser(game);
        const Text cart = Global::currentUserCartID;
        // The checkout was drawn with one copy. The first click on the order button must therefore
        // only report the change, and the second one orders both copies.
        make<UserEditCartItem>(cart, Product::story(game.priced), 0, 2)->runServerCall();
        game.choose(TextIDs::PlaceOrder);
        EXPECT_TRUE(game.dismiss())
            << "a message says that the cart has changed, because the checkout has shown one copy";
        game.choose(TextIDs::PlaceOrder);
        game.choose(TextIDs::CheckTransaction);
        game.choose("X");
        // The waiting window and the checkout are closed by now, so nothing but the opener below
        // can bring the news of the payment.
        game.answerInBrowser("get");
        opener == "cover" ? openPage(game) : game.choose(opener);
        EXPECT_TRUE(owns(game.priced)) << opener;
        EXPECT_TRUE(linesInCart().empty()) << opener;
        EXPECT_FALSE(game.shows(TextIDs::OpenPageAgain));
        EXPECT_EQ(bool(game.find("play")), opener == "cover");
        if (opener == MainInterface::LIBRARY) {
            EXPECT_TRUE(game.find(game.priced));
        }
        // Two copies were paid. One became the player's own story, so 2 - 1 = 1 is left to give
        // away.
        EXPECT_EQ(wordsOn(game.find("gifts_")), "1");
        if (opener == "gifts_") {
            EXPECT_EQ(all<StoreCaseListItem>(all<GiftScreen>(game.stage).at(0)).size(), 1u);
        }
        // With no unpaid order left, the game must not ask for new payments any more.
        const size_t before = game.sent("getUserTransactions");
        ShopState::checkForChanges();
        game.pass(10);
        EXPECT_EQ(game.sent("getUserTransactions"), before);
    }
}

TEST(Checkout, AStoryFromAFriendIsNoticedAndNotBoughtAgain) {
    for (const Text& opener : {Text(MainInterface::LIBRARY), Text("cover"), Text("purchase"), Text("cart")}) {
        Shopper game;
        LocalStorage::setIsTemp(false);
        // For these two buttons the page is opened before the gift arrives and still offers the
        // story. The click has to notice the gift. The other openers build their screen
        // afterwards.
        const bool isPageOpen = opener == "purchase" || opener == "cart";
        if (isPageOpen) openPage(game);
        game.getFromFriend(game.priced);
        opener == "cover" ? openPage(game) : game.choose(opener);
        EXPECT_TRUE(game.find(opener == MainInterface::LIBRARY ? game.priced : Text("play"))) << opener;
        EXPECT_EQ(game.sent("createCart"), 0u);
        EXPECT_FALSE(game.find("busy"));
    }
}

TEST(Checkout, ClosesIfAFriendHasGivenEverythingInTheCart) {
    Shopper game;
    goToCheckoutAsUser(game);
    game.getFromFriend(game.priced);
    // The rights are refreshed before the order is sent. They now cover the whole cart, so the
    // checkout closes and no payment page opens.
    game.choose(TextIDs::PlaceOrder);
    EXPECT_NE(wordsOn(game.stage).find("You already have everything"), std::string::npos);
    EXPECT_TRUE(game.dismiss());
    EXPECT_EQ(game.count<CheckoutScreen>(), 0u);
    EXPECT_TRUE(owns(game.priced));
    EXPECT_TRUE(game.openedPages.empty());
}

TEST(Checkout, OrdersOnlyWhatItHasShown) {
    for (bool isGuest : {false, true}) {
        Shopper game(isGuest ? 900 : 1280, isGuest ? 500 : 800, isGuest ? "2" : "1", isGuest);
        LocalStorage::setIsTemp(isGuest);
        goToCheckout(game);
        if (isGuest) fillInSignUp(game);
        // The checkout still shows one copy. The first click finds three, sends no BEGIN and shows
        // 3 x 1.99 = 5.97. Only the second click, made with this sum in view, places the order.
        game.changeQuantityElsewhere(3);
        game.choose(TextIDs::PlaceOrder);
        EXPECT_EQ(game.sent(BEGIN), 0u);
        game.savePicture(isGuest ? "shop_cart_changed-phone" : "shop_cart_changed");
        EXPECT_TRUE(game.dismiss());
        EXPECT_TRUE(game.find(TextIDs::getText(TextIDs::Subtotal) + "$5.97"));
        game.choose(TextIDs::PlaceOrder);
        ASSERT_EQ(game.openedPages.size(), 1u);
        EXPECT_NE(game.answerInBrowser("get").find("$5.97"), std::string::npos);
        EXPECT_TRUE(owns(game.priced));
    }
}

// One player can make two orders for the same story by using two windows of the game.
TEST(Checkout, PayingOneOfTwoOrdersForAStoryEndsTheOther) {
    Shopper game;
    LocalStorage::setIsTemp(false);
    for (int order = 0; order < 2; ++order) {
        // Each round makes a cart of its own with the same story, so neither order replaces the
        // other.
        make<AddToCart>(Product::story(game.priced))->runWithNewCart({});
        game.pass(10);
        CheckoutScreen::openOn(game.stage);
        game.choose(TextIDs::PlaceOrder);
        // The second order stays in its waiting window, and the payment for the first arrives
        // while the game waits for the second.
        if (order == 1) break;
        game.choose(TextIDs::CheckTransaction);
        game.choose("X");
    }
    game.answerInBrowser("get", game.openedPages.at(0));
    EXPECT_EQ(game.count<ProcessingTransaction>() + game.count<CheckoutScreen>(), 0u);
    EXPECT_NE(wordsOn(game.stage).find("You already have everything in this order"), std::string::npos);
    game.savePicture("shop_order_over");
    EXPECT_TRUE(owns(game.priced));
    // The page of the second order must refuse as well, or the player would pay twice for one
    // story.
    EXPECT_NE(game.answerInBrowser("get").find("You already have everything in this order"),
              std::string::npos);
}

TEST(Checkout, ABoughtStoryIsRemovedFromTheOtherCart) {
    Shopper game;
    LocalStorage::setIsTemp(false);
    game.putInCart(Product::story(game.priced));
    make<AddToCart>(Product::story(game.priced))->runWithNewCart({}); // as the button Buy does
    game.pass(10);
    CheckoutScreen::openOn(game.stage);
    game.choose(TextIDs::PlaceOrder);
    game.answerInBrowser("get");
    game.choose("X");
    // The first round looks at the cart that opened again after the purchase. The second starts
    // the game anew, to show that the story is gone from the server's cart too. Adding the same
    // tip twice keeps one line and a total of 1.
    for (bool isNewStart : {false, true}) {
        if (isNewStart) game.start();
        game.putInCart(Product::tip("1", game.priced));
        EXPECT_EQ(totalOfCart(), 1);
        EXPECT_EQ(linesInCart().size(), 1u);
    }
}

TEST(Checkout, NeverOpensThePageOfAnotherOrder) {
    Shopper game;
    goToCheckoutAsUser(game);
    // Leaves order 1 unpaid with its page opened once. The failures below must not fall back on
    // that page.
    game.choose(TextIDs::PlaceOrder);
    game.choose(TextIDs::CheckTransaction);
    game.choose("X");

    make<AddToCart>(Product::tip("2", game.priced))->runWithNewCart({});
    game.pass(10);
    CheckoutScreen::openOn(game.stage);
    const struct {
        std::string operation;
        // Being empty differs from an answer without a message: the first makes the request fail,
        // the second is sent as it stands.
        std::optional<FormVariables> answer; // empty if the server answers with an error
    } failures[] = {
        {BEGIN, {{{"result", "0"}, {"message", "No."}, {"newTransactionID", "0"}}}},
        {BEGIN, {{{"result", "0"}}}},
        {BEGIN, {}},
        {START, {{{"result", "0"}, {"message", "No."}}}},
        {START, {{{"result", "1"}, {"transactionInfo", R"({"approvalurl": "mailto:a@example.com"})"}}}},
        {START, {}},
    };
    // In one case START reports success, but its address is a mail address and not a web page, so
    // it must not be opened either. After each failure the page count stays at 1 and the tip stays
    // in the cart, so the next round can try again.
    for (const auto& [operation, answer] : failures) {
        const size_t before = game.sent(operation);
        answer ? game.server.answerWith(operation, *answer) : game.server.fail(operation);
        game.choose(TextIDs::PlaceOrder);
        EXPECT_EQ(game.sent(operation), before + 1);
        EXPECT_TRUE(game.dismiss());
        EXPECT_EQ(game.openedPages.size(), 1u);
        EXPECT_TRUE(isInCart(Product::tip("2", game.priced)));
        game.server.release(operation);
    }
    game.choose(TextIDs::PlaceOrder);
    EXPECT_EQ(game.openedPages.size(), 2u);
    // Three rounds failed only at START, after the server had created the order. The ID is
    // nevertheless 2 and not 5, because placing the order again continues the same one.
    EXPECT_EQ(game.server.requests(CHECK).back()["transactionID"], "2");

    Global::logoutUser();
    EXPECT_EQ(SvrPaypalTransactionInitNonKey::TransactionID, "0");
    game.waitUntil([&] { return bool(game.find("mainInterface")); });
}

TEST(Checkout, AfterAFailedLoginOnlyTheLoginIsSentAgain) {
    Shopper game;
    goToCheckout(game);
    fillInSignUp(game);
    const Text token = Global::currentAccessToken;
    // The registration succeeds in the first round and only the login fails. Even "1" is a failure
    // here, since the answer has nothing but the result. The guest must keep his state and his
    // token each time.
    for (const char* result : {"0", "-3", "1"}) {
        game.server.answerWith("checkLogin", {{"result", result}});
        game.choose(TextIDs::PlaceOrder);
        EXPECT_TRUE(game.dismiss());
        EXPECT_TRUE(LocalStorage::getIsTemp());
        EXPECT_EQ(LocalStorage::getAccessToken(), token);
    }
    game.server.release("checkLogin");
    game.choose("X");
    game.choose("cart_");
    game.choose(TextIDs::ProceedToCheckout);
    EXPECT_EQ(all<SignUpBlock>(game.stage).at(0)->registerUsernameInput->text(), "anna");
    game.choose(TextIDs::PlaceOrder);
    // The account exists since the first click, so a second registration would find its own name
    // taken. This must hold even after the checkout was closed and opened again.
    EXPECT_EQ(game.sent("checkRegister"), 1u);
    EXPECT_EQ(game.openedPages.size(), 1u);
}

TEST(Checkout, ANameThatBelongsToTheBuyersOwnAccountIsAccepted) {
    Shopper game;
    goToCheckout(game);
    fillInSignUp(game);
    // Create the account before the player clicks, as if an earlier answer to the same registration had been
    // lost.
    make<SvrNewUserAccount>(Global::currentUserID, "anna", "anna@example.com", "secret")->runServerCall();
    game.pass(0);
    game.choose(TextIDs::PlaceOrder);
    EXPECT_FALSE(LocalStorage::getIsTemp());
    EXPECT_EQ(game.openedPages.size(), 1u);
}

TEST(Checkout, SigningUpWithAnExistingAccountPlacesNoOrderYet) {
    Shopper game;
    // This account belongs to the first guest. After the logout below another guest plays, so the
    // name "anna" is taken by someone else, unlike in the test before.
    make<SvrNewUserAccount>(Global::currentUserID, "anna", "anna@example.com", "secret")->runServerCall();
    game.putInCart(Product::tip("1", game.free));
    Global::logoutUser();
    game.waitUntil([&] { return bool(game.find("mainInterface")); });
    goToCheckout(game);
    fillInSignUp(game);
    game.choose(TextIDs::PlaceOrder);
    game.waitUntil([&] { return !LocalStorage::getIsTemp() && game.find("mainInterface"); });
    EXPECT_TRUE(game.openedPages.empty());
    // The account brings its cart with the tip, and the guest's cart comes along. They are not
    // merged: the guest's cart is the open one and holds just the story.
    EXPECT_EQ(Cart::cartDict.size(), 2u);
    ASSERT_EQ(linesInCart().size(), 1u);
    EXPECT_EQ(linesInCart()[0]->product(), Product::story(game.priced));
}

TEST(Checkout, ACartOpenedFromTheCheckoutStaysOpenAfterAResize) {
    Shopper game;
    goToCheckoutAsUser(game);
    game.choose("changeClicked");
    game.resize(1000, 700);
    EXPECT_EQ(game.count<UserCartScreen>(), 1u);
}

TEST(Checkout, TheCartIconHasTheRightNumberAfterwards) {
    Shopper game;
    game.putInCart(Product::tip("2", game.free));
    game.putInCart(Product::story(game.priced));
    // Draws the icon while the cart has two lines. One is removed later, so closing the checkout
    // has to bring the number from 2 to 1.
    Global::marketPlaceDynamic->createInterface();
    game.choose("cart_");
    game.choose("removeClicked");
    game.choose(TextIDs::ProceedToCheckout);
    game.choose("X");
    EXPECT_EQ(game.count<CheckoutScreen>(), 0u);
    EXPECT_EQ(wordsOn(game.find("cart_")), "1");

    game.choose(MainInterface::LIBRARY);
    openPage(game);
    game.choose("cart"); // takes the story out of the cart
    as<CaseInfo>(game.stage->childNamed("caseInfo"))->overlayClicked();
    EXPECT_EQ(wordsOn(game.find("cart_")), "") << "after a story's page that was opened in the library";
}

TEST(AuthorTip, ARefusedTipOpensNoCheckoutAndADoubleClickTipsOnce) {
    Shopper game;
    game.stage->addChild(make<AuthorTipScreen>(game.free));
    for (const char* operation : {"createCart", "createCartItem"}) {
        game.server.answerWith(operation, {{"result", "0"}, {"message", "No."}});
        game.choose("$2");
        EXPECT_TRUE(game.dismiss());
        game.server.fail(operation);
        game.choose("$2");
        EXPECT_TRUE(game.dismiss());
        // One refusal and one error give two requests. While createCart fails, no createCartItem
        // may be sent, or its own count would be higher in the second round.
        EXPECT_EQ(game.sent(operation), 2u);
        EXPECT_EQ(game.count<CheckoutScreen>(), 0u);
        game.server.release(operation);
    }
    // The tip of $2 is under way when $10 is chosen. The total must be 2, neither 10 nor 12.
    game.click("$2");
    game.choose("$10");
    EXPECT_EQ(totalOfCart(), 2);
    game.choose("changeClicked");
    EXPECT_EQ(game.count<CheckoutScreen>(), 0u);
    EXPECT_EQ(game.count<UserCartScreen>(), 1u);
}

TEST(AuthorTip, IsAskedForAfterAStoryOnlyIfTheServerTakesMoney) {
    Shopper game;
    openPage(game, Visit::authorTip);
    EXPECT_EQ(game.count<AuthorTipScreen>(), 0u);
    // The same visit opened no tip screen before and opens one with these settings. The object has
    // a name so that it lives until the end of the test.
    const GivenSettings elsewhere{"--server=http://127.0.0.1:1/"};
    openPage(game, Visit::authorTip);
    EXPECT_EQ(game.count<AuthorTipScreen>(), 1u);
}

TEST(Checkout, DoesNotOpenForACartThatWasDeletedMeanwhile) {
    Shopper game;
    game.putInCart(Product::story(game.priced));
    game.choose("cart_");
    // Delete the cart while its window is open, as the late answer to an earlier click can do.
    make<UserDeleteCart>(Global::currentUserCartID)->runServerCall();
    game.pass(10);
    game.choose(TextIDs::ProceedToCheckout);
    EXPECT_EQ(game.count<CheckoutScreen>(), 0u);
    EXPECT_FALSE(game.shows(TextIDs::ProceedToCheckout));
}
