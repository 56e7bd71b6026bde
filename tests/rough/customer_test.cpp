// Short runs by default. docs/testing.md says how to make them longer.
#include "platform/loop.h"
#include "tests/rough/customer.h"
#include "tests/support/project.h"

#include <exception>
#include <gtest/gtest.h>

TEST(Customer, FindsEverythingThatTheyTypedMadeAndOrdered) {
    // The seed alone chooses the setup, so a failing seed can be repeated. Twelve seeds in a row
    // cover every combination: seed 6, for example, passes 0 to `optionsFor`, sets the language to
    // "2" and loses calls, because 6 % 4 is 2.
    for (const unsigned seed : RandomPlayer::seeds()) {
        SCOPED_TRACE(RandomPlayer::announce(seed));
        PlayOptions options = Player::optionsFor("the-clockmakers-debt", seed % 2);
        if (seed % 3 == 0) options.languageID = "2";
        Customer customer(options, seed, seed % 4 > 1);
        try {
            customer.useTheHub(RandomPlayer::stepsWanted());
        } catch (const std::exception& error) {
            // As a report, the exception still gets its last steps and picture below.
            customer.reports.push_back(error.what());
        }
        logLine("  " + std::to_string(customer.comparisons) + " comparisons");
        if (customer.reports.empty()) continue;
        ADD_FAILURE() << testing::PrintToString(customer.reports)
                      << "\nThe last steps:" << customer.lastSteps();
        customer.savePicture("customer-" + std::to_string(seed));
    }
}
