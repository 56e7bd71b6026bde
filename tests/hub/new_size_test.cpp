// Tests of changing the window's size outside a play. The screens get a new layout, but must keep everything
// that the player has typed, chosen and found.
#include "account/registration_control.h"
#include "account/user_account.h"
#include "commerce/author_tip_screen.h"
#include "commerce/checkout_screen.h"
#include "commerce/texts.h"
#include "hub/texts.h"
#include "social/edit_profile.h"
#include "social/texts.h"
#include "tests/account/member.h"
#include "tests/commerce/shopper.h"
#include "tests/support/words_on.h"
#include "ui/controls/combo_box.h"
#include "ui/store/store_case_list_item.h"

namespace {

// Writes the content of a form as one text. Two fields with "a" and "b" and a ticked box give
// "a|b|x". A field that is lost, emptied or moved changes the result.
std::string formContent(const Game& game) {
    std::string settings;
    for (const auto& input : all<Input>(game.stage)) settings += input->text().str() + "|";
    for (const auto& box : all<CheckBox>(game.stage)) settings += box->checked() ? "x" : "-";
    return settings;
}

void fillEverything(const Game& game) {
    // The text contains the field's name, so contents that are swapped between two fields are
    // noticed.
    for (const auto& input : all<Input>(game.stage)) input->setText("a " + input->name);
    // Toggling takes each box away from the state it had when the form opened. A form that is
    // simply built anew would show the old state and fail the test.
    for (const auto& box : all<CheckBox>(game.stage)) box->toggle();
}

} // namespace

TEST(NewSize, KeepsTheContentOfForms) {
    const struct {
        const char* name;
        bool isMember;
        // The lambdas capture nothing, so they can be stored as plain function pointers.
        void (*open)(Member&);
    } screens[] = {
        {"registration", false, [](Member& game) { game.tapButton(TextIDs::NewUser); }},
        {"login", false, [](Member& game) { game.tap("login"); }},
        {"settings", false, [](Member& game) { game.tap("settings_"); }},
        {"account", true,
         [](Member& game) {
             game.tap(MainInterface::PROFILE);
             game.tapButton(TextIDs::AccountSettings);
         }},
        {"profile", true,
         [](Member& game) {
             game.tap(MainInterface::PROFILE);
             game.tapButton(TextIDs::EditProfile);
         }},
    };
    for (const auto& [name, isMember, open] : screens) {
        SCOPED_TRACE(name);
        // Each screen gets a game of its own, so nothing typed in one form can reach the next.
        Member game;
        if (isMember) game.signUp("anna");
        open(game);
        fillEverything(game);
        const std::string before = formContent(game);
        // Without this check, a screen that failed to open would pass, since two empty forms are
        // equal.
        EXPECT_GT(before.size(), 2u);
        // The first size is a small change of the width, the second a much smaller stage.
        for (auto [width, height] : {std::pair{1281, 800}, {900, 500}}) {
            game.resize(width, height);
            EXPECT_EQ(formContent(game), before);
            game.savePicture("new_size_" + std::string(name) + std::to_string(width));
        }
    }
}

TEST(NewSize, KeepsTheCheckoutTheTipWindowAndTheSearchResults) {
    Shopper game;
    game.putInCart(Product::story(game.priced));
    game.choose("cart_");
    game.choose(TextIDs::ProceedToCheckout);
    fillEverything(game);
    const std::string before = formContent(game);
    game.resize(901, 600);
    // The new layout must replace the old checkout, not lie on top of it.
    EXPECT_EQ(game.count<CheckoutScreen>(), 1u);
    EXPECT_EQ(formContent(game), before);
    game.savePicture("new_size_checkout");
    game.choose("X");

    game.click("searchWords");
    game.type("be");
    // The size changes in the middle of a word. The field must keep its letters, the focus and the
    // place for typing, or "ll" wouldn't continue "be".
    game.resize(900, 600);
    game.type("ll");
    EXPECT_TRUE(as<Input>(game.find("searchWords"))->text().str().ends_with("bell"));
    game.choose("search");
    // The words are taken before the resize, so that the heading of the results can be checked on
    // both sides of it.
    const std::string found = wordsOn(game.find("store"));
    game.resize(1280, 800);
    // The search field is empty after the resize, but the results stay.
    EXPECT_EQ(all<Input>(game.stage).at(0)->text(), "");
    EXPECT_NE(found.find(TextIDs::getText(TextIDs::ResultsFor).str()), std::string::npos);
    EXPECT_NE(wordsOn(game.find("store")).find(TextIDs::getText(TextIDs::ResultsFor).str()),
              std::string::npos);

    game.stage->addChild(make<AuthorTipScreen>(game.free));
    game.resize(900, 500);
    // The tip window must still work in its new layout: choosing an amount has to lead to the
    // checkout.
    game.choose("$2");
    EXPECT_EQ(game.count<CheckoutScreen>(), 1u);
}
