/*
 * Plays customers against a whole StoryServer: they fill a cart, order it, and press a button on
 * the order's web page, and the tests then look at the totals, rights and gifts. Nothing is bought
 * until the page's form is posted; beginning an order only ties it to the cart. The server and the
 * test have the same database file open, so a test can give a right, a friend or keys directly,
 * without a request. The prices are chosen so that each total shows which copies were counted.
 */
#include "server/accounts.h"
#include "server/json.h"
#include "server/rights.h"
#include "tests/platform/folder.h"
#include "tests/support/caller.h"
#include "tests/support/exchange.h"
#include "tests/support/full_disk.h"

#include <regex>

using namespace server;

namespace {

// A customer registers as a guest when it is made, and its caller then keeps the id and the token
// for the later requests. Copying both into another Customer makes that one the same person.
struct Customer {
    explicit Customer(StoryServer& server) : caller(server) {
        Record guest = ask("SvrGuestUserInit");
        caller.userID = guest["userTempID"];
        caller.accessToken = guest["accessToken"];
    }

    // Sends the request of an example from tests/calls/ with these other values, and returns the answer.
    Record ask(const std::string& example, const Record& values = {}) {
        const Exchange exchange(example);
        FormVariables request = exampleOf(exchange.request);
        // Values whose names aren't in the example's request are dropped silently. This lets
        // askOfStory offer the same three values to every example.
        for (auto& [name, value] : request)
            if (values.contains(name)) value = values.at(name);
        FormVariables answer = caller.ask(exchange.script, request);
        return {answer.begin(), answer.end()};
    }
    Record askOfStory(const std::string& example, const std::string& story, Record values = {}) {
        // insert doesn't replace what is already there, so a value from the caller wins. With an
        // inputItemID of "999" in `values`, the story's id isn't used.
        values.insert({{"inputItemID", story}, {"inputType", "1"}, {"inputTipStoryID", "0"}});
        return ask(example, values);
    }
    // Orders the first cart, and returns the path of the web page on which the customer confirms the order.
    std::string order() {
        // The cart must not be empty, or no order begins. Calling this again for a cart that has
        // an open order gives the same order, but after a change to the cart it has a new page.
        ask("UserBeginTransaction");
        const std::string address =
            recordOf(ask("SvrPaypalTransactionInitNonKey")["transactionInfo"])["approvalurl"];
        // Cuts off the part before "order/", because Caller wants only the path. If the address
        // has no such part, substr throws and the test fails here.
        return address.substr(address.find("order/"));
    }
    // "0" means that the order is still open, "1" that it is done and "2" that it was cancelled.
    // Somebody else's order gives "-1".
    std::string outcome() { return ask("SvrTransactionCheckAndVerification")["result"]; }
    // Returns the values of one key in all rows of a section of the catalogue, each followed by a blank.
    std::string listed(const std::string& section, const std::string& key) {
        const std::string catalogue = ask("SvrStoreDataGrab")[""];
        // Takes the text up to the first "]", so it works only for sections whose rows contain no
        // arrays. A section that is missing makes substr throw, while an empty one gives an empty
        // string.
        const size_t start = catalogue.find("\"" + section + "\":");
        return column(catalogue.substr(start, catalogue.find(']', start) - start), key);
    }
    static std::string column(const std::string& rows, const std::string& key) {
        // Finds only values in quotes. From the rows {"price":"0.30"},{"price":"5.00"} it makes
        // "0.30 5.00 ", with a blank after the last one too.
        const std::regex pair("\"" + key + "\":\"([^\"]*)");
        std::string values;
        for (std::sregex_iterator found(rows.begin(), rows.end(), pair), end; found != end; ++found)
            values += (*found)[1].str() + " ";
        return values;
    }

    Caller caller;
};

// Two priced stories, and a customer with an empty cart.
struct ShopTest : testing::Test {
    // The stories must be written before the server starts, and their ids can be looked up only
    // after that. Ann is the first user of a new server, so her id is "1", which the tests write
    // out when they use the database directly. The tags in the first title test how the order page
    // writes titles.
    ShopTest() {
        for (auto [name, title, price] :
             {std::tuple{"a", "<b>Tom & Jo</b>", "0.10"}, {"b", "Dear", "19.99"}}) {
            std::filesystem::create_directories(options.storiesFolder + "/" + name);
            std::ofstream(options.storiesFolder + "/" + name + "/story.lua")
                << "return { title = '" << title << "', price = " << price
                << ", authors = { 'Ann' }, timePeriod = 'The 1920s', city = 'Lindhaven', description = 'A "
                   "story', "
                   "rating = 'teen', cover = 'cover.png' }";
            const uint32_t pixel = 0xFF804020;
            std::ofstream(options.storiesFolder + "/" + name + "/cover.png") << pngOf(&pixel, 1, 1, 1);
        }
        server.emplace(options);
        database.emplace(options.dataFolder + "/server.db");
        cheap = database->idOf("a", "story", "");
        dear = database->idOf("b", "story", "");
        ann.emplace(*server);
        ann->ask("UserNewCart");
    }

    Folder folder;
    Options options{.dataFolder = folder.path + "data", .storiesFolder = folder.path + "stories"};
    // These three are optional because they can't be made before the constructor has written the
    // stories. A test can also call emplace on the server to restart it.
    std::optional<StoryServer> server;
    std::optional<Database> database;
    std::optional<Customer> ann;
    std::string cheap, dear;
};

} // namespace

// The cart holds 19.99, three times 0.10, and a tip of 5.00, together 25.29. Adding a story that
// is already there changes neither its place, 2, nor its quantity, 3. When the first item goes,
// the others move up, and 5.30 is left.
TEST_F(ShopTest, ACartAddsUpExactlyAndIsStillThereAfterARestart) {
    ann->askOfStory("UserNewCartItem", dear);
    ann->askOfStory("UserNewCartItem", cheap);
    ann->ask("UserNewCartItem", {{"inputTipStoryID", cheap}});
    EXPECT_EQ(ann->askOfStory("UserEditCartItem", cheap, {{"inputQuantity", "3"}})["newPrice"], "0.30");
    Record again = ann->askOfStory("UserNewCartItem", cheap);
    EXPECT_EQ(again["newCartOrder"] + " " + again["newQuantity"] + " " + again["newCartTotal"], "2 3 25.29");
    EXPECT_EQ(ann->askOfStory("UserDelCartItem", dear)["oldItemOrder"], "1");
    for (const std::string& story : {cheap, dear}) ann->ask("UserNewWishlistItem", {{"inputCaseID", story}});
    ann->ask("UserDeleteWishlistItem", {{"inputCaseID", cheap}});

    // emplace ends the old server before it starts the new one on the same folders. After this,
    // Ann's customer is used only for her id and token.
    server.emplace(options);
    Customer later(*server);
    later.caller.userID = ann->caller.userID;
    later.caller.accessToken = ann->caller.accessToken;
    EXPECT_EQ(later.listed("Carts", "total"), "5.30 ");
    EXPECT_EQ(later.listed("CartItems", "itemOrder") + later.listed("CartItems", "price"), "1 2 0.30 5.00 ");
    EXPECT_EQ(later.listed("Wishlists", "caseid"), dear + " ");
    EXPECT_EQ(later.listed("Tips", "price"), "1.00 2.00 5.00 10.00 ");
}

TEST_F(ShopTest, RefusesUnknownGoodsAndTheCartsAndOrdersOfOthers) {
    Customer bob(*server);
    ann->askOfStory("UserNewCartItem", dear);
    const std::string empty = ann->ask("UserNewCart")["newCartID"];
    // Each row has one thing wrong, and askOfStory fills in the rest. Bob's requests are valid
    // except that the cart is Ann's. A quantity must be from 1 to 5, so 0, 6 and 10 are refused.
    const struct {
        Customer& who;
        const char* example;
        Record values;
    } cases[] = {
        {bob, "UserNewCartItem", {}},
        {bob, "UserEditCartItem", {}},
        {bob, "UserDelCartItem", {}},
        {bob, "UserDeleteCart", {}},
        {bob, "UserBeginTransaction", {}},
        {*ann, "UserBeginTransaction", {{"inputCartID", empty}}},
        {*ann, "UserNewCartItem", {{"inputItemID", "999"}}},
        {*ann, "UserNewCartItem", {{"inputType", "2"}}},
        {*ann, "UserNewCartItem", {{"inputType", "3"}}},
        {*ann, "UserNewCartItem", {{"inputType", "4"}, {"inputItemID", "7"}, {"inputTipStoryID", dear}}},
        {*ann, "UserNewCartItem", {{"inputType", "4"}, {"inputItemID", "5"}, {"inputTipStoryID", "999"}}},
        {*ann, "UserEditCartItem", {{"inputQuantity", "0"}}},
        {*ann, "UserEditCartItem", {{"inputQuantity", "6"}}},
        {*ann, "UserEditCartItem", {{"inputQuantity", "10"}}},
        {*ann, "UserNewWishlistItem", {{"inputCaseID", "999"}}},
    };
    for (const auto& [who, example, values] : cases) {
        Record answer = who.askOfStory(example, dear, values);
        EXPECT_EQ(answer["result"], "0") << example << jsonOf(values);
        // Only a refused UserBeginTransaction has a transaction id of "0" in its answer. The other
        // answers don't have this name, which reads as empty.
        EXPECT_EQ(answer["newTransactionID"] == "0", example == std::string("UserBeginTransaction"));
    }
    // Removing a story from the cart must succeed even if it isn't there. If the server's answer to such a
    // request is lost, the player can send the request again, and the story is already gone by then.
    Record gone = ann->askOfStory("UserDelCartItem", cheap);
    // This isn't the number ten: it is the result "1" followed by the old place "0", which means
    // that the story wasn't in the cart.
    EXPECT_EQ(gone["result"] + gone["oldItemOrder"], "10");
    EXPECT_EQ(ann->listed("Carts", "total"), "19.99 ");

    ann->order();
    EXPECT_EQ(ann->listed("Carts", "transactionID"), "1 ")
        << "the cart names its order until the order is done";
    EXPECT_EQ(bob.outcome(), "-1");
    for (const char* example :
         {"SvrPaypalTransactionInitNonKey", "SvrUserTransactionDoneInit", "SvrUserTransactionsItemsInit"})
        EXPECT_EQ(bob.ask(example)["result"], "0") << example;
    EXPECT_EQ(bob.ask("SvrUserTransactionsInit")["transactionArray"], "[]");
}

TEST_F(ShopTest, OnlyTheButtonsOnItsPageConfirmOrCancelAnOrder) {
    // She has the expensive story before she orders, so both copies of it are to be paid as gifts.
    // The page's total is 2 × 0.10 + 2 × 19.99 = 40.18.
    giveStory(*database, "1", dear);
    for (const std::string& story : {cheap, dear}) {
        ann->askOfStory("UserNewCartItem", story);
        ann->askOfStory("UserEditCartItem", story, {{"inputQuantity", "2"}});
    }
    const std::string path = ann->order();
    // This caller has no user id or token, like a browser that opens the page. The path alone must
    // be enough to find the order, and it must not contain her token.
    Caller browser(*server);
    // The choice stands in the address of a GET request here, which must not confirm anything. The
    // first press below still finds the order open.
    const std::string page = browser.get(path + "?choice=get").body;
    for (const char* words :
         {"This server takes no money. You won’t be charged.", "Es wird nichts berechnet.",
          "&#60;b&#62;Tom &#38; Jo", "$40.18", ">Get it free<", ">Cancel<"})
        EXPECT_NE(page.find(words), page.npos) << words;
    EXPECT_EQ(page.find("<input"), page.npos);
    EXPECT_EQ(path.find(ann->caller.accessToken), path.npos);
    EXPECT_EQ(browser.get(path + "0").status, 404);
    EXPECT_EQ(browser.postTo("order/", "choice=get").status, 404);

    // The presses follow each other on one order. An unknown choice leaves it open, a cancelled
    // order can still be confirmed, and a finished one can be neither repeated nor cancelled.
    const std::pair<const char*, const char*> presses[] = {{"other", "0"},
                                                           {"choice=cancel", "2"},
                                                           {"choice=get", "1"},
                                                           {"choice=get", "1"},
                                                           {"choice=cancel", "1"}};
    for (auto [form, outcome] : presses) {
        browser.postTo(path, form);
        EXPECT_EQ(ann->outcome(), outcome) << form;
        // The cart names its order while that is open, has "0" after it is cancelled, and is gone
        // once the order is done, so nothing is listed.
        EXPECT_EQ(ann->listed("Carts", "transactionID"), outcome[0] == '0'   ? "1 "
                                                         : outcome[0] == '2' ? "0 "
                                                                             : "");
        EXPECT_EQ(hasRight(*database, "1", cheap), outcome[0] == '1');
    }
    // She has ordered two copies of each story. She already had the second story, so both copies are gifts.
    EXPECT_EQ(ann->listed("Gifts", "giftNumber"), "1 2 ");
    // Ask for the page again, as a window does that doesn't know yet that the order is done.
    ann->ask("SvrPaypalTransactionInitNonKey");
    EXPECT_EQ(ann->outcome(), "1");
}

TEST_F(ShopTest, OnAFullDiskAnOrdersPageSaysWhyNothingIsOrdered) {
    ann->askOfStory("UserNewCartItem", cheap);
    const std::string path = ann->order();
    Caller browser(*server);
    {
        // The disk counts as full only until the end of this block. The order must survive the
        // failure unchanged, so that the same button on the same page works afterwards.
        const FullDisk full;
        const std::string page = browser.postTo(path, "choice=get").body;
        for (const char* words : {"Nothing has been ordered. The disk is full", "Der Datenträger ist voll",
                                  "$0.10", ">Get it free<"})
            EXPECT_NE(page.find(words), page.npos) << words << " in " << page;
    }
    EXPECT_EQ(ann->outcome(), "0");
    browser.postTo(path, "choice=get");
    EXPECT_EQ(ann->outcome(), "1");
}

TEST_F(ShopTest, ACartThatIsOrderedAgainAfterALostAnswerGivesTheSameOrder) {
    ann->askOfStory("UserNewCartItem", dear);
    // The second request stands for one that is sent again because the answer was lost. It must
    // not open a second order.
    for (int times = 0; times < 2; ++times)
        EXPECT_EQ(ann->ask("UserBeginTransaction")["newTransactionID"], "1");
    const std::string first = ann->order();

    // Change the cart and order it again. The order keeps its id, but only its new page can confirm it.
    ann->askOfStory("UserNewCartItem", cheap);
    ann->askOfStory("UserEditCartItem", cheap, {{"inputQuantity", "3"}});
    giveStory(*database, "1", cheap);
    // Changing the cart has untied it from its order, so the old page no longer fits what would be
    // bought.
    EXPECT_EQ(ann->listed("Carts", "transactionID"), "0 ");
    const std::string second = ann->order();
    // Of the three cheap copies two are left to pay, and 0.20 + 19.99 makes 20.19.
    EXPECT_NE(Caller(*server).get(second).body.find("$20.19"), std::string::npos)
        << "she has the story now, so only two of the three copies are left to pay";
    ann->caller.postTo(first, "choice=get");
    EXPECT_EQ(ann->outcome(), "0");
    ann->caller.postTo(second, "choice=get");
    EXPECT_EQ(ann->outcome(), "1");
    EXPECT_EQ(ann->listed("Carts", "total"), "");
}

TEST_F(ShopTest, CopiesThatAreAddedAfterTheOrderStayInTheCart) {
    ann->askOfStory("UserNewCartItem", cheap);
    const std::string page = ann->order();
    // The cart isn't ordered again after this change, so the page stays valid, but for the one
    // copy that it was made for. Confirming it takes that copy out and leaves four.
    ann->askOfStory("UserEditCartItem", cheap, {{"inputQuantity", "5"}});
    ann->caller.postTo(page, "choice=get");
    EXPECT_EQ(ann->listed("CartItems", "quantity"), "4 ") << "only one of the five copies was ordered";
    // The first order is done, so what is left in the cart gets an order of its own. The list has
    // the newest order first.
    EXPECT_EQ(ann->ask("UserBeginTransaction")["newTransactionID"], "2");
    EXPECT_EQ(Customer::column(ann->ask("SvrUserTransactionsInit")["transactionArray"], "transactionID"),
              "2 1 ");
}

TEST_F(ShopTest, WhoeverHasAStoryAlreadyPaysOnlyForGiftsAndTips) {
    ann->askOfStory("UserNewCartItem", dear);
    ann->askOfStory("UserNewCartItem", cheap);
    ann->askOfStory("UserEditCartItem", cheap, {{"inputQuantity", "5"}});
    ann->ask("UserNewCartItem", {{"inputTipStoryID", dear}});
    const std::string page = ann->order();
    // She gets both stories while the order is open. Her own copy of each is no longer charged:
    // the expensive story drops out, and four cheap copies and the tip make 0.40 + 5.00 = 5.40.
    giveStory(*database, "1", dear);
    giveStory(*database, "1", cheap);
    EXPECT_EQ(ann->listed("Carts", "total"), "5.40 ");
    EXPECT_EQ(ann->listed("CartItems", "quantity"), "4 1 ");
    EXPECT_NE(Caller(*server).get(page).body.find("$5.40"), std::string::npos);
    // Asking for five now means five gifts, because she has the story: 0.50 + 5.00 = 5.50. The
    // order still covers four of them, so one copy for 0.10 stays in the cart.
    ann->askOfStory("UserEditCartItem", cheap, {{"inputQuantity", "5"}});
    EXPECT_EQ(ann->listed("Carts", "total"), "5.50 ");
    ann->caller.postTo(page, "choice=get");
    EXPECT_EQ(ann->listed("Gifts", "giftNumber"), "4 ");
    EXPECT_EQ(ann->listed("Carts", "total"), "0.10 ");
    const std::string receipt = ann->ask("SvrUserTransactionsItemsInit")["transactionItemArray"];
    EXPECT_EQ(Customer::column(receipt, "itemPrice"), "0.40 5.00 ");
    const std::string order = ann->ask("SvrUserTransactionsInit")["transactionArray"];
    // itemCount counts the lines of the receipt and not the copies: two here, although there are
    // four copies and a tip.
    EXPECT_EQ(Customer::column(order, "total") + Customer::column(order, "itemCount"), "5.40 2 ");
}

TEST_F(ShopTest, ATipDoesNotGiveTheBuyerTheStory) {
    ann->ask("UserNewCartItem", {{"inputTipStoryID", dear}});
    ann->caller.postTo(ann->order(), "choice=get");
    EXPECT_EQ(ann->outcome(), "1");
    // The tip names the story, but paying it must give neither the right to play nor a copy to
    // give away.
    EXPECT_FALSE(hasRight(*database, "1", dear));
    EXPECT_EQ(ann->listed("Gifts", "giftNumber"), "");
}

TEST_F(ShopTest, AStoryCanBeGivenOnlyToAFriendAndOnlyWhileACopyIsLeft) {
    // Users 2 and 3 are accepted friends of Ann, and user 4 isn't.
    for (const char* other : {"2", "3"})
        database->save("relation", "1", other, {{"relationTypeID", "1"}, {"accepted", "1"}});
    ann->askOfStory("UserNewCartItem", dear);
    ann->askOfStory("UserEditCartItem", dear, {{"inputQuantity", "2"}});
    ann->caller.postTo(ann->order(), "choice=get");
    // One of her two copies is a gift. User 4 is no friend and gets "0", user 2 gets the copy,
    // then "2" because they have the story by now, and for user 3 no copy is left.
    for (auto [friendID, result] : {std::pair{"4", "0"}, {"2", "1"}, {"2", "2"}, {"3", "0"}}) {
        EXPECT_EQ(ann->ask("UserGiftStory", {{"inputCaseID", dear}, {"inputFriendID", friendID}})["result"],
                  result);
        EXPECT_EQ(hasRight(*database, friendID, dear), friendID[0] == '2');
    }
    EXPECT_EQ(ann->listed("Gifts", "caseID"), "");
}

TEST_F(ShopTest, AKeyBuysOneStory) {
    database->save("settings", "1", "", {{"keys", "2"}});
    giveStory(*database, "1", cheap);
    // Returns the result, the keys that are left and the new right in one string, so that a
    // refusal can be seen to cost no key.
    auto buy = [&](const std::string& story) {
        Record answer = ann->ask("UserCasePurchase", {{"caseID", story}});
        return answer["result"] + " " + answer["keyAmountRemaining"] + " " + answer["permissionRecord"];
    };
    EXPECT_EQ(buy(cheap), "0 2 null");
    EXPECT_EQ(buy("999"), "0 2 null");
    EXPECT_EQ(buy(dear),
              R"(1 1 {"accepted":"1","dataID":")" + dear + R"(","dataType":"0","permissionLevelID":"5"})");
    EXPECT_TRUE(hasRight(*database, "1", dear));
    // Without the right the story can be bought again, which uses the second key and tests that
    // the count may reach 0.
    database->remove("right", "1", cheap);
    EXPECT_TRUE(buy(cheap).starts_with("1 0 ")) << "bought with the last key";
    EXPECT_EQ(Customer(*server).ask("UserCasePurchase", {{"caseID", dear}})["message"], "You have no key.");
}
