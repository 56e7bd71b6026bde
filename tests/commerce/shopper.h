// Shopper is a started game with a guest in the hub. It can also do what the player does in the browser,
// where orders are paid:
//
//     Shopper game;
//     game.putInCart(Product::story(game.priced));
//     game.choose("cart_");
//     game.choose(TextIDs::ProceedToCheckout);
//     fillInSignUp(game);
//     game.choose(TextIDs::PlaceOrder);
//     game.answerInBrowser("get"); // pays
#pragma once

#include "account/sign_up_block.h"
#include "case/model/case.h"
#include "commerce/add_to_cart.h"
#include "commerce/cart_calls.h"
#include "commerce/texts.h"
#include "commerce/transaction_calls.h"
#include "core/global.h"
#include "hub/main_interface.h"
#include "platform/system.h"
#include "server/accounts.h"
#include "server/calls/shop.h"
#include "server/rights.h"
#include "tests/support/caller.h"
#include "tests/support/game.h"
#include "text/text_ids.h"
#include "ui/services/message_box.h"

// Fills in the form at the checkout with which a guest creates an account.
inline void fillInSignUp(Game& game) {
    const auto block = all<SignUpBlock>(game.stage).at(0);
    for (auto [input, words] : {std::pair{block->registerUsernameInput, "anna"},
                                {block->emailInput, "anna@example.com"},
                                {block->registerPasswordInput, "secret"}}) {
        game.click(input->toStage({20, 10}));
        game.type(words);
    }
    game.click(block->agreeCheckBox->toStage({10, 10}));
}

// Creates another account, and makes it a friend of the player. Returns its id.
inline std::string addFriend(server::Database& database, const std::string& name) {
    const std::string me = Global::currentUserID.str(), other = server::createGuest(database).userID;
    server::createAccount(database, other, name, other + "@example.com", name);
    for (const auto& [one, another] : {std::pair{me, other}, {other, me}})
        database.save("relation", one, another,
                      {{"userRelationID", other},
                       {"relationTypeID", "1"},
                       {"userSourceID", me},
                       {"userTargetID", other},
                       {"accepted", "1"}});
    return other;
}

class Shopper : public Game {
public:
    explicit Shopper(int width = 1280, int height = 800, const char* language = "1", bool isPhone = false)
        : Game(width, height) {
        Global::switchLanguageID = language;
        start(isPhone);
        System::addressListener = [this](const std::string& address) { openedPages.push_back(address); };
        for (const auto& story : Case::latestVersionOfCasesDictionary)
            if (story->Cost == "1.99" || story->Cost == "0.00")
                (story->Cost == "1.99" ? priced : free) = story->sourceCaseID;
    }
    ~Shopper() {
        // End a payment check that is still running, or it would go on in the next test.
        server.answerWith("transACTIONcheckz", {{"result", "-1"}});
        pass(5000);
        System::addressListener = {};
    }

    // Clicks, and waits for the server's answers.
    void choose(const Text& name) {
        click(name);
        pass(10);
    }
    void choose(TextID label) { choose(TextIDs::getText(label)); }
    bool shows(TextID label) const {
        auto found = find(TextIDs::getText(label));
        return found && found->isVisible();
    }
    template <class T> size_t count() const { return all<T>(stage).size(); }
    size_t sent(const std::string& operation) const { return server.requests(operation).size(); }
    bool dismiss() {
        if (!count<MessageBox>()) return false;
        press(Key::ENTER);
        return true;
    }

    void putInCart(const Product& product) {
        make<AddToCart>(product)->run({});
        pass(10);
    }
    // Clicks a button on a payment page, by default the page that was opened last. `choice` is "get" or
    // "cancel". Then gives the game time to check the payment again, and returns the text of the page.
    std::string answerInBrowser(const std::string& choice) {
        return answerInBrowser(choice, openedPages.back());
    }
    std::string answerInBrowser(const std::string& choice, const std::string& page) {
        const auto answer = Caller(server).postTo(page.substr(server.address().size()), "choice=" + choice);
        pass(5010);
        return answer.body;
    }
    std::string makeFriend(const std::string& name) {
        server::Database database(serverOptions.dataFolder + "/server.db");
        return addFriend(database, name);
    }
    // Gives the player copies of a story to give away, or takes copies if the number is negative. The game
    // notices this only when it asks the server again.
    void addCopies(const Text& story, int copies) {
        server::Database database(serverOptions.dataFolder + "/server.db");
        server::addGiftCopies(database, Global::currentUserID.str(), story.str(), copies);
    }
    // Changes the quantity of every line in the cart, as if the player had done that in another window of the
    // game.
    void changeQuantityElsewhere(int quantity) {
        server::Database database(serverOptions.dataFolder + "/server.db");
        auto lines = server::linesOf(database, Global::currentUserCartID.str());
        for (auto& line : lines) line.quantity = quantity;
        server::saveLines(database, Global::currentUserCartID.str(), lines);
    }
    // Gives the player a story, as a friend does. The game notices this only when it asks the server again.
    void getFromFriend(const Text& story) {
        server::Database database(serverOptions.dataFolder + "/server.db");
        server::giveStory(database, Global::currentUserID.str(), story.str());
    }

    Text priced, free; // ids of two stories: one costs $1.99, the other nothing
    std::vector<std::string> openedPages;
};
