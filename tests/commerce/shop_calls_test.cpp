/*
 * Runs the shop's server calls one at a time against prepared answers and checks what each call
 * leaves in the game's static tables, such as Cart::cartDict and UserStoryGift::giftDict.
 * expectExchange runs a call against its example, while answerWith sets another answer where a
 * test needs a refusal or an odd value. The tables outlive a single test, so several are emptied
 * first. Inside a test the order matters, because each exchange starts from the records that
 * earlier ones left.
 */
#include "case/load/catalogue_calls.h"
#include "case/model/case_permissions.h"
#include "commerce/cart_calls.h"
#include "commerce/gift_calls.h"
#include "commerce/model/offers.h"
#include "commerce/model/shop_tables.h"
#include "commerce/model/transaction.h"
#include "commerce/model/user_story_gift.h"
#include "commerce/model/wishlist_item.h"
#include "commerce/transaction_calls.h"
#include "commerce/user_case_purchase.h"
#include "commerce/wishlist_calls.h"
#include "core/global.h"
#include "core/user_dellbrine_settings.h"
#include "tests/support/client_call.h"
#include "tests/support/game.h"

namespace {

struct ShopCalls : testing::Test {
    // The members are constructed before this body runs, so these values replace whatever the
    // construction of Game left there.
    ShopCalls() {
        Global::currentUserID = "1";
        Cart::cartDict.clear();
        CartItem::cartItemDict.clear();
        Global::currentUserCartID = "";
    }

    Game game;
};

// Writes down each reported end of a payment check. The words are appended, so a check that
// reported twice would give "donedone" and fail the comparison.
struct Outcome : Object {
    void ended(SvrTransactionCheckAndVerification& check) {
        words += (check.transactionCancelled ? "no" : "done") + check.reason.str();
    }
    std::string words;
};

} // namespace

TEST_F(ShopCalls, CartCallsMatchTheirExamplesAndChangeTheCart) {
    const Product tip = Product::tip("5", "1");
    expectExchange("UserNewCart", make<UserNewCart>());
    EXPECT_EQ(Global::currentUserCartID, "1");
    expectExchange("UserNewCartItem", make<UserNewCartItem>("1", tip));
    EXPECT_TRUE(isInCart(tip));
    EXPECT_FALSE(isInCart(Product::story("1")));
    Cart::cartDict.find("1")->transactionID = "7";
    expectExchange("UserEditCartItem", make<UserEditCartItem>("1", tip, 0, 2));
    EXPECT_FALSE(Cart::cartDict.find("1")->isOrdered())
        << "the unpaid order was made before this change, so the cart doesn't count as ordered";
    ASSERT_EQ(linesInCart().size(), 1u);
    EXPECT_EQ(linesInCart()[0]->quantity, 2);
    EXPECT_EQ(totalOfCart(), 10);

    // With result 0 the call still completes, but the line has to stay in the cart. The exchange
    // after it then removes that line.
    game.server.answerWith("deleteCartItemRecord", {{"result", "0"}, {"oldItemOrder", "1"}});
    EXPECT_TRUE(runCall(game, make<UserDelCartItem>("1", tip)));
    EXPECT_TRUE(isInCart(tip));
    expectExchange("UserDelCartItem", make<UserDelCartItem>("1", tip));
    EXPECT_TRUE(linesInCart().empty());

    // The cart needs a line again, or the last check would hold even if UserDeleteCart did
    // nothing.
    expectExchange("UserNewCartItem", make<UserNewCartItem>("1", tip));
    expectExchange("UserDeleteCart", make<UserDeleteCart>("1"));
    EXPECT_FALSE(isInCart(tip));
}

TEST_F(ShopCalls, OrderCallsMatchTheirExamplesAndReadReceipts) {
    expectExchange("UserBeginTransaction", make<UserBeginTransaction>("1"));
    expectExchange("SvrPaypalTransactionInitNonKey", make<SvrPaypalTransactionInitNonKey>("1", "1"));
    EXPECT_EQ(SvrPaypalTransactionInitNonKey::ApprovalURL, "https://example.com/pay?a=1&b=2");
    SvrPaypalTransactionInitNonKey::forget();
    expectExchange("SvrTransactionCheckAndVerification", make<SvrTransactionCheckAndVerification>("1"),
                   false);

    // This record tells the two loading calls apart: SvrUserTransactionDoneInit must leave it in
    // the table, whereas SvrUserTransactionsInit replaces the whole table, which then holds just
    // transaction 1.
    Transaction::transactionDict.add("older", make<Transaction>());
    expectExchange("SvrUserTransactionDoneInit", make<SvrUserTransactionDoneInit>("1"));
    EXPECT_TRUE(Transaction::transactionDict.has("older"));
    expectExchange("SvrUserTransactionsInit", make<SvrUserTransactionsInit>());
    ASSERT_EQ(Transaction::transactionDict.size(), 1u);
    EXPECT_EQ(Transaction::transactionDict.find("1")->numberOfItems, 1);
    expectExchange("SvrUserTransactionsItemsInit", make<SvrUserTransactionsItemsInit>("1"));
    EXPECT_EQ(TransactionItem::transactionItemDict.find("1")->price, 10);

    // The item from the exchange above is still in the table here. Result 0 completes and empties
    // it. Result 1 without a list of items can't be handled, so that call fails.
    for (auto [result, completes] : {std::pair{"0", true}, {"1", false}}) {
        if (!completes) game.expectError("can't be handled");
        game.server.answerWith("getUserTransactionItems", {{"result", result}});
        EXPECT_EQ(runCall(game, make<SvrUserTransactionsItemsInit>("1")), completes);
        EXPECT_TRUE(TransactionItem::transactionItemDict.empty());
    }
}

TEST_F(ShopCalls, APaymentCheckAsksUntilThereIsAnOutcome) {
    const std::string CHECK = "transACTIONcheckz";
    const struct {
        // The result in all answers except the first one, which says that the payment isn't done yet.
        const char* laterResult;
        // The first question counts too, so 2 means that the second answer ends the check. Result
        // -2 ends it without a report. Where no answer settles the matter, the check gives up
        // after 100 questions and reports "no".
        size_t questions;
        const char* outcome;
    } cases[] = {{"1", 2, "done"}, {"2", 100, "no"}, {"-2", 2, ""}, {"0", 100, "no"}, {"words", 100, "no"}};
    for (const auto& [laterResult, questions, outcome] : cases) {
        SCOPED_TRACE(laterResult);
        const size_t before = game.server.requests(CHECK).size();
        auto heard = make<Outcome>();
        game.server.answerWith(CHECK, {{"result", "0"}});
        make<SvrTransactionCheckAndVerification>("1")->poll({heard, &Outcome::ended});
        game.pass(4999);
        EXPECT_EQ(game.server.requests(CHECK).size(), before + 1);
        game.server.answerWith(CHECK, {{"result", laterResult}, {"message", "in another server's words"}});
        // At one question every five seconds, the 100th comes 99 * 5 = 495 seconds after the
        // first. Ten minutes would leave room for over 120, so the count shows the limit and not
        // the end of the wait.
        game.pass(600'000);
        EXPECT_EQ(game.server.requests(CHECK).size(), before + questions);
        // The server's message must not reach the listener, or "no" would be followed by those
        // words.
        EXPECT_EQ(heard->words, outcome);
    }

    // The check must go on as long as its requests fail.
    game.server.fail(CHECK);
    auto heard = make<Outcome>();
    make<SvrTransactionCheckAndVerification>("1")->poll({heard, &Outcome::ended});
    game.pass(1'200'000);
    EXPECT_EQ(heard->words, "");
    game.server.release(CHECK);
    game.server.answerWith(CHECK, {{"result", "1"}});
    game.pass(10'000);
    EXPECT_EQ(heard->words, "done");
}

TEST_F(ShopCalls, CallsForGiftsWishesAndKeysMatchTheirExamples) {
    readGifts(Json::parse(R"([{"caseID": "1", "giftNumber": "3"}])"));
    expectExchange("UserGiftStory", make<UserGiftStory>("1", "2"));
    // Each round first checks what the round before left. An empty text, a word and a negative
    // number must not touch the 2 copies, whereas 0 removes the record instead of storing a count
    // of 0.
    for (const char* left : {"", "many", "-1", "0"}) {
        EXPECT_EQ(UserStoryGift::giftDict.find("1")->giftNumber, "2");
        game.server.answerWith("giftStory", {{"result", "1"}, {"newGiftNumber", left}});
        runCall(game, make<UserGiftStory>("1", "2"));
    }
    EXPECT_TRUE(UserStoryGift::giftDict.empty());

    expectExchange("UserNewWishlistItem", make<UserNewWishlistItem>("1"));
    EXPECT_TRUE(WishlistItem::wishlistDict.has("1"));
    expectExchange("UserDeleteWishlistItem", make<UserDeleteWishlistItem>("1"));
    EXPECT_FALSE(WishlistItem::wishlistDict.has("1"));

    auto& rights = CasePermissions::CasePermissionsArray;
    rights.clear();
    expectExchange("UserCasePurchase", make<UserCasePurchase>("1"));
    // Each round first checks that there are still 4 keys and no rights. The answer with result
    // 3232 carries a lower key count and a permission too, but neither may be applied until result
    // 1 comes.
    for (const char* result : {"3232", "1"}) {
        EXPECT_EQ(Global::currentUserSettings->Keys, 4);
        EXPECT_TRUE(rights.empty());
        game.server.answerWith(
            "purchaseACaseNow",
            {{"result", result},
             {"keyAmountRemaining", "3"},
             {"permissionRecord", R"({"dataID": "1", "dataType": "0", "permissionLevelID": "5"})"}});
        EXPECT_TRUE(runCall(game, make<UserCasePurchase>("1")));
    }
    EXPECT_EQ(Global::currentUserSettings->Keys, 3);
    ASSERT_EQ(rights.size(), 1u);
    EXPECT_EQ(rights[0]->permissionLevelID, CasePermissions::LEVEL_PURCHASER);
}

TEST(Offers, KeyPacksAreSortedBySizeAndNewPlansReplaceTheOldOnes) {
    // Pack b comes twice and its later quantity wins, which gives c 100, a 500, b 1000. With its
    // first quantity, 7, the order would be "bca", and sorting the quantities as text would give
    // "cba".
    readKeyPacks(
        Json::parse(R"([{"gameCurrencyID": "a", "quantity": "500"}, {"gameCurrencyID": "b", "quantity": "7"},
        {"gameCurrencyID": "c", "quantity": "100"}, {"gameCurrencyID": "b", "quantity": "1000"}])"));
    std::string order;
    for (const auto& pack : GameCurrency::gameCurrencyDictionary) order += pack->gameCurrencyID.str();
    EXPECT_EQ(order, "cab");
    readPlans(Json::parse(R"([{"subscriptionTypeID": "1"}, {"subscriptionTypeID": "2"}])"));
    readPlans(Json::parse(R"([{"subscriptionTypeID": "2", "cost": "4.5"}])"));
    ASSERT_EQ(SubscriptionType::subscriptionTypeDict.size(), 1u);
    EXPECT_EQ(SubscriptionType::subscriptionTypeDict.find("2")->cost, 4.5);
}

TEST_F(ShopCalls, AnswersAfterALogoutDoNotChangeTheNextUsersRecords) {
    CasePermissions::CasePermissionsArray.clear();
    Transaction::transactionDict.clear();
    game.server.answerWith("createCart", {{"result", "1"}, {"newCartID", "7"}});
    game.server.answerWith("casePermissionsGrab",
                           {{"result", "1"}, {"permissionsArray", R"([{"setDataID": "1"}])"}});
    game.server.answerWith("getUserTransactions",
                           {{"result", "1"}, {"transactionArray", R"([{"transactionID": "1"}])"}});
    // The logged-out round comes first, while the tables are empty. The second round gets the same
    // answers and must store one record in each table, which shows that the logout kept them out
    // before.
    for (const bool hasLoggedOut : {true, false}) {
        make<UserNewCart>()->runServerCall();
        make<SvrCasePermissionsInit>()->runServerCall();
        make<SvrUserTransactionsInit>()->runServerCall();
        // The three requests are on their way, and their answers come in game.pass(0), after the
        // session has ended.
        if (hasLoggedOut) endLife(Life::session);
        game.pass(0);
        const size_t expected = !hasLoggedOut;
        EXPECT_EQ(Cart::cartDict.size(), expected);
        EXPECT_EQ(CasePermissions::CasePermissionsArray.size(), expected);
        EXPECT_EQ(Transaction::transactionDict.size(), expected);
    }
}
