/*
 * Plays through buying a story from its own page, with a Shopper that drives the game against a
 * test server. The purchase button puts the story into a new cart and opens the checkout, so a
 * cart that was open before is set aside until the order is paid. The cart button changes the open
 * cart instead. The tests compare what the player sees with the requests that were sent, which
 * shows when a click has sent too much or too little.
 */
#include "commerce/checkout_screen.h"
#include "commerce/model/wishlist_item.h"
#include "commerce/processing_transaction.h"
#include "commerce/story_purchase_invoice.h"
#include "commerce/texts.h"
#include "core/local_storage.h"
#include "hub/case_page/case_info.h"
#include "hub/open_case_page.h"
#include "tests/commerce/shopper.h"
#include "tests/support/words_on.h"

namespace {

void openPage(Shopper& game) {
    LocalStorage::setIsTemp(false); // skips the sign-up, which has tests of its own
    // game.priced is the key in this dictionary, but openCasePage takes the ID of the case found
    // there.
    openCasePage(Case::latestVersionOfCasesDictionary.find(game.priced)->ID, Global::marketPlaceDynamic);
    game.pass(10);
}

} // namespace

TEST(CasePurchase, AfterThePurchaseTheStoryCanBePlayed) {
    Shopper game;
    game.putInCart(Product::story(game.free));
    game.putInCart(Product::story(game.priced));
    openPage(game);
    EXPECT_FALSE(game.find("play"));
    game.click("purchase");
    game.choose("purchase");
    // The first createCart came from filling the cart, the second from the purchase. The new cart
    // holds one line, while the first one keeps its two.
    EXPECT_EQ(game.sent("createCart"), 2u);
    EXPECT_EQ(game.count<CheckoutScreen>(), 1u);
    EXPECT_EQ(linesInCart().size(), 1u);

    // Opening and closing the cart must not redraw the hub below the page.
    const Ref<Display> store = game.find("store");
    game.choose("changeClicked");
    EXPECT_TRUE(game.shows(TextIDs::OtherCart))
        << "the first cart can be opened before the second one is paid";
    game.choose(TextIDs::OtherCart);
    EXPECT_EQ(linesInCart().size(), 2u);
    game.savePicture("shop_other_cart");
    game.choose("X");
    EXPECT_EQ(game.find("store"), store);

    game.choose("purchase");
    // The count stays at 2 because this cart was already made by the first purchase and is used
    // again.
    EXPECT_EQ(game.sent("createCart"), 2u);
    game.choose(TextIDs::PlaceOrder);
    game.answerInBrowser("get");
    game.savePicture("shop_page_receipt");
    game.choose("X");
    EXPECT_TRUE(game.find("play"));
    EXPECT_FALSE(game.find("purchase"));
    // Paying also takes the priced story out of the first cart, so only the free one is left of
    // its two lines.
    EXPECT_TRUE(isInCart(Product::story(game.free))) << "the first cart is open again";
    EXPECT_FALSE(isInCart(Product::story(game.priced)));
}

TEST(CasePurchase, AStoryThatWasPaidForMeanwhileIsNotSoldAgain) {
    for (const char* button : {"purchase", "cart"}) {
        Shopper game;
        openPage(game);
        game.choose("purchase");
        game.choose(TextIDs::PlaceOrder);
        // Stops waiting for the payment, and the next step closes the checkout. The payment then
        // arrives while the page still offers the story, so the button itself has to find out that
        // it is paid.
        game.choose(TextIDs::CheckTransaction);
        game.choose("X");
        game.answerInBrowser("get");
        game.choose(button);
        EXPECT_TRUE(game.find("play"));
        EXPECT_EQ(game.sent("createCart"), 1u);
        EXPECT_EQ(game.count<CheckoutScreen>(), 0u);
    }
}

TEST(CasePurchase, BuysOneCopyWhateverTheCartHolds) {
    Shopper game;
    const Product story = Product::story(game.priced);
    game.putInCart(story);
    // Three copies in the open cart would cost 5.97. The purchase uses a cart of its own with one
    // copy, hence 1.99.
    make<UserEditCartItem>(Global::currentUserCartID, story, 0, 3)->runServerCall();
    openPage(game);
    game.choose("purchase");
    EXPECT_EQ(totalOfCart(), 1.99);
}

TEST(CasePurchase, TheCartButtonAddsAndRemovesTheStoryButKeepsATip) {
    Shopper game;
    openPage(game);
    game.choose("tip");
    game.choose("$1");
    game.savePicture("shop_page_checkout");
    game.choose("X");
    // The button toggles: the first round adds the story, the second removes it and the third adds
    // it again. The tip for the same story is a separate product and must stay throughout.
    for (bool isIn : {true, false, true}) {
        game.doubleClick("cart"); // the second click must not undo the first
        game.pass(10);
        EXPECT_EQ(isInCart(Product::story(game.priced)), isIn);
        EXPECT_TRUE(isInCart(Product::tip("1", game.priced)));
    }
}

TEST(CasePurchase, ARefusalShowsAMessageAndOpensNoCheckout) {
    Shopper game;
    game.putInCart(Product::story(game.free));
    openPage(game);
    // Both requests of a purchase are refused in turn. In the second case the cart is created and
    // only its line fails, which must not open a checkout with an empty cart.
    for (auto [button, operation] :
         {std::pair{"purchase", "createCart"}, {"purchase", "createCartItem"}, {"cart", "createCartItem"}}) {
        const size_t before = game.sent(operation);
        game.server.fail(operation);
        game.pass(600);
        game.choose(button);
        game.savePicture("shop_no_answer");
        EXPECT_TRUE(game.dismiss());
        game.server.answerWith(operation, {{"result", "0"}, {"message", "No."}});
        game.pass(600);
        game.choose(button);
        EXPECT_TRUE(game.dismiss());
        // One request came from the click that got an error and one from the click that was
        // refused, so no click may repeat its request by itself.
        EXPECT_EQ(game.sent(operation), before + 2);
        EXPECT_EQ(game.count<CheckoutScreen>(), 0u);
        // Without this the next pair would still meet the refusal of this one.
        game.server.release(operation);
    }
}

TEST(CasePurchase, ItsWindowsAreResizedWithTheStage) {
    Shopper game;
    auto resize = [&](int width, int height, const Ref<Display>& window, const char* picture) {
        game.resize(width, height);
        game.savePicture(picture);
        EXPECT_NEAR(window->width(), width, 2) << picture;
        EXPECT_NEAR(window->height(), height, 2) << picture;
    };
    openPage(game);
    game.choose("purchase");
    resize(900, 500, all<CheckoutScreen>(game.stage).at(0), "shop_checkout_shrunk");
    game.choose(TextIDs::PlaceOrder);
    resize(1280, 800, all<ProcessingTransaction>(game.stage).at(0), "shop_waiting_grown");
    game.answerInBrowser("get");
    resize(900, 500, all<StoryPurchaseInvoice>(game.stage).at(0), "shop_receipt_shrunk");
    game.choose("X");
    EXPECT_TRUE(game.find("play"));
}

TEST(CasePurchase, ThePageCanPutItsStoryOnTheWishlist) {
    Shopper game;
    openPage(game);
    auto page = as<CaseInfo>(game.find("caseInfo"));
    for (bool wishes : {true, false}) {
        wishes ? page->addToWishlist() : page->removeFromWishlist();
        game.pass(10);
        EXPECT_EQ(WishlistItem::wishlistDict.has(game.priced), wishes);
    }
}

TEST(CasePurchase, BuyingWithKeysShowsTheServersResult) {
    Shopper game;
    openPage(game);
    const std::string right =
        R"({"dataType": "0", "permissionLevelID": "5", "dataID": ")" + game.priced.str() + "\"}";
    // Each answer contains the right to the story, even the refusals. The play button therefore
    // shows whether the game obeys the result: it may appear for "1", but not for "0" or "3232".
    for (auto [result, told] :
         {std::pair{"0", "Its own words"}, {"3232", "Its own words"}, {"1", "Thank you"}}) {
        game.server.answerWith(
            "purchaseACaseNow",
            {{"result", result}, {"message", "Its own words"}, {"permissionRecord", right}});
        as<CaseInfo>(game.find("caseInfo"))->purchaseWithKeys();
        game.pass(10);
        EXPECT_NE(wordsOn(game.find("opacity")).find(told), std::string::npos) << result;
        game.dismiss();
        EXPECT_EQ(bool(game.find("play")), result[0] == '1');
    }
    std::vector<std::string> bought;
    for (auto& record : game.server.requests("newAnalyticData"))
        if (record["text"].ends_with("STOREbuy")) bought.push_back(record["value"]);
    // The parentheses make a vector of two equal IDs. Three attempts must leave exactly two such
    // records.
    EXPECT_EQ(bought, std::vector(2, game.priced.str()));
}
