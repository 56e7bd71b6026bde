/*
 * Plays through the forms for login, registration, logout, a forgotten password and the language
 * with clicks and keys. A form checks its input or asks the server, and then shows a message box
 * or starts the game again. takeMessage closes the box with Enter, so a test takes each message
 * before it goes on with the form. answerWith and fail script the server's replies, and release
 * returns a call to normal. LocalStorage::getIsTemp tells a guest's session from an account's.
 */
#include "account/facebook_wrapper.h"
#include "account/login_control.h"
#include "account/registration_control.h"
#include "account/texts.h"
#include "app/texts.h"
#include "core/local_storage.h"
#include "core/user.h"
#include "hub/texts.h"
#include "sleuths/screens/texts.h"
#include "tests/account/member.h"
#include "tests/support/full_disk.h"
#include "tests/support/words_on.h"
#include "text/common_texts.h"
#include "text/filled_text.h"
#include "text/language_translated_text.h"
#include "ui/controls/combo_box.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

void fillLogin(Member& game, const char* name, const char* password) {
    game.fill(TextIDs::Username, name);
    game.fill(TextIDs::Password, password);
}

// Submits the login form with its button instead of the Enter key.
void pressLogin(Member& game) {
    // Searches only the first LoginControl, so another element with the same label isn't hit. at
    // throws if no login form is open.
    auto button = all<LoginControl>(game.stage).at(0)->childNamed(Member::words(TextIDs::Login));
    game.click(button->toStage({5, 5}));
    game.pass(300);
}

} // namespace

TEST(Forms, AGuestRegistersLogsInAndOutAndInAgain) {
    for (bool isPhone : {false, true}) {
        Member game(isPhone);
        const Text guest = Global::currentUserID;
        // The password is set directly here and typed key by key at the login, so both ways must
        // treat all 200 characters alike.
        const std::string password(200, 'p');
        game.tapButton(TextIDs::NewUser);
        game.picture("register");
        game.tapButton(TextIDs::Accept);
        EXPECT_EQ(game.takeMessage(), game.message(TextIDs::RegisterFailed, TextIDs::PleaseFillOutAllFields));
        game.input(TextIDs::Username)->setText("Anna");
        game.input(TextIDs::Email)->setText("anna@example");
        game.input(TextIDs::Password)->setText(password);
        game.tapButton(TextIDs::Accept);
        // The checks come in a fixed order: empty fields, then the terms, then the address. The
        // address is already invalid here, but the terms are reported first.
        EXPECT_EQ(game.takeMessage(), game.message(TextIDs::RegisterFailed, TextIDs::PleaseReadAndAcceptTOS));
        game.tap("terms");
        game.picture("terms");
        EXPECT_NE(game.takeMessage(), "");
        game.tap("agree");
        game.tapButton(TextIDs::Accept);
        EXPECT_EQ(game.takeMessage(), game.message(TextIDs::RegisterFailed, TextIDs::EmailIsInvalid));
        EXPECT_TRUE(game.server.requests("checkRegister").empty());
        // A domain with an umlaut, a capital letter and a space at the end must all be accepted.
        game.input(TextIDs::Email)->setText("Anna@Müller.de ");
        game.tapButton(TextIDs::Accept);
        game.picture("registered");
        EXPECT_EQ(game.takeMessage(), game.message(TextIDs::ValidationEmailSent, TextIDs::UserCreated));
        EXPECT_TRUE(game.find("store"));
        // Registration alone leaves the player a guest; the account's session begins with the
        // login.
        EXPECT_TRUE(LocalStorage::getIsTemp());

        // The second round starts from the new guest that the logout made, and must still reach
        // the account with the first guest's id. The name is typed in small letters, though it was
        // registered as Anna.
        for (int round = 0; round < 2; ++round) {
            game.tap(MainInterface::FRIENDS);
            game.picture("login");
            fillLogin(game, "anna", password.c_str());
            game.press(Key::ENTER);
            game.pass(300);
            EXPECT_TRUE(game.find("store"));
            game.start(isPhone);
            EXPECT_EQ(Global::currentUserID, guest) << "the account takes over what the guest had";
            EXPECT_EQ(Global::currentUser->Username, "Anna");
            game.tapButton(TextIDs::Logout);
            EXPECT_NE(Global::currentUserID, guest);
        }
    }
}

TEST(Forms, EnterSubmitsTheFormAndClosesMessageBoxes) {
    Member game;
    game.tap("login");
    // No field is clicked first, so the form must put the focus on the user name when it opens.
    game.type("typed at once");
    EXPECT_EQ(game.input(TextIDs::Username)->text(), "typed at once");
    game.press(Key::ENTER);
    ASSERT_TRUE(game.find("opacity"));
    // Redraw the hub together with its login form. The message box must stay above the new form.
    Global::marketPlaceDynamic->resize(1200, 800);
    EXPECT_NE(game.takeMessage(), "");
    // The first Enter only closed the box. This one must reach the new form, which brings a second
    // message.
    game.press(Key::ENTER);
    EXPECT_NE(game.takeMessage(), "");

    game.tap("X");
    game.press(Key::ENTER);
    EXPECT_EQ(game.takeMessage(), "") << "Enter does nothing after the form was closed";
}

TEST(Forms, AFailedLoginKeepsTheGuestsSession) {
    Member game;
    const Text token = Global::currentAccessToken;
    const Text wrong = "Login failed: Wrong user name or password. Please try again!";
    game.tap("login");
    EXPECT_FALSE(game.find(game.words(TextIDs::FacebookLogin)))
        << "without an id at the network, this login would always fail";
    game.tap("X");
    // Changes the settings while the form is closed; the form opened next has the Facebook button
    // that is used at the end.
    const KnownAtSocialNetwork known;
    game.tap("login");
    fillLogin(game, "nobody", " ");
    pressLogin(game);
    EXPECT_EQ(game.takeMessage(), wrong);
    EXPECT_EQ(game.input(TextIDs::Username)->text(), "nobody");
    EXPECT_EQ(game.input(TextIDs::Password)->text(), "")
        << "the wrong password must be removed, or the next one would be typed behind it";
    // The attempt with the blank password was the first request. So there are 2 after the first
    // pass and 3 after the second; a repeated Enter that submitted again would raise the count.
    for (size_t times = 2; times < 4; ++times) {
        fillLogin(game, "nobody", "wrong");
        game.press(Key::ENTER);
        game.press(Key::ENTER); // a second Enter must not log in again
        game.pass(300);
        EXPECT_EQ(game.takeMessage(), wrong);
        EXPECT_EQ(game.server.requests("checkLogin").size(), times);
    }
    // An empty answer stands for a failed call. The server may have done the login nevertheless,
    // which the longer message says.
    const std::pair<FormVariables, Text> cases[] = {
        {{{"result", "1"}}, wrong},
        {{{"result", "-3"}}, game.message(TextIDs::LoginFailed, TextIDs::Usernameisnotvalid)},
        {{}, game.noAnswer(true)},
    };
    for (const auto& [answer, message] : cases) {
        game.server.release("checkLogin");
        answer.empty() ? game.server.fail("checkLogin") : game.server.answerWith("checkLogin", answer);
        fillLogin(game, "nobody", "wrong");
        pressLogin(game);
        EXPECT_EQ(game.takeMessage(), message);
    }
    game.tapButton(TextIDs::FacebookLogin);
    EXPECT_EQ(wordsOn(game.find(FacebookWrapper::NAME)),
              game.words(TextIDs::FacebookLogin) + "|X|" + game.words(TextIDs::UnableconnectFacebook));
    EXPECT_EQ(LocalStorage::getAccessToken(), token);
    EXPECT_TRUE(LocalStorage::getIsTemp());
}

TEST(Forms, ALogoutOnAFullDiskFailsWithAMessage) {
    for (bool isPhone : {false, true}) {
        Member game(isPhone);
        game.signUp("anna");
        {
            // The disk is full only within this block. tapButton waits 300 milliseconds, so the
            // logout is tried before the space returns.
            const FullDisk full;
            game.tapButton(TextIDs::Logout);
        }
        game.picture("logout-full-disk");
        EXPECT_EQ(game.takeMessage(), game.message(TextIDs::RegisterFailed, TextIDs::StillLoggedIn));
        // Save something, now that the disk has room again. If the failed logout had left changes in memory,
        // they would be saved too, and the next start would create a new guest.
        LocalStorage::setLanguageID(Global::currentLanguageID);
        game.start(isPhone);
        EXPECT_FALSE(LocalStorage::getIsTemp());

        // The first click of the pair removes the window, so the second falls on the logout link
        // beneath it.
        const auto window = make<Display>();
        window->drawRect({0, 0, game.stage->stageWidth, 100}, {.fill = 0});
        window->on("click", {window, &Display::removeFromParent});
        game.stage->addChild(window);
        game.doubleClick(game.words(TextIDs::Logout));
        EXPECT_FALSE(window->stage || LocalStorage::getIsTemp())
            << "a double click closes the window over the link, but must not log out";
        game.tapButton(TextIDs::Logout);
        EXPECT_TRUE(LocalStorage::getIsTemp());
    }
}

TEST(Forms, AFailedCallAfterALoginOpensTheFatalErrorWindow) {
    Member game;
    runCall(game, make<SvrNewUserAccount>("1", "anna", "anna@example.com", "anna"));
    game.tap("login");
    fillLogin(game, "anna", "anna");
    // The login itself succeeds, and the call for the user's data after it fails. The error is
    // raised within pressLogin, so it must be announced before.
    game.server.fail("userDataGrab");
    game.expectError("not connected");
    pressLogin(game);
    EXPECT_FALSE(game.find("mainInterface"));
    EXPECT_TRUE(game.find("FatalError"));
}

TEST(Forms, AnAnswerDuringARestartOpensNoMessageBox) {
    Member game;
    game.tap("login");
    game.tap("forgot");
    game.input(TextIDs::Enteryouremail)->setText("anna@example.com");
    game.press(Key::ENTER);
    // Remove the theme until the answer has arrived, as if the game were starting again after another login.
    // It can't draw a message box then.
    const auto theme = std::exchange(Global::UIController, {});
    // Delivers the answer while there is no theme. The theme must be back before anything is drawn
    // again.
    game.pass(0);
    Global::UIController = theme;
    // Proves that the call was made; without it the missing message box would show nothing.
    EXPECT_EQ(game.server.requests("checkForgotPassword").size(), 1u);
    EXPECT_TRUE(all<MessageBox>(game.stage).empty());
}

TEST(Forms, TheForgottenPasswordFormShowsAMessageForEachAnswer) {
    for (bool isPhone : {false, true}) {
        Member game(isPhone);
        game.tap("login");
        game.tap("forgot");
        game.picture("forgot");
        game.press(Key::ENTER);
        EXPECT_EQ(game.takeMessage(), game.message(TextIDs::RegisterFailed, TextIDs::Enteryouremail));
        game.input(TextIDs::Enteryouremail)->setText("anna@example.com");
        // nullptr means no answer at all. The form stays open with its input after each failure
        // and closes after 1, so 1 must be the last case.
        const std::pair<const char*, Text> cases[] = {
            {nullptr, game.noAnswer(true)},
            {"-1", game.message(TextIDs::RegisterFailed, TextIDs::Pleasetryagain)},
            {"-2", game.message(TextIDs::RegisterFailed, TextIDs::EmailIsInvalid)},
            {"1", game.message(TextIDs::ValidationEmailSent, TextIDs::PasswordResent)},
        };
        for (const auto& [result, message] : cases) {
            ASSERT_TRUE(game.find("forgotPassword"));
            game.server.release("checkForgotPassword");
            result ? game.server.answerWith("checkForgotPassword", {{"result", result}})
                   : game.server.fail("checkForgotPassword");
            game.tapButton(TextIDs::OK);
            if (!result) game.picture("no-answer");
            EXPECT_EQ(game.takeMessage(), message);
        }
        EXPECT_FALSE(game.find("forgotPassword"));
    }
}

TEST(Forms, APlayerWhoHasForgottenThePasswordChoosesANewOne) {
    for (bool isPhone : {false, true}) {
        Member game(isPhone);
        game.signUp("anna");
        const Text anna = Global::currentUserID;
        game.tapButton(TextIDs::Logout);
        game.tap("login");
        game.tap("forgot");
        game.input(TextIDs::Enteryouremail)->setText("anna@example.com");
        game.tapButton(TextIDs::OK);
        // In the first pair the two passwords differ, which leaves the form open for another try.
        // The second pair saves the password, and its message names the player.
        const std::pair<const char*, Text> repeated[] = {
            {"", game.words(TextIDs::PasswordsAreNotEqual)},
            {"new", TextIDs::filled(TextIDs::NewPasswordSaved, {{"name", "anna"}})}};
        for (const auto& [password, message] : repeated) {
            game.input(TextIDs::NewPassword)->setText("new");
            game.input(TextIDs::ReNewPassword)->setText(password);
            game.picture("new-password");
            game.tapButton(TextIDs::OK);
            game.picture("new-password-saved");
            EXPECT_NE(game.takeMessage().str().find(message.str()), std::string::npos);
        }
        fillLogin(game, "anna", "new");
        pressLogin(game);
        EXPECT_EQ(Global::currentUserID, anna);
    }
}

TEST(Forms, ARefusedRegistrationShowsTheReasonAndKeepsTheInput) {
    Member game;
    game.tapButton(TextIDs::NewUser);
    // One text serves all three fields, so it must have the form of an email address.
    for (const TextID& field : {TextIDs::Username, TextIDs::Email, TextIDs::Password})
        game.fill(field, "a@b.cd");
    game.tap("agree");
    for (auto [result, text] : {std::pair{"-5", TextIDs::UsernameAlreadyTaken},
                                {"-6", TextIDs::Emailalreadyinuse},
                                {"0", TextIDs::Pleasetryagain}}) {
        // The form keeps its fields and the agreement after each refusal, so Accept alone repeats
        // the registration with the next scripted answer.
        game.server.answerWith("checkRegister", {{"result", result}});
        game.tapButton(TextIDs::Accept);
        EXPECT_EQ(game.takeMessage(), game.message(TextIDs::RegisterFailed, text));
        EXPECT_EQ(game.input(TextIDs::Email)->text(), "a@b.cd");
    }
}

TEST(Forms, ARepeatedRegistrationWithTheSamePasswordLogsIn) {
    Member game;
    // The account belongs to this guest's id. The first attempt below has another password and is
    // refused; the second has the right one and logs in instead of creating another account.
    runCall(game, make<SvrNewUserAccount>(Global::currentUserID, "anna", "anna@example.com", "secret"));
    game.tapButton(TextIDs::NewUser);
    game.fill(TextIDs::Username, "anna");
    game.fill(TextIDs::Email, "anna@example.com");
    game.fill(TextIDs::Password, "another");
    game.tap("agree");
    game.tapButton(TextIDs::Accept);
    EXPECT_EQ(game.takeMessage(), game.message(TextIDs::RegisterFailed, TextIDs::UsernameAlreadyTaken));
    game.fill(TextIDs::Password, "secret");
    game.tapButton(TextIDs::Accept);
    game.waitUntil([&] { return bool(game.find("mainInterface")); });
    EXPECT_FALSE(LocalStorage::getIsTemp());
    EXPECT_EQ(Global::currentUser->Username, "anna");
}

TEST(LanguagePicker, RestartsTheGameOnlyForAnotherLanguage) {
    for (bool isPhone : {false, true}) {
        Member game(isPhone);
        game.tap("languages");
        game.tapButton(TextIDs::OK);
        EXPECT_FALSE(game.find("languageScreen"));
        EXPECT_EQ(game.server.requests("checkLanguage").size(), 1u);

        game.tap("languages");
        game.click(all<ComboBox>(game.stage).at(0)->toStage({10, 10}));
        game.picture("languages");
        // The phone starts in German and changes to English, the desktop the other way round, so
        // both directions are tested.
        game.tap(LanguageTranslatedText::getTextByID(isPhone ? "700001" : "700002"));
        // Uses click instead of tap, because tap would let 300 milliseconds pass and the game
        // could be back before the next check.
        game.click(game.words(TextIDs::OK));
        EXPECT_FALSE(game.find("mainInterface"));
        game.waitUntil([&] { return bool(game.find("mainInterface")); });
        EXPECT_EQ(game.words(TextIDs::Close), isPhone ? "Close" : "Schließen");
    }
}
