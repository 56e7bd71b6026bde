/*
 * Checks the account calls against example exchanges, and checks when `takeSession` accepts an
 * answer as a login. The second test gives it answers that each fail one condition, then a
 * complete one, and compares the result, the temporary flag and the stored session.
 */
#include "account/account_calls.h"

#include "core/global.h"
#include "core/local_storage.h"
#include "tests/support/client_call.h"
#include "tests/support/game.h"

TEST(AccountCalls, MatchTheirExampleExchanges) {
    Game game;
    expectExchange("SvrNewUserAccount",
                   make<SvrNewUserAccount>("1", "anna@example.com", "anna@example.com", "k3mQ", "1"));
    expectExchange("SvrMainLogin", make<SvrMainLogin>("anna@example.com", "k3mQ"));
    expectExchange("SvrFacebookLogin",
                   make<SvrFacebookLogin>("77", "EAAB", "anna@example.com", "Anna", "Berg"));
    expectExchange("SvrForgotPassword", make<SvrForgotPassword>("anna@example.com"));
    expectExchange("SvrUserFacebookConnect", make<SvrUserFacebookConnect>("77", "EAAB"));
    expectExchange("SvrUserFacebookDisconnect", make<SvrUserFacebookDisconnect>());
}

TEST(AccountCalls, TakeSessionNeedsAPositiveResultAUserAndAToken) {
    Game game;
    LocalStorage::setIsTemp(true);
    const struct {
        const char *result, *userID, *token;
        bool isTaken;
    } cases[] = {{"0", "7", "t", false}, {"-3", "7", "t", false}, {"-9", "7", "t", false},
                 {"x", "7", "t", false}, {"1", "", "t", false},   {"1", "7", "", false},
                 {"2", "7", "t", true}};
    // The accepted answer must stay last. The session is kept from one round to the next, so a
    // refused answer after it would find the user "7" instead of "0".
    for (const auto& each : cases) {
        Answer answer;
        answer.variables = {{"result", each.result},
                            {"userID", each.userID},
                            {"accessToken", each.token},
                            {"username", "anna"}};
        EXPECT_EQ(takeSession(answer), each.isTaken);
        EXPECT_EQ(LocalStorage::getIsTemp(), !each.isTaken);
        // `listed` puts a space after each value, so a refused answer gives "0", four empty texts
        // and five spaces in all.
        EXPECT_EQ(listed({Global::currentUserID, Global::currentAccessToken, LocalStorage::getTempID(),
                          LocalStorage::getAccessToken(), LocalStorage::getUsername()}),
                  each.isTaken ? "7 t 7 t anna " : "0     ");
    }
}
