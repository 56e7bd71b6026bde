/*
 * Tests the account screen and the server calls behind it, from new e-mail addresses, passwords
 * and names to the link with Facebook. A save puts the rows into an AccountChanges, sends it with
 * UserAccountUpdate and then fetches the user again, so Global::currentUser shows what the server
 * has kept. Most screen tests start from OnAccountScreen, fill in rows, tap "save" and read the
 * marks beside the rows and the outcome line. Where the built-in server wouldn't give the answer
 * that a test needs, answerWith() puts one in its place, and release() ends that.
 */
#include "account/user_account.h"

#include "account/facebook_link.h"
#include "account/facebook_user.h"
#include "account/facebook_wrapper.h"
#include "account/session_user.h"
#include "account/texts.h"
#include "case/catalogue/countries.h"
#include "core/user.h"
#include "hub/upper_layers.h"
#include "platform/system.h"
#include "sleuths/screens/texts.h"
#include "social/texts.h"
#include "tests/account/member.h"
#include "tests/support/exchange.h"
#include "tests/support/words_on.h"

namespace {

struct OnAccountScreen : Member {
    explicit OnAccountScreen(bool onPhone = false) : Member(onPhone) {
        signUp("anna");
        tap(MainInterface::PROFILE);
        tapButton(TextIDs::AccountSettings);
    }
    // Looks the screen up each time and follows the result without a check, so it may be used only
    // while the screen is open.
    UserAccount& screen() const { return *as<UserAccount>(find("UserAccount")); }
    // Fills in several rows, starting with `first`, as if the texts were pasted: no key is pressed.
    void fillRows(UserAccount::Field first, std::vector<Text> texts) const {
        // The order of the Field values is the order of the rows, and the tests count on it. Two
        // texts from EMAIL_AGAIN, for instance, go into the repeated address and the current
        // password that follows it.
        for (size_t i = 0; i < texts.size(); ++i) screen().rows[first + i].input->setText(texts[i]);
    }
    Text markOf(UserAccount::Field field) const { return screen().rows[field].mark; }
};

} // namespace

TEST(AccountScreen, SavingSendsTheExampleRequestAndReloadsTheUser) {
    Game game;
    Global::currentUserID = "1";
    Global::currentUser = make<User>();
    Global::currentUser->ShowBirthday = Global::currentUser->ShowAsAlias =
        Global::currentUser->EmailSubscription = true;
    AccountChanges changes;
    changes.emailCurrent = "anna@example.com";
    changes.emailNew = changes.emailNewVerify = "berg@example.com";
    changes.passwordCurrent = "k3mQ";
    changes.passwordNew = changes.passwordNewVerify = "n3w";
    changes.nameFirst = "Anna";
    changes.nameLast = "Berg";
    changes.alias = "Owl";
    changes.countryID = "2";
    changes.stateProvinceID = "3";
    // Set before the call, which would otherwise get the built-in server's own answer.
    game.server.answerWith("accountUpdate", {{"result", "1"}});
    EXPECT_TRUE(runCall(game, make<UserAccountUpdate>(changes)));
    const auto sent = game.server.requests("accountUpdate").at(0);
    // Compares the fields sent with the recorded example; an empty text means that there is no
    // difference.
    EXPECT_EQ(difference(Exchange("UserAccountUpdate").request, {sent.begin(), sent.end()}), "");
    // The last request must be the one that fetches the user, since the screen shows what is in
    // Global::currentUser and not what was sent.
    EXPECT_EQ(game.server.received().back(), "userDataGrab");
}

TEST(AccountScreen, EachSavedChoiceComesBackInItsOwnField) {
    Member game;
    game.signUp("anna");
    // Pairs each choice as it is sent with the field where it must come back. The two are named
    // and typed differently, an int on the way out and a bool in the user, so a mix-up would not
    // be caught by the compiler.
    const std::pair<int AccountChanges::*, bool User::*> choices[] = {
        {&AccountChanges::showOnlyAlias, &User::ShowAsAlias},
        {&AccountChanges::showBirthday, &User::ShowBirthday},
        {&AccountChanges::hideYear, &User::HideYearOfBirth},
        {&AccountChanges::infoPublic, &User::InfoPublic},
        {&AccountChanges::emailSubscription, &User::EmailSubscription}};
    for (const auto& chosen : choices) {
        AccountChanges changes;
        changes.countryID = "2";
        changes.stateProvinceID = "3";
        // The pairs are all different, so the comparison is true for one choice and turns the
        // other four off. A value that landed in the wrong field would show up in that round.
        for (const auto& choice : choices) changes.*choice.first = choice == chosen;
        runCall(game, make<UserAccountUpdate>(changes));
        // Taken after the call, because fetching the user may put a new object there.
        const User& user = *Global::currentUser;
        for (const auto& choice : choices) EXPECT_EQ(user.*choice.second, choice == chosen);
        EXPECT_EQ(listed({user.CountryID, user.StateProvinceID}), "2 3 ");
    }
}

TEST(AccountScreen, ASaveShowsItsResultAtEachRow) {
    // Lasts for the whole test, since the "link" button used further down appears only with an id
    // at the network.
    const KnownAtSocialNetwork known;
    for (bool isPhone : {false, true}) {
        OnAccountScreen game(isPhone);
        game.fill(TextIDs::CurrentEmail, "anna@example.com");
        game.fill(TextIDs::NewEmail, "berg@example.com");
        game.fill(TextIDs::ReNewEmail, "berg@example.org");
        if (!isPhone) {
            // The signs are named after their pictures. With .com in the second row and .org in
            // the third, the repeated address gets the cross.
            const auto signs = [&] {
                return listed({game.screen().rows[0].sign->name, game.screen().rows[1].sign->name,
                               game.screen().rows[2].sign->name});
            };
            EXPECT_EQ(signs(), "checkmark.png checkmark.png xmark.png ");
            System::setClipboardText("berg@example.com");
            // Empties the row and leaves the focus in it, so that the paste goes there.
            game.fill(TextIDs::ReNewEmail, "");
            game.pressWithControl('V');
            EXPECT_EQ(signs(), "checkmark.png checkmark.png checkmark.png ")
                << "the signs change as soon as the text is pasted";
            // Makes the addresses differ again, as the save below is meant to fail in this row.
            game.fill(TextIDs::ReNewEmail, "berg@example.org");
        }
        // Two different faults in one save: the repeated address doesn't match, and the current
        // password is wrong although the new one is repeated correctly. Each must be marked at its
        // own row, and the outcome line explains the second.
        game.fillRows(UserAccount::PASSWORD, {"wrong", "new", "new"});
        game.tap("save");
        game.picture("account");
        EXPECT_EQ(game.markOf(UserAccount::NEW_EMAIL), game.words(TextIDs::NewEmailNotMatch) + "!");
        EXPECT_EQ(game.markOf(UserAccount::NEW_PASSWORD), game.words(TextIDs::Failed) + "!");
        EXPECT_EQ(wordsOn(game.find("outcome")),
                  isPhone ? "Das bisherige Passwort ist falsch." : "The current password is wrong.");
        game.server.answerWith("accountUpdate", {{"result", "0"}, {"message", "EmailFail: 9 tries left"}});
        game.tap("save");
        // Two changes of size lay the screen out anew. The message and the marks have to survive
        // that, though the server doesn't send them again.
        game.resize(1000, 640);
        game.resize(isPhone ? 900 : 1280, isPhone ? 500 : 800);
        EXPECT_EQ(wordsOn(game.find("outcome")), "EmailFail: 9 tries left")
            << "a message that only another server sends is shown as it is";
        EXPECT_EQ(game.markOf(UserAccount::NEW_EMAIL), game.words(TextIDs::Failed));
        EXPECT_EQ(wordsOn(game.screen().rows[UserAccount::NEW_EMAIL].status), game.words(TextIDs::Failed));
        game.server.release("accountUpdate");

        // Corrects just the two wrong rows; the others still hold what was typed before the failed
        // saves.
        game.fillRows(UserAccount::EMAIL_AGAIN, {"berg@example.com", "anna"});
        // The second click finds the rows already emptied or the save still under way, and must
        // not wipe out the result of the first.
        game.doubleClick("save");
        EXPECT_EQ(wordsOn(game.find("outcome")), game.words(TextIDs::Updated).str());
        EXPECT_EQ(game.markOf(UserAccount::NEW_EMAIL), game.words(TextIDs::Updated));
        EXPECT_EQ(game.markOf(UserAccount::NEW_PASSWORD), game.words(TextIDs::Updated));
        // A successful save empties the rows and takes their signs away, so that the next save
        // doesn't send the same change again.
        for (const auto& row : game.screen().rows) {
            EXPECT_EQ(row.input->text(), "");
            EXPECT_TRUE(row.sign->children().empty());
        }
        EXPECT_EQ(Global::currentUser->Email, "berg@example.com");

        game.wheel(-100);
        // The last name stays empty on purpose: an empty row is no change and must get no mark.
        game.fillRows(UserAccount::FIRST_NAME, {"Anna", "", "Owl"});
        game.tap("save");
        const auto country = all<ComboBox>(game.stage).at(0);
        game.click(country->toStage({10, 10}));
        game.picture("account-end");
        // The phone runs in German, where the names must be sorted as a German reader expects:
        // Ägypten among the names with A and Österreich among those with O, not after Z.
        if (isPhone) {
            const std::string countries = wordsOn(country);
            for (const char* row :
                 {"Afghanistan|Ägypten|Albanien", "Chile|China", "Oman|Österreich|Osttimor"})
                EXPECT_PRED_FORMAT2(testing::IsSubstring, row, countries);
        }
        // The empty texts count too. The mark at the address is gone since the last save, the
        // first name has been updated, and the last name has no mark, which gives a space, the
        // word with "!" and two more spaces.
        EXPECT_EQ(listed({game.markOf(UserAccount::NEW_EMAIL), game.markOf(UserAccount::FIRST_NAME),
                          game.markOf(UserAccount::LAST_NAME)}),
                  " " + game.words(TextIDs::Updated).str() + "!  ");
        EXPECT_EQ(Global::currentUser->Alias, "Owl");
        EXPECT_EQ(Global::currentUser->CountryID, "") << "no country was chosen";
        // The position of a button further down shows whether the page has moved.
        const double y = game.find("link")->toStage({0, 0}).y;
        game.wheel(5);
        EXPECT_EQ(game.find("link")->toStage({0, 0}).y, y)
            << "the wheel must not scroll while the list of countries has the focus";

        // Starts from a province and takes its country, so the country chosen is sure to have
        // provinces to choose from.
        const Provinces& place = *Provinces::ProvinceDictionary.all().back();
        country->choose(place.CountryID);
        // The check boxes are, in this order: show only the alias, show other details.
        const auto boxes = all<CheckBox>(game.stage);
        ASSERT_EQ(boxes.size(), 2u) << "the built-in server has no newsletter";
        for (const auto& box : boxes) box->toggle();
        // This save has a country but no province yet. The newsletter must stay off, as there is
        // no box for it.
        game.tap("save");
        EXPECT_FALSE(Global::currentUser->EmailSubscription);
        // The boxes are collected again because the list of provinces is the second one and
        // depends on the country chosen above.
        all<ComboBox>(game.stage).at(1)->choose(place.ProvinceID);
        game.fillRows(UserAccount::LAST_NAME, {"Berg"});
        // The first save changes the last name and is marked. The second finds the row empty, so
        // the mark goes away, while the place and the two choices must keep their values.
        for (const Text& mark : {game.words(TextIDs::Updated), Text("")}) {
            game.tap("save");
            EXPECT_EQ(game.markOf(UserAccount::LAST_NAME), mark);
            const User& user = *Global::currentUser;
            EXPECT_EQ(listed({user.CountryID, user.StateProvinceID}),
                      listed({place.CountryID, place.ProvinceID}));
            EXPECT_TRUE(user.ShowAsAlias && user.InfoPublic)
                << "these two settings were saved before and must stay";
        }
        game.tap("X");
        EXPECT_FALSE(game.find("UserAccount"));
    }
}

TEST(AccountScreen, InvalidInputIsMarkedAndNotSaved) {
    OnAccountScreen game;
    // The inputs are the six rows from EMAIL on, and `sent` lists the two addresses and two
    // passwords of the request with a space after each. In the first case only the current
    // password is sent: two spaces for the addresses, "anna ", and one for the new password. The
    // last case must stay last, as it changes the address that the others take for the current
    // one.
    const struct {
        std::vector<Text> inputs;
        const char *email, *password, *sent;
    } cases[] = {
        {{"Anna@example.com", "a@b.cd", "a@b.cd", "anna", "x", "y"},
         "This is not your current e-mail address.",
         "The new passwords differ!",
         "  anna  "},
        {{"", "", "", "anna", "", ""}, "", "", "    "},
        {{"anna@example.com", "A", "B", "", "", ""},
         "This is not an e-mail address!",
         "",
         "anna@example.com    "},
        {{"anna@example.com", "anna at home", "anna at home", "", "", ""},
         "This is not an e-mail address!",
         "",
         "anna@example.com    "},
        // Phone keyboards add a space after a word. The game must remove it from e-mail addresses.
        {{"anna@example.com ", "a@b.cd", "a@b.cd ", "", "", ""}, "Saved", "", "anna@example.com a@b.cd   "},
    };
    for (const auto& each : cases) {
        game.fillRows(UserAccount::EMAIL, each.inputs);
        game.tap("save");
        // The capital A in the first case is enough to make the address wrong. In the third the
        // new addresses also differ from each other, but the mark names their form first.
        EXPECT_EQ(game.markOf(UserAccount::NEW_EMAIL), each.email);
        EXPECT_EQ(game.markOf(UserAccount::NEW_PASSWORD), each.password);
        auto sent = game.server.requests("accountUpdate").back();
        EXPECT_EQ(
            listed({sent["emailCurrent"], sent["emailNew"], sent["passwordCurrent"], sent["passwordNew"]}),
            each.sent);
    }
    // One character more than the 200 that are allowed.
    game.fillRows(UserAccount::FIRST_NAME, {std::string(201, 'a'), std::string(201, 'b')});
    game.tap("save");
    EXPECT_EQ(wordsOn(game.find("outcome")), "That is too long: 200 characters at most.");
}

TEST(AccountScreen, AnotherServerMayHaveANewsletter) {
    // Declared before the screen so that the other server is already set when the screen decides
    // which boxes to show.
    const GivenSettings elsewhere{"--server=http://127.0.0.1:1/"};
    OnAccountScreen game;
    game.picture("account-newsletter");
    all<CheckBox>(game.stage).at(1)->toggle();
    game.tap("save");
    EXPECT_TRUE(Global::currentUser->EmailSubscription);
}

TEST(AccountScreen, LinksAndUnlinksTheSocialNetwork) {
    // Uses a game of its own that ends with this line, before the network's id is set for the rest
    // of the test.
    EXPECT_FALSE(OnAccountScreen().find("link"))
        << "without an id at the network, the link would always fail";
    const KnownAtSocialNetwork known;
    OnAccountScreen game;
    auto link = all<FacebookLink>(game.stage).at(0);
    game.wheel(-100);
    game.tap("link");
    // Closing the window without logging in leaves the status unconnected, which counts as a
    // failed attempt.
    as<StoreWindow>(game.find(FacebookWrapper::NAME))->close();
    EXPECT_EQ(link->status, game.words(TextIDs::FacebookConnectError));
    // Stands for a completed login, so that the next tap goes on to the server, which then
    // refuses.
    FacebookUser::connectionStatus = FacebookUser::STATUS_CONNECTED;
    game.tap("link");
    EXPECT_EQ(link->status,
              game.words(TextIDs::FacebookConnectError) + ": This server doesn’t support social networks.");
    EXPECT_EQ(FacebookUser::connectionStatus, FacebookUser::STATUS_NOT_CONNECTED)
        << "the player must be able to try another Facebook account";
    // Needed again because the refusal has reset the status; otherwise the tap would open the
    // login window.
    FacebookUser::connectionStatus = FacebookUser::STATUS_CONNECTED;
    game.server.answerWith("ADDingFB", {{"result", "1"}});
    game.tap("link");
    EXPECT_EQ(link->status, "") << "the earlier error is out of date";
    game.tap("unlink");
    EXPECT_EQ(link->status, game.words(TextIDs::FacebookDisconnectSuccess));
    // Unlinking must have ended the connection as well, or this tap would go straight to the
    // server with the old account.
    game.tap("link");
    EXPECT_TRUE(game.find(FacebookWrapper::NAME)) << "the player may want to link another Facebook account";
    // Hides the id set at the start, so drawing the link again must leave the button out.
    const GivenSettings none{};
    link->draw(400);
    EXPECT_FALSE(game.find("link"));
}

TEST(AccountScreen, AUserRecordThatArrivesAfterALogoutIsIgnored) {
    Member game;
    game.signUp("anna");
    auto call = make<UserDataGrab>();
    call->runServerCall();
    // Logs out while the answer is still on its way. Waiting for Result to become 1 makes sure
    // that it did arrive and was successful, since an answer that never came would pass the check
    // as well.
    Global::logoutUser();
    game.waitUntil([&] { return call->Result == 1; });
    // Having no user at all is as good as having another one; only the return of "anna" is wrong.
    EXPECT_FALSE(Global::currentUser && Global::currentUser->Username == "anna");
    game.pass(300);
}
