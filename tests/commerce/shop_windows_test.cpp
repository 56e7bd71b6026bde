/*
 * Clicks through the cart, gift and wishlist windows of a started game and compares what they show
 * with the game's own lists and with the requests it sent. The server really stores carts and
 * gifts; fail() makes one operation fail, answerWith() replaces its answer, and release() ends
 * either. Changes made directly on the server stay unknown to the game until it asks again, which
 * lets a test put the two at odds. Rows are looked up anew after a step, since a window can draw
 * new ones.
 */
#include "commerce/add_to_cart.h"
#include "commerce/gift_screen.h"
#include "commerce/model/shop_tables.h"
#include "commerce/model/user_story_gift.h"
#include "commerce/shop_state.h"
#include "commerce/story_rows.h"
#include "commerce/texts.h"
#include "commerce/user_cart_screen.h"
#include "commerce/wishlist.h"
#include "commerce/wishlist_calls.h"
#include "tests/commerce/shopper.h"
#include "tests/support/words_on.h"
#include "ui/controls/combo_box.h"

namespace {

constexpr std::tuple<int, int, const char*> SCREENS[] = {{1280, 800, "1"}, {900, 500, "2"}};

// The window has to be open, as at(0) throws otherwise. An open window without rows gives an empty
// list, so an empty result also shows that the window is still there.
template <class Window> std::vector<Ref<StoreCaseListItem>> rowsOf(const Game& game) {
    return all<StoreCaseListItem>(all<Window>(game.stage).at(0));
}

void clickAt(Game& game, const Ref<Display>& display) {
    game.click(display->toStage({10, 10}));
    game.pass(10);
}

// Sends the request past the game, with the player's own ID and token, so the server's cart
// changes while the game's tables keep the old lines. To delete a whole cart, leave out the
// product.
void removeOnServer(const Game& game, const char* script, const char* operation,
                    const Product& product = {}) {
    Caller caller(game.server);
    caller.userID = Global::currentUserID.str();
    caller.accessToken = Global::currentAccessToken.str();
    caller.ask(script, {{"systemCall", operation},
                        {"inputCartID", Global::currentUserCartID.str()},
                        {"inputItemID", product.itemID.str()},
                        {"inputType", std::to_string(product.itemType)},
                        {"inputTipStoryID", product.tipStoryID.str()}});
}

void openFilledWishlist(Shopper& game) {
    // The priced story is saved first and therefore stands in the first row, which a test below
    // relies on.
    for (const Text& story : {game.priced, game.free}) {
        make<UserNewWishlistItem>(story)->runServerCall();
        game.pass(10);
    }
    Global::marketPlaceDynamic->openWishlist();
    game.pass(10);
}

// Gives the player copies of the free story, opens the gifts, and chooses this story and the friend Ben.
void chooseGiftForBen(Shopper& game, int copies) {
    // The copies are added on the server alone, so the reload has to come before the gift window
    // opens.
    game.addCopies(game.free, copies);
    ShopState::reload();
    game.pass(10);
    game.makeFriend("Ben");
    game.choose("gifts_");
    clickAt(game, rowsOf<GiftScreen>(game)[0]);
    game.choose("Ben");
}

} // namespace

TEST(CartWindow, ChangesAndRemovesLinesAndEmptiesCarts) {
    for (auto [width, height, language] : SCREENS) {
        Shopper game(width, height, language);
        game.putInCart(Product::story(game.free));
        game.choose("cart_");
        EXPECT_FALSE(game.shows(TextIDs::ProceedToCheckout));
        // Put the same story into a new cart as well. Its line in the older cart must stay as it is.
        make<AddToCart>(Product::story(game.free))->runWithNewCart({});
        game.pass(10);
        game.putInCart(Product::tip("2", game.free));
        game.putInCart(Product::story(game.priced));
        // Redraw the hub to bring its cart badge up to date. It then counts 4 lines, 1 in the
        // older cart and 3 in this one.
        Global::marketPlaceDynamic->createInterface();
        game.pass(10);
        ASSERT_EQ(rowsOf<UserCartScreen>(game).size(), 3u);

        auto chooser = all<ComboBox>(rowsOf<UserCartScreen>(game)[1]).at(0);
        clickAt(game, chooser);
        game.savePicture("shop_cart" + std::to_string(width));
        for (const auto& part : all<Display>(chooser))
            if (part->name == "3") clickAt(game, part);
        EXPECT_EQ(rowsOf<UserCartScreen>(game)[1]->tipPrice, 2);
        // The free story adds 0, three tips of 2 add 6, and the priced story adds 1.99, which
        // makes 7.99.
        EXPECT_TRUE(game.find(TextIDs::getText(TextIDs::Subtotal) + "$7.99"));

        // This removes the first line, the free story. The older cart still has the same story, so
        // isInCart() must look at the current cart alone.
        game.choose("removeClicked");
        EXPECT_FALSE(isInCart(Product::story(game.free)));
        EXPECT_TRUE(isInCart(Product::tip("2", game.free)));
        EXPECT_EQ(wordsOn(game.find("cart_")), "4")
            << "the badge counts the lines of both carts, as they were when the hub was drawn";
        game.choose(TextIDs::OtherCart);
        ShopState::reload();
        game.pass(10);
        EXPECT_EQ(rowsOf<UserCartScreen>(game).size(), 1u) << "the chosen cart stays open";
        game.pass(600);
        // Go back to the newer cart and empty it. The window closes, and the badge falls to 1 for
        // the line in the older cart. With one cart left, there is no other to switch to.
        game.choose(TextIDs::OtherCart);
        game.choose(TextIDs::EmptyCart);
        EXPECT_EQ(game.count<UserCartScreen>(), 0u);
        EXPECT_EQ(wordsOn(game.find("cart_")), "1");
        game.choose("cart_");
        EXPECT_FALSE(game.shows(TextIDs::OtherCart));
        game.choose(TextIDs::EmptyCart);
        EXPECT_EQ(wordsOn(game.find("cart_")), "");
        EXPECT_EQ(Global::currentUserCartID, "");
        game.choose("cart_");
        EXPECT_EQ(wordsOn(all<StoryRows>(game.stage).at(0)),
                  TextIDs::getText(TextIDs::EmptyShoppingCart).str());
        EXPECT_FALSE(game.shows(TextIDs::EmptyCart));
    }
}

TEST(CartWindow, OnAPhoneTheListDoesNotMoveWhenAQuantityIsChosen) {
    Shopper game(900, 500, "2", true);
    for (const char* tip : {"1", "2", "5"}) game.putInCart(Product::tip(tip, game.free));
    for (const char* story : {"1", "2", "3"}) game.putInCart(Product::story(story));
    game.choose("cart_");
    // Scroll down to the last of the six lines. If the list jumped back to its top after a choice,
    // this row would move.
    for (int swipes = 0; swipes < 3; ++swipes) game.drag({200, 380}, {200, 180});
    const auto row = rowsOf<UserCartScreen>(game).back();
    const double y = row->toStage({}).y;
    const auto choose = [&](const char* quantity) {
        const auto chooser = all<ComboBox>(rowsOf<UserCartScreen>(game).back()).at(0);
        clickAt(game, chooser);
        for (const auto& part : all<Display>(chooser))
            if (part->name == quantity) game.click(middleOnStage(part));
        game.pass(10);
    };
    choose("5");
    EXPECT_EQ(linesInCart().back()->quantity, 5);
    EXPECT_EQ(rowsOf<UserCartScreen>(game).back()->toStage({}).y, y);
    // The failed edit must leave the row at 5 and not at the 2 that was chosen.
    game.server.fail("editCartItem");
    choose("2");
    EXPECT_TRUE(game.dismiss());
    EXPECT_EQ(rowsOf<UserCartScreen>(game).back()->storyQuantity, 5)
        << "the row shows the quantity that the server still has";
}

// The server's cart can have fewer lines than the game knows of, for example because the answer to a removal
// was lost, or because an order was paid after the game had stopped waiting for it.
TEST(CartWindow, CopesWithLinesThatTheServerNoLongerHas) {
    Shopper game;
    const Product first = Product::tip("1", game.free), second = Product::tip("2", game.free),
                  third = Product::tip("5", game.free);
    game.putInCart(first);
    game.putInCart(second);
    removeOnServer(game, "user/delCartItem.php", "deleteCartItemRecord", first);
    game.putInCart(third);
    for (const Product& tip : {first, second, third}) EXPECT_TRUE(isInCart(tip));
    game.choose("cart_");
    for (size_t left : {2u, 1u}) {
        // A double click may remove just one line: 3 lines become 2, then 1. The first line is
        // already gone on the server, and its removal must still succeed without a message.
        game.doubleClick("removeClicked");
        game.pass(10);
        EXPECT_EQ(rowsOf<UserCartScreen>(game).size(), left);
        EXPECT_FALSE(game.dismiss());
    }
    EXPECT_EQ(totalOfCart(), 5);

    // Now the whole cart is gone on the server. Removing the last line brings a message and
    // empties the list, and the next product must still find its way into a cart.
    removeOnServer(game, "user/delCart.php", "deleteCartRecord");
    game.pass(600);
    game.choose("removeClicked");
    EXPECT_TRUE(game.dismiss());
    EXPECT_TRUE(rowsOf<UserCartScreen>(game).empty());
    game.putInCart(first);
    EXPECT_TRUE(isInCart(first));
}

TEST(GiftWindow, GivesTheChosenStoryToTheChosenFriend) {
    for (auto [width, height, language] : SCREENS) {
        Shopper game(width, height, language);
        for (const auto& [story, copies] : {std::pair{Text("unknown"), 1}, {game.free, 12}, {game.priced, 1}})
            game.addCopies(story, copies);
        ShopState::reload();
        game.pass(10);
        game.choose("gifts_");
        game.choose("X");
        std::string carla;
        for (const char* name : {"Ben", "Bartholomew Featherstonehaugh Cholmondeley Marjoribanks", "Carla"})
            carla = game.makeFriend(name);
        game.choose("gifts_");
        for (const auto& row : rowsOf<GiftScreen>(game))
            if (row->caseID == game.priced) clickAt(game, row);
        // No friend is chosen yet, so the click must bring a message and send nothing.
        game.choose(TextIDs::GiftStory);
        game.savePicture("shop_gift_message" + std::to_string(width));
        EXPECT_TRUE(game.dismiss());
        EXPECT_EQ(game.sent("giftStory"), 0u);

        game.choose("Ben");
        game.choose("Carla");
        EXPECT_EQ(std::ranges::count(all<Display>(game.stage), Text("chosen"), &Display::name), 2)
            << "one story and one friend are chosen";
        game.savePicture("shop_gifts" + std::to_string(width));
        // Each result is told in its own way, and an empty text stands for no message box at all,
        // as with result 4.
        for (const auto& [result, told] : {std::pair{"0", TextIDs::getText(TextIDs::GiftError)},
                                           {"4", ""},
                                           {"1", TextIDs::getText(TextIDs::GiftSent)},
                                           {"2", TextIDs::getText(TextIDs::FriendAlreadyOwnsStory)}}) {
            game.server.answerWith("giftStory", {{"result", result}, {"newGiftNumber", "0"}});
            game.choose(TextIDs::GiftStory);
            const auto boxes = all<MessageBox>(game.stage);
            EXPECT_EQ(boxes.empty() ? Text("") : boxes[0]->message, told);
            game.dismiss();
        }
        // Nothing was sent before the loop, so index 3 is the request of its fourth round.
        auto last = game.server.requests("giftStory").at(3);
        EXPECT_EQ(last["inputCaseID"] + last["inputFriendID"], game.priced.str() + carla);
        game.choose("X");
        EXPECT_EQ(game.count<GiftScreen>(), 0u);
    }
}

TEST(GiftWindow, ShowsHowManyCopiesAreLeftAfterALostAnswer) {
    Shopper game;
    chooseGiftForBen(game, 3);
    game.server.fail("giftStory");
    game.choose(TextIDs::GiftStory);
    game.server.release("giftStory");
    // Act as if the lost request had been carried out: the server has 3 - 1 = 2 copies left and
    // answers the second try with result 2. After a lost answer this must be told as a sent gift,
    // whereas result 2 on a first try brings FriendAlreadyOwnsStory.
    game.server.answerWith("giftStory", {{"result", "2"}, {"newGiftNumber", "2"}});
    game.addCopies(game.free, -1);
    clickAt(game, all<Button>(all<MessageBox>(game.stage).at(0)).at(0)); // the button that tries again
    EXPECT_EQ(rowsOf<GiftScreen>(game)[0]->storyQuantity, 2);
    EXPECT_EQ(all<MessageBox>(game.stage).at(0)->message, TextIDs::getText(TextIDs::GiftSent));

    game.dismiss();
    game.server.release("giftStory");
    // The server now has 2 - 2 = 0 copies while the window still shows 2, so the refusal comes
    // from the server itself.
    game.addCopies(game.free, -2);
    game.choose(TextIDs::GiftStory);
    EXPECT_EQ(all<MessageBox>(game.stage).at(0)->message,
              "You have no copies of this story left to give away.");
}

TEST(GiftWindow, ASentGiftLeavesTheListAndTheBadgeAtOnce) {
    Shopper game;
    chooseGiftForBen(game, 1);
    EXPECT_EQ(wordsOn(game.find("gifts_")), "1");
    // Without fresh rights from the server, the list and the badge must follow from the answer to
    // the gift alone.
    game.server.fail("casePermissionsGrab");
    game.choose(TextIDs::GiftStory);
    EXPECT_TRUE(rowsOf<GiftScreen>(game).empty());
    EXPECT_EQ(wordsOn(game.find("gifts_")), "");
}

TEST(WishlistWindow, MovesWishesIntoTheCartOrRemovesThem) {
    for (auto [width, height, language] : SCREENS) {
        Shopper game(width, height, language);
        openFilledWishlist(game);
        game.choose(TextIDs::AddItemToCart);
        game.choose(TextIDs::RemoveFromWishlist);
        // Nothing is chosen yet, so neither button may send a request.
        EXPECT_EQ(game.sent("createCart") + game.sent("deleteWishlistItem"), 0u);
        clickAt(game, rowsOf<Wishlist>(game)[0]);
        game.savePicture("shop_wishlist" + std::to_string(width));
        game.choose(TextIDs::AddItemToCart);
        EXPECT_TRUE(isInCart(Product::story(game.priced)));
        clickAt(game, rowsOf<Wishlist>(game).at(0));
        game.choose(TextIDs::RemoveFromWishlist);
        EXPECT_TRUE(rowsOf<Wishlist>(game).empty());
        EXPECT_EQ(linesInCart().size(), 1u);
    }
}

TEST(WishlistWindow, AfterAFailureKeepsWhatWasNotPutIntoTheCart) {
    Shopper game;
    readWishes(Json::parse(R"([{"caseid": "0", "bundleid": "3", "quillmarksubscriptionid": "0"}])"));
    openFilledWishlist(game);
    const struct {
        const char* lost;
        TextID button;
        size_t left;
    } cases[] = {{"createCart", TextIDs::AddAllToCart, 3},
                 {"createCartItem", TextIDs::AddAllToCart, 3},
                 {"deleteWishlistItem", TextIDs::RemoveAllFromWishlist, 3},
                 {"", TextIDs::AddAllToCart, 1}, // one wish is a bundle, which the server refuses
                 {"", TextIDs::RemoveAllFromWishlist, 0}};
    // Each case starts from what the last one left. The three failures keep all 3 wishes, then 2
    // stories move to the cart and the bundle stays, and the last case removes it.
    for (const auto& [lost, button, left] : cases) {
        game.server.fail(lost);
        // click() doesn't wait for the answers as choose() does, so "pleaseWait" can be seen
        // before game.pass(10).
        game.click(TextIDs::getText(button));
        EXPECT_TRUE(game.find("pleaseWait"));
        game.pass(10);
        EXPECT_EQ(game.dismiss(), left > 0);
        EXPECT_FALSE(game.find("pleaseWait"));
        EXPECT_EQ(rowsOf<Wishlist>(game).size(), left);
        game.server.release(lost);
    }
    // Both stories are in the cart just once, although the button that adds them was clicked three
    // times.
    EXPECT_EQ(linesInCart().size(), 2u);
}
