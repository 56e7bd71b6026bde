// Runs the tests: all, those that --gtest_filter chooses, or those of a file, as ctest asks for them:
// `dellbrine-tests platform/display`. A file's tests share a process, since starting the program takes longer
// than most of them do.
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

} // namespace

int main(int argumentCount, char** arguments) {
    std::string file;
    if (argumentCount > 1 && arguments[1][0] != '-') {
        file = arguments[1];
        argumentCount = 1; // a test that starts this program once more does not name a file
    }
    testing::InitGoogleTest(&argumentCount, arguments);
    if (file.empty()) return RUN_ALL_TESTS();
    GTEST_FLAG_SET(filter, testsOf(file));
    return RUN_ALL_TESTS() || testing::UnitTest::GetInstance()->test_to_run_count() == 0;
}
