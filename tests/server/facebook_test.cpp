#include "server/calls/reasons.h"
#include "tests/platform/folder.h"
#include "tests/support/caller.h"
#include "tests/support/facebook.h"

#include <future>

using namespace server;

namespace {

// A story server that knows the game's application "7" at the stand-in for Facebook. There, each token is
// written as "application-person".
struct AtFacebook : testing::Test {
    // The token is what follows the last "=" in the request. For "7-100", a request that starts
    // with "app?" gets the ID 7, and any other request gets the ID 100. A token without a dash
    // gets an error.
    std::string answer(const std::string& request) const {
        beforeAnswer();
        const std::string token = request.substr(request.rfind('=') + 1);
        const size_t dash = token.find('-');
        if (dash == token.npos) return R"({"error":{"message":"Invalid token","code":190}})";
        const std::string id = request.starts_with("app?") ? token.substr(0, dash) : token.substr(dash + 1);
        return R"({"id":")" + id + R"("})";
    }

    // Returns the answer's variables to a new guest, or to a user who has logged in.
    std::map<std::string, std::string> ask(const std::string& script, FormVariables variables) {
        const FormVariables answer = caller.ask(script, std::move(variables));
        return {answer.begin(), answer.end()};
    }
    void becomeGuest() {
        auto guest = ask("init/createTempUser.php", {{"systemCall", "createNewTempUser"}});
        caller.userID = guest["userTempID"];
        caller.accessToken = guest["accessToken"];
    }
    std::map<std::string, std::string> logIn(const std::string& id, const std::string& token,
                                             const std::string& firstName = "Anna") {
        auto answer = ask("login/facebookLogin.php", {{"systemCall", "facebookLogin"},
                                                      {"facebookID", id},
                                                      {"facebookToken", token},
                                                      {"email", id + "@example.com"},
                                                      {"firstName", firstName}});
        // A refused login leaves the session as it was, so the caller is still the guest or user
        // from before.
        if (answer["result"] == "1") {
            caller.userID = answer["userID"];
            caller.accessToken = answer["accessToken"];
        }
        return answer;
    }
    std::string messageTo(const std::string& script, FormVariables variables) {
        auto answer = ask(script, std::move(variables));
        // Gives one text for both outcomes, so that a test can compare it with "done" or with the
        // expected reason.
        return answer["result"] == "1" ? "done" : answer["message"];
    }
    std::string connect(const std::string& id) {
        return messageTo("user/facebookAccountConnect.php",
                         {{"systemCall", "ADDingFB"}, {"facebookID", id}, {"facebookToken", "7-" + id}});
    }
    std::string disconnect() {
        return messageTo("user/facebookAccountDisconnect.php", {{"systemCall", "removeFB"}});
    }

    Folder folder, noStories;
    // This stands before `facebook`, whose handler calls it, and `facebook` stands before
    // `server`, which needs its address. Members are destroyed in reverse order, so the server
    // ends before the things that it uses.
    std::function<void()> beforeAnswer = [] {};
    Facebook facebook{[this](const std::string& request) { return answer(request); }};
    StoryServer server{{.dataFolder = folder.path,
                        .storiesFolder = noStories.path,
                        .facebookAppID = "7",
                        .facebookGraph = facebook.address}};
    Caller caller{server};
};

} // namespace

TEST_F(AtFacebook, OnlyTheOwnerOfAFacebookAccountCanLogInWithIt) {
    becomeGuest();
    const std::string guest = caller.userID;
    for (const auto& [id, token] : {std::pair("100", "7-200"),
                                    {"100", "8-100"},
                                    {"100", "wrong"},
                                    {"", "7-"},
                                    {"100", "7-100&x=7-100"}})
        EXPECT_EQ(logIn(id, token)["message"], reason::NOT_CONFIRMED) << token;

    EXPECT_EQ(logIn("100", "7-100")["userID"], guest) << "the guest becomes an account, and keeps everything";
    becomeGuest();
    // A new guest logs in with the same Facebook account and must get the first user's ID, not an
    // account of its own.
    auto again = logIn("100", "7-100");
    EXPECT_EQ(again["userID"] + " " + again["username"], guest + " Anna");
    becomeGuest();
    EXPECT_EQ(logIn("200", "7-200")["username"], "Anna 2");
}

TEST_F(AtFacebook, AnAccountWithoutAPasswordCanGetOneAndOnlyThenLeaveFacebook) {
    becomeGuest();
    EXPECT_EQ(connect("100"), "A guest has no account.");
    logIn("100", "7-100");
    EXPECT_EQ(disconnect(), reason::NEEDS_PASSWORD);
    const FormVariables login = {{"systemCall", "checkLogin"}, {"username", "Anna"}, {"password", ""}};
    EXPECT_NE(messageTo("login/loginClicked.php", login), "done") << "no password isn't an empty password";
    // The first round gives the account the password "secret", with an empty text as the current
    // one. So in the second round a current password is needed, and "wrong" must fail.
    for (const auto& [current, message] : {std::pair("", "done"), {"wrong", "PasswordFail: 700104"}})
        EXPECT_EQ(
            messageTo("user/userAccountUpdate.php", {{"systemCall", "accountUpdate"},
                                                     {"passwordCurrent", current},
                                                     {"passwordNew", current + std::string("secret")},
                                                     {"passwordNewVerify", current + std::string("secret")}}),
            message);
    EXPECT_EQ(disconnect(), "done");

    EXPECT_EQ(connect("100"), "done");
    // From here on, the session belongs to a second account, which was made with Facebook account
    // 200. Account 100 is still connected to the first user.
    becomeGuest();
    logIn("200", "7-200");
    EXPECT_EQ(connect("100"), reason::FACEBOOK_TAKEN);
    EXPECT_EQ(connect("300"), "done") << "another Facebook account replaces the first one";
    becomeGuest();
    EXPECT_EQ(logIn("200", "7-200")["message"], reason::HAS_ACCOUNT) << "the address is still known";
}

TEST_F(AtFacebook, ALoginNeverHidesAnAccount) {
    becomeGuest();
    // This account has the address that `logIn` sends for person 100, but it isn't connected to
    // Facebook. The login must be refused instead of taking it over or making a second account.
    messageTo("login/registerClicked.php", {{"systemCall", "checkRegister"},
                                            {"username", "anna"},
                                            {"email", "100@example.com"},
                                            {"password", "secret"}});
    becomeGuest();
    EXPECT_EQ(logIn("100", "7-100")["message"], reason::HAS_ACCOUNT);
    EXPECT_EQ(logIn("200", "7-200", "王小明")["username"], "Facebook") << "nobody could type the name";
}

TEST_F(AtFacebook, OtherCallsDontWaitForFacebook) {
    becomeGuest();
    std::promise<void> asked, mayAnswer;
    // Only the first request is held back. A promise can be set only once, so a second request
    // that got past this check would throw. The lambda is mutable because `isFirst` changes.
    beforeAnswer = [&, isFirst = true]() mutable {
        if (!std::exchange(isFirst, false)) return;
        asked.set_value();
        mayAnswer.get_future().wait();
    };
    auto login = std::async([&] { return logIn("100", "7-100"); });
    // From here on, it's certain that the login is waiting for Facebook.
    asked.get_future().wait();
    // This needs a caller of its own, because the other thread is using `caller` for the login.
    EXPECT_FALSE(
        Caller(server).ask("init/createTempUser.php", {{"systemCall", "createNewTempUser"}}).empty());
    // This must come before `login.get()`, which would otherwise wait forever.
    mayAnswer.set_value();
    EXPECT_EQ(login.get()["result"], "1");
}
