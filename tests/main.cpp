// Runs the tests: all of them, those that --gtest_filter chooses, or those of the files that are named. This
// is how ctest runs them: `dellbrine-tests platform/display`. The tests of a file share a process, because
// starting the program takes longer than many tests.
#include "core/lifetime.h"
#include "server/stories/painters.h"
#include "tests/platform/announcing_too_much.h"
#include "tests/support/left_behind.h"

#include <cstdlib>
#include <ctime>
#include <gtest/gtest.h>

namespace {

std::string testsOf(const std::string& file) {
    const std::string end = "tests/" + file + "_test.cpp";
    std::string names;
    const auto& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < all.total_test_suite_count(); ++i) {
        const auto& suite = *all.GetTestSuite(i);
        for (int j = 0; j < suite.total_test_count(); ++j)
            if (const auto& test = *suite.GetTestInfo(j); std::string_view(test.file()).ends_with(end))
                names += std::string(suite.name()) + "." + test.name() + ":";
    }
    return names;
}

// Ends the play and the session after each test, and checks that nothing of them is left for the next test.
class Endings : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { rememberSharedState(Life::session); }
    void OnTestEnd(const testing::TestInfo&) override {
        endLife(Life::play);
        endLife(Life::session);
        expectNothingLeftBehind(Life::session);
    }
};

} // namespace

int main(int argumentCount, char** arguments) {
    server::runIfHelper(argumentCount, arguments);
    runIfHelper(argumentCount, arguments, {ANNOUNCING_TOO_MUCH});
    // Run all tests in the time zone of Paris. Write out its rules, because some machines don't know time
    // zones by name.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", true);
    tzset();
    // The last arguments can be names of test files, such as platform/display. Then only the tests of these
    // files run.
    std::vector<std::string> files;
    while (argumentCount > 1 && arguments[argumentCount - 1][0] != '-')
        files.emplace_back(arguments[--argumentCount]);
    testing::InitGoogleTest(&argumentCount, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new Endings);
    if (files.empty()) return RUN_ALL_TESTS();
    std::string names;
    for (const std::string& file : files) names += testsOf(file);
    GTEST_FLAG_SET(filter, names);
    return RUN_ALL_TESTS() || testing::UnitTest::GetInstance()->test_to_run_count() == 0;
}
