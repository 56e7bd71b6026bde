#include "core/number_utility.h"

#include "tests/support/client_call.h"
#include "tests/support/game.h"

#include <set>

TEST(NumberUtility, DrawsANumberAtOnceAndAlsoAsksTheServer) {
    Game game;
    struct {
        int minimum, maximum;
        std::set<int> numbers;
    } cases[] = {{1, 6, {1, 2, 3, 4, 5, 6}}, {3, 3, {3}}, {-2, 0, {-2, -1, 0}}, {5, 1, {2, 3, 4}}};
    for (auto& c : cases) {
        std::set<int> drawn;
        for (int i = 0; i < 50; ++i)
            drawn.insert(make<NumberUtility>(c.minimum, c.maximum)->getRandomNumber());
        EXPECT_EQ(drawn, c.numbers) << c.minimum << " to " << c.maximum;
    }
    game.pass(10);
    EXPECT_EQ(game.server.received(), std::vector<std::string>(200, "generateRandomNumber"));
}

TEST(NumberUtility, TakesTheServersNumberUnlessItRefuses) {
    Game game;
    auto number = make<NumberUtility>(6, 1);
    game.pass(10); // a new NumberUtility asks the server at once; wait for that answer
    expectExchange("NumberUtility", number);
    EXPECT_EQ(number->getRandomNumber(), 4);

    game.server.answerWith("generateRandomNumber", {{"result", "0"}, {"number", "99"}});
    game.expectError("Number Utility was unable to get a number from the server");
    number->runServerCall();
    game.pass(10);
    EXPECT_EQ(number->getRandomNumber(), 4);
}
