/*
 * Runs Facebook's device login in a started game against a scripted network. The game requests a
 * code, opens the page for the player, and then asks at intervals whether the player has agreed.
 * AtFacebook::answer replies to each request and takes these decisions from statuses, front first,
 * so a test fills statuses before it starts a login and then moves the clock with pass. The end
 * shows in Caller, or in the account's screen when a button started the login.
 */
#include "account/facebook_user.h"

#include "account/facebook_wrapper.h"
#include "account/texts.h"
#include "account/user_account.h"
#include "core/local_storage.h"
#include "core/user.h"
#include "platform/system.h"
#include "social/texts.h"
#include "tests/account/member.h"
#include "tests/support/facebook.h"
#include "tests/support/words_on.h"
#include "text/language_translated_text.h"

namespace {

const std::string NOT_YET = R"({"error":{"code":31,"error_subcode":1349174}})",
                  TOO_OFTEN = R"({"error":{"code":17,"error_subcode":1349172}})",
                  DECLINED = R"({"error":{"code":31,"error_subcode":1349173}})",
                  EXPIRED = R"({"error":{"code":463,"error_subcode":1349152}})",
                  AGREED = R"({"access_token":"EAAB-secret"})", BROKEN = "";

// A game in which the player can log in to the stand-in for Facebook.
struct AtFacebook : Member {
    // Member's constructor has already started the game, so the server must start again to get
    // these options.
    explicit AtFacebook(bool isPhone = false) : Member(isPhone) {
        System::addressListener = [this](const std::string& address) { opened += address + " "; };
        serverOptions.facebookAppID = "7";
        serverOptions.facebookGraph = facebook.address;
        restartServer();
    }
    // The listener is global and holds this object's address, so it must not outlive the object.
    ~AtFacebook() { System::addressListener = nullptr; }
    // Compares whole requests, so another order of parameters or another scope ends in the last,
    // unexpected answer. 7%7Cclient is the encoded form of 7|client, the app's id and the client
    // token from KnownAtSocialNetwork.
    std::string answer(const std::string& request) {
        if (request == "device/login access_token=7%7Cclient&scope=email%2Cpublic_profile%2Cuser_friends")
            return R"({"code":"abc","user_code":"A1NWZ9","verification_uri":"https://www.facebook.com/device",
                       "expires_in":420,"interval":5})";
        if (request == "device/login_status access_token=7%7Cclient&code=abc") {
            // at throws if the game asks more often than the test has planned, where front would
            // be undefined.
            const std::string status = statuses.at(0);
            statuses.erase(statuses.begin());
            return status;
        }
        if (request == "me?fields=id%2Cemail%2Cfirst_name%2Clast_name&access_token=EAAB-secret")
            return R"({"id":"100","first_name":"Anna","last_name":"Berg"})";
        if (request == "app?fields=id&access_token=EAAB-secret") return R"({"id":"7"})";
        if (request == "me?fields=id&access_token=EAAB-secret") return R"({"id":"100"})";
        return R"({"error":{"message":"unexpected"}})";
    }
    bool isStored(const std::string& text) const {
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder.path))
            if (file.is_regular_file() && Files::read(file.path().string()).find(text) != text.npos)
                return true;
        return false;
    }

    std::string opened;
    std::vector<std::string> statuses; // the next answers to the question whether the player has agreed
    // The callback reads statuses, which is declared earlier and so is destroyed later. known
    // comes after facebook because it needs the address.
    Facebook facebook{[this](const std::string& request) { return answer(request); }};
    const KnownAtSocialNetwork known{facebook.address};
};

struct Caller : Object {
    void loginEnded() { ends += FacebookUser::connectionStatus.str() + " "; }
    std::string ends;
};

} // namespace

TEST(FacebookLogin, EndsAsThePlayerDecides) {
    AtFacebook game;
    const Text unable = game.words(TextIDs::UnableconnectFacebook);
    // The game asks every 5 seconds, as the interval in answer says. After NOT_YET the second
    // question comes at 5 + 5 = 10 seconds. TOO_OFTEN adds 5 seconds to the pause, so it comes at
    // 5 + 10 = 15.
    const struct {
        std::vector<std::string> statuses;
        int seconds; // until the login ends
        std::string status;
        Text complaint;
    } cases[] = {
        {{NOT_YET, AGREED}, 10, "connected "},      {{BROKEN, AGREED}, 10, "connected "},
        {{TOO_OFTEN, AGREED}, 15, "connected "},    {{DECLINED}, 5, "error "},
        {{NOT_YET, EXPIRED}, 10, "error ", unable},
    };
    for (const auto& each : cases) {
        game.opened = "";
        game.statuses = each.statuses;
        const auto caller = make<Caller>();
        FacebookUser::requestLogin({caller, &Caller::loginEnded});
        game.pass(1000 * each.seconds - 1);
        EXPECT_EQ(game.opened, "https://www.facebook.com/device?user_code=A1NWZ9 ");
        EXPECT_EQ(caller->ends, "");
        game.pass(1);
        if (each.complaint.isSet()) {
            EXPECT_NE(wordsOn(game.find(FacebookWrapper::NAME)).find(each.complaint.str()),
                      std::string::npos);
            game.tap("X");
        }
        EXPECT_EQ(caller->ends, each.status);
        EXPECT_FALSE(game.find(FacebookWrapper::NAME));
        // The network sent no email, so only two parts remain. The failed logins leave the values
        // of the earlier ones, so the connected cases must come first.
        EXPECT_EQ(FacebookUser::ID + FacebookUser::firstName + FacebookUser::email, "100Anna");
    }
}

TEST(FacebookLogin, EndsWithItsWindow) {
    AtFacebook game;
    const auto first = make<Caller>(), second = make<Caller>();
    FacebookUser::requestLogin({first, &Caller::loginEnded});
    game.pass(4000);
    // The first login would ask at 5 seconds and the second at 9. X comes at 8, so neither may
    // ask; statuses is empty, and a question would make at throw.
    FacebookUser::requestLogin({second, &Caller::loginEnded});
    game.pass(4000);
    game.tap("X");
    EXPECT_EQ(first->ends + second->ends, "error ") << "the second login replaces the first one";
    game.pass(60'000);
    EXPECT_TRUE(FacebookUser::ID.empty());
}

TEST(FacebookLogin, LinksAnAccountEvenIfTheWindowIsResized) {
    AtFacebook game;
    game.signUp("anna");
    game.tap(MainInterface::PROFILE);
    game.tapButton(TextIDs::AccountSettings);
    game.wheel(-100);
    game.statuses = {AGREED};
    game.tap("link");
    game.resize(1000, 700);
    game.pass(5000);
    EXPECT_TRUE(game.find("unlink"));
    // Click again before the server has answered. That is possible when the screen was redrawn meanwhile.
    game.server.hold("removeFB");
    game.click("unlink");
    as<UserAccount>(game.find("UserAccount"))->MarketPlaceModuleResize(1000, 600);
    game.click("unlink");
    game.server.release("removeFB");
    game.pass(300);
    EXPECT_TRUE(game.find("link"));
}

TEST(FacebookLogin, TurnsAGuestIntoAnAccountAndKeepsTheTokenSecret) {
    for (bool isPhone : {false, true}) {
        AtFacebook game(isPhone);
        const Text guest = Global::currentUserID;
        // The first login uses up two answers in 10 seconds, the second one in 5.
        game.statuses = {NOT_YET, AGREED, AGREED};
        testing::internal::CaptureStderr();
        game.tap("login");
        // The network agrees but the game's server refuses, and its message is the id of a
        // translated text. After release the real server answers.
        game.server.answerWith("facebookLogin", {{"result", "0"}, {"message", "700109"}});
        game.tapButton(TextIDs::FacebookLogin);
        game.picture("facebook-login");
        game.pass(10'000);
        EXPECT_EQ(game.takeMessage(),
                  game.words(TextIDs::LoginFailed) + ": " + LanguageTranslatedText::getTextByID("700109"));
        game.server.release("facebookLogin");
        game.tapButton(TextIDs::FacebookLogin);
        game.pass(5000);
        game.waitUntil([&] { return !LocalStorage::getIsTemp() && game.find("mainInterface"); });
        EXPECT_EQ(Global::currentUser->Username + Global::currentUserID, "Anna" + guest);
        EXPECT_EQ(testing::internal::GetCapturedStderr(), "") << "an error status is a usual answer here";
        EXPECT_FALSE(game.isStored("EAAB"));

        game.tap(MainInterface::PROFILE);
        game.tapButton(TextIDs::AccountSettings);
        const auto screen = as<UserAccount>(game.find("UserAccount"));
        EXPECT_FALSE(screen->rows[UserAccount::PASSWORD].input->stage) << "there is no password yet";
        for (auto field : {UserAccount::NEW_PASSWORD, UserAccount::PASSWORD_AGAIN})
            screen->rows[field].input->setText("secret");
        game.tap("save");
        // Saving has set a first password, so the field for the current one appears.
        EXPECT_TRUE(screen->rows[UserAccount::PASSWORD].input->stage);
    }
}
