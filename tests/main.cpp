// Runs the tests. By themselves, or chosen with --gtest_filter, they run one after the other in this process,
// which suits a debugger. ctest names a file instead: `dellbrine-tests platform/display` runs its tests each
// in a process of its own, so that none finds what another has left behind. These processes branch off from
// this one: starting the program anew for each would take longer than most tests do.
#include <csignal>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

namespace {

// A test that hangs ends here. Long enough for any machine, however busy.
constexpr unsigned MOST_SECONDS = 300;

std::vector<std::string> testsOf(const std::string& file) {
    const std::string end = "tests/" + file + "_test.cpp";
    std::vector<std::string> names;
    const auto& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < all.total_test_suite_count(); ++i) {
        const auto& suite = *all.GetTestSuite(i);
        for (int j = 0; j < suite.total_test_count(); ++j)
            if (const auto& test = *suite.GetTestInfo(j); std::string_view(test.file()).ends_with(end))
                names.push_back(std::string(suite.name()) + "." + test.name());
    }
    return names;
}

bool passesApart(const std::string& test) {
    pid_t process = fork();
    if (process == 0) {
        alarm(MOST_SECONDS);
        GTEST_FLAG_SET(filter, test);
        std::exit(RUN_ALL_TESTS());
    }
    int end = 0;
    waitpid(process, &end, 0);
    if (WIFSIGNALED(end)) std::cerr << test << " was ended: " << strsignal(WTERMSIG(end)) << std::endl;
    return end == 0;
}

} // namespace

int main(int argumentCount, char** arguments) {
    std::string file;
    if (argumentCount > 1 && arguments[1][0] != '-') {
        file = arguments[1];
        argumentCount = 1; // a test that starts this program once more does not name a file
        GTEST_FLAG_SET(brief, true);
    }
    testing::InitGoogleTest(&argumentCount, arguments);
    if (file.empty()) return RUN_ALL_TESTS();
    auto tests = testsOf(file);
    auto failed = std::count_if(tests.begin(), tests.end(), [](auto& test) { return !passesApart(test); });
    std::cout << tests.size() - size_t(failed) << " of " << tests.size() << " tests passed." << std::endl;
    return tests.empty() || failed;
}
