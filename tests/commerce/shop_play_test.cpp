// Test of a whole visit to the shop between two plays. The test clicks as a player does, and all answers come
// from the game's own server.
#include "commerce/gift_screen.h"
#include "commerce/model/user_story_gift.h"
#include "commerce/story_purchase_invoice.h"
#include "commerce/texts.h"
#include "core/current_play.h"
#include "core/global.h"
#include "hub/main_interface.h"
#include "hub/open_case_page.h"
#include "platform/system.h"
#include "play/main_screen_dynamic.h"
#include "server/rights.h"
#include "tests/commerce/shopper.h"
#include "tests/support/play.h"
#include "tests/support/project.h"
#include "ui/controls/combo_box.h"
#include "ui/store/store_case_list_item.h"

namespace {

class Buyer : public Play {
public:
    Buyer()
        : Play({.story = "the-room-between-floors",
                .storiesFolder = inProject("/stories"),
                .width = 900,
                .height = 500,
                .begins = false}),
          database(serverOptions.dataFolder + "/server.db") {
        // The listener is static and keeps a pointer to this object, so the destructor has to
        // remove it before the object is gone.
        System::addressListener = [this](const std::string& address) { opened = address; };
    }
    ~Buyer() { System::addressListener = {}; }

    // Each click is followed by settle(), because the next name may belong to something that
    // appears only after the click before.
    void tap(std::initializer_list<Text> names) {
        for (const Text& name : names) {
            click(name);
            settle();
        }
    }
    void tapCorner(const Ref<Display>& display) {
        click(display->toStage({10, 10}));
        settle();
    }
    void openPage() {
        openCasePage(story()->CaseClass->ID, Global::marketPlaceDynamic);
        settle();
    }
    // This is the server's own database file, so the test can read and change what the server
    // stores.
    server::Database database;
    std::string opened;
};

} // namespace

TEST(ShopPlay, AGuestBuysTwoCopiesPlaysOneAndGivesTheOtherAway) {
    Buyer game;
    game.openPage();
    game.tap({"play", "Ida Voss", "Bruno Kessel"});
    game.savePicture("shop_play_party");
    game.tap({"play"});
    ASSERT_TRUE(MainScreenDynamic::shown());
    // Kept until the last line, where the play that the account continues must be this one, begun
    // as a guest.
    const Text asGuest = Global::currentCaseInstance;

    game.changeStory("the-clockmakers-debt");
    game.leave();
    game.openPage();
    game.tap({"cart", "back", "cart_"});
    const auto chooser = all<ComboBox>(game.stage).back();
    game.tapCorner(chooser);
    // Choose two copies: the player keeps one, and the other becomes the gift that is given away
    // further down.
    for (const auto& part : all<Display>(chooser))
        if (part->name == "2") game.tapCorner(part);
    game.tap({TextIDs::getText(TextIDs::ProceedToCheckout)});
    fillInSignUp(game);
    game.tap({TextIDs::getText(TextIDs::PlaceOrder)});
    // Wait for the cart. The game downloads it with the catalogue, which it reads in several steps.
    game.pass(100);
    ASSERT_FALSE(game.opened.empty());
    // Pay as the browser would. The opened address starts with the server's address, which is cut
    // off so that postTo gets the path alone.
    Caller(game.server).postTo(game.opened.substr(game.server.address().size()), "choice=get");
    // The payment is checked every five seconds, so wait slightly longer than that.
    game.pass(5010);
    game.tap({"X"});
    EXPECT_EQ(UserStoryGift::giftDict.size(), 1u);
    game.savePicture("shop_play_gift");
    game.openPage();
    game.tap({"play"});
    game.savePicture("shop_play_bought");
    game.tap({"play"});
    ASSERT_TRUE(MainScreenDynamic::shown());

    // addFriend links the new account to Global::currentUserID, so this needs the ID of the player
    // who bought the story.
    const std::string ben = addFriend(game.database, "ben");
    game.restart(false);
    StoryPurchaseInvoice::open();
    game.settle();
    game.tap({"order 1", "X", "gifts_"});
    game.tapCorner(all<StoreCaseListItem>(all<GiftScreen>(game.stage).at(0)).at(0));
    game.tap({"ben", TextIDs::getText(TextIDs::GiftStory)});
    EXPECT_TRUE(server::hasRight(game.database, ben, game.story()->CaseClass->sourceCaseID.str()));
    EXPECT_TRUE(UserStoryGift::giftDict.empty());
    game.press(Key::ENTER);
    game.tap({"X"});

    // openPage() takes the page from story(), so go back to the first story before opening it.
    game.options.story = "the-room-between-floors";
    game.openPage();
    game.tap({"play"});
    game.savePicture("shop_play_saved");
    game.pass(600);
    game.tap({"continue"});
    ASSERT_TRUE(MainScreenDynamic::shown());
    EXPECT_EQ(Global::currentCaseInstance, asGuest);
}
