#include "account/account_calls.h"

#include "tests/support/client_call.h"
#include "tests/support/game.h"

TEST(AccountCalls, AGuestRegisters) {
    Game game;
    expectExchange("SvrNewUserAccount",
                   make<SvrNewUserAccount>("1", "anna@example.com", "anna@example.com", "k3mQ", "1"));
}
