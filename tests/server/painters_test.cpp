/*
 * Checks how SVG drawings become PNG files in separate painter processes, and that a drawing which
 * is bad, endless or hit by a crash doesn't harm the others. `draw` blocks until it has a picture
 * or throws the reason, so the tests call it from several threads. `answer` turns both outcomes
 * into a short text. Tests that depend on the time limit change `Painters::mostSeconds` before
 * they create the painters.
 */
#include "server/stories/painters.h"

#include "platform/picture_file.h"
#include "platform/process.h"
#include "platform/whole_file.h"
#include "tests/platform/folder.h"
#include "tests/server/endless_drawing.h"
#include "tests/support/temporary_value.h"

#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <future>
#include <gtest/gtest.h>
#include <iterator>
#include <sys/socket.h>
#include <sys/wait.h>
#include <thread>

using server::Painters;

namespace {

std::string svg(const std::string& attributes, const std::string& content = "") {
    return "<svg xmlns='http://www.w3.org/2000/svg' " + attributes + ">" + content + "</svg>";
}

std::string times(int count, std::string_view words) {
    std::string all;
    for (int i = 0; i < count; ++i) all += words;
    return all;
}

const std::string GOOD = svg("width='30' height='20'", "<circle r='9'/>"), ENDLESS = endlessDrawing(),
                  TOO_MUCH = "it takes too much memory (at most " +
                             std::to_string(Limits::DRAWING_MEGABYTES) + " MB), or can't be drawn at all";

std::string answer(Painters& painters, const std::string& drawing) try {
    // A PNG file starts with one byte that isn't text, followed by the letters "PNG".
    return painters.draw(drawing).substr(1, 3);
} catch (const std::runtime_error& mistake) {
    return mistake.what();
}

std::vector<pid_t> childrenOf(pid_t thread) {
    // Linux lists children by the thread that started them. So this needs the ID of the thread
    // that started the painters, and finds none for another thread.
    std::ifstream list("/proc/self/task/" + std::to_string(thread) + "/children");
    return {std::istream_iterator<pid_t>(list), {}};
}

// Kills a program and waits until it has ended. The code that has started it can still ask how it ended.
void endAtOnce(pid_t program) {
    kill(program, SIGKILL);
    siginfo_t end;
    waitid(P_PID, id_t(program), &end, WEXITED | WNOWAIT);
}

} // namespace

TEST(Painters, ABadDrawingIsRefusedWithAReasonAndDisturbsNoOther) {
    const std::string tooSlow = "it takes too much time (at most 3 seconds): save it as a PNG";
    // 30000 by 20000 are 600 million pixels. Both sides shrink by the root of 16/600, about
    // 0.1633, and are rounded down to 4898 and 3265. The drawing of 1 by 40000 has few pixels, but
    // a side longer than 32767. The one of 4000 by 4000 has just the allowed 16 million, but its
    // 40 nested transparent groups each need a layer of their own.
    const struct {
        std::string drawing, answer;
    } cases[] = {
        {"", "the file is empty"},
        {"<svg width='9' height='9'>\n<g id='A & B'/></svg>", "line 2: write & as &amp; in a drawing"},
        {svg("width='30000' height='20000'"),
         "a drawing of 30000 by 20000 pixels is too large: at most 16 million, such as 4898 by 3265"},
        {svg("width='1' height='40000'"),
         "a drawing of 1 by 40000 pixels is too large: at most 16 million, such as 1 by 32767"},
        {svg("viewBox='0 0 9 9'"), "a drawing needs a size in pixels: <svg width=\"800\" height=\"600\" ..."},
        {svg("width='4000' height='4000'",
             times(40, "<g opacity='0.9'>") + "<rect width='4000' height='4000'/>" + times(40, "</g>")),
         TOO_MUCH},
        {ENDLESS, tooSlow},
    };
    const TemporaryValue time(Painters::mostSeconds, 3);
    Painters painters;
    std::vector<std::future<std::string>> answers;
    for (const auto& row : cases)
        answers.push_back(std::async(std::launch::async, [&] { return answer(painters, row.drawing); }));
    // These run while the bad drawings are still waiting or being drawn, and each must succeed.
    for (int i = 0; i < 20; ++i) EXPECT_EQ(answer(painters, GOOD), "PNG");
    for (size_t i = 0; i < answers.size(); ++i)
        EXPECT_EQ(answers[i].get(), cases[i].answer) << cases[i].drawing.substr(0, 200);
    EXPECT_EQ(answer(painters, ENDLESS), tooSlow) << "a drawing that was too slow isn't tried again";
}

TEST(Painters, ADrawingWithALargePhotoHasTheSizeFromItsFirstTag) {
    // The letters aren't a real photo, only a very long text within the drawing.
    const std::string photo = "<image href='data:image/jpeg;base64," + std::string(11'000'000, 'A') + "'/>";
    const std::string png =
        Painters().draw(svg("width='30' height='20' style='width:4000px;height:100%'", photo));
    const PictureFile drawn(png);
    EXPECT_EQ(std::pair(drawn.width, drawn.height), std::pair(30, 20));
}

TEST(Painters, EndlessDrawingsDoNotDelayOthers) {
    const TemporaryValue time(Painters::mostSeconds, 10);
    Painters painters;
    std::vector<std::future<void>> endless;
    for (unsigned i = 0; i < std::thread::hardware_concurrency() + 4; ++i)
        endless.push_back(std::async(std::launch::async, [&, i] {
            // The number in the comment makes each drawing different, so that none is refused
            // because of what is known about another.
            EXPECT_THROW(painters.draw(ENDLESS + "<!--" + std::to_string(i) + "-->"), std::runtime_error);
        }));
    for (int i = 0; i < 20; ++i) EXPECT_EQ(answer(painters, GOOD), "PNG");
    // A timeout after no wait means that the drawing is still unfinished. So the good drawings
    // didn't have to wait for an endless one to be given up.
    for (const auto& one : endless)
        EXPECT_EQ(one.wait_for(std::chrono::seconds(0)), std::future_status::timeout);
    // A future from `std::async` waits for its thread when it is destroyed. Without this call, the
    // test would last until the time limit.
    painters.end();
}

TEST(Painters, ASlowDrawingThatIsGivenUpMakesRoomForTheNext) {
    const TemporaryValue time(Painters::mostSeconds, 1);
    Painters painters;
    std::vector<std::future<std::string>> slow;
    // This makes one drawing more than half the number of cores, for example 5 with 8 cores, and
    // at least 2.
    for (unsigned i = 0; i <= std::max(2u, std::thread::hardware_concurrency()) / 2; ++i)
        slow.push_back(std::async(std::launch::async, [&, i] {
            return answer(painters, ENDLESS + "<!--" + std::to_string(i) + "-->");
        }));
    for (const auto& one : slow) EXPECT_EQ(one.wait_for(std::chrono::minutes(1)), std::future_status::ready);
    painters.end();
}

// A painter is a process that draws pictures for the story server. When memory is short, the operating system
// may kill it although its drawing is harmless. So another painter must try the same drawing again.
TEST(Painters, AKilledPainterIsReplacedAndItsDrawingIsTriedAgain) {
    Painters painters;
    painters.getReady();
    // `getReady` was called in this thread, so the painters are its children.
    const std::vector<pid_t> all = childrenOf(gettid());
    ASSERT_EQ(all.size(), 3u);
    // A stopped painter still exists and can be given a drawing, but never finishes it. The
    // timeout below shows that the drawing has gone to this one.
    kill(all[0], SIGSTOP);
    auto drawing = std::async(std::launch::async, [&] { return answer(painters, GOOD); });
    EXPECT_EQ(drawing.wait_for(std::chrono::milliseconds(200)), std::future_status::timeout);
    // The two idle painters end first. When the one with the drawing ends too, none of the three
    // is left to take over, and a new painter has to start.
    for (const pid_t painter : {all[1], all[2], all[0]}) endAtOnce(painter);
    EXPECT_EQ(drawing.get(), "PNG");
}

TEST(Painters, ADrawingThatCrashesEachPainterIsRefused) {
    Painters painters;
    // The ID is taken here, in the thread of the test. Within the thread's own code, `gettid`
    // would return the killer's ID, which has no painters. The thread is declared after
    // `painters`, so it is stopped and joined before they are destroyed.
    const std::jthread crashes([drawing = gettid()](std::stop_token isOver) {
        while (!isOver.stop_requested()) {
            for (const pid_t painter : childrenOf(drawing)) kill(painter, SIGKILL);
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
    });
    // An endless drawing can't be finished between two kills. A killed painter gives the same
    // reason as one that ran out of memory.
    EXPECT_EQ(answer(painters, ENDLESS), TOO_MUCH);
}

TEST(Painters, CanBeEndedWhileTheyDraw) {
    Painters painters;
    auto endless = std::async(std::launch::async, [&] { return answer(painters, ENDLESS); });
    // This shows that the painters are at work before they are ended.
    EXPECT_EQ(answer(painters, GOOD), "PNG");
    painters.end();
    EXPECT_EQ(endless.get(), "nobody waits for it any more");
    EXPECT_EQ(answer(painters, GOOD), "nobody waits for it any more");
}

// A painter is a process that draws pictures for the story server. If the server is killed, it can't end its
// painters any more. But the system then closes the server's end of each painter's socket. A painter must
// notice this and exit, even while it draws.
TEST(Painters, APainterExitsWhenItsSocketIsClosedAndHasNoOtherFileOpen) {
    const Folder folder;
    // The file is opened without O_CLOEXEC, so a program started carelessly would inherit it.
    const Descriptor secret{open((folder.path + "secret").c_str(), O_CREAT | O_RDWR, 0600)};
    int ends[2];
    ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, ends), 0);
    // The painter is this same program, started again with another argument.
    const char* words[] = {"/proc/self/exe", "--paints", nullptr};
    const pid_t painter = startProgram(words, ends[1]);
    close(ends[1]);
    for (const auto& file : std::filesystem::directory_iterator("/proc/" + std::to_string(painter) + "/fd")) {
        // A file of the painter can be closed while the list is read. With the error code,
        // `read_symlink` then returns an empty path instead of throwing.
        std::error_code closed;
        EXPECT_NE(read_symlink(file, closed), folder.path + "secret");
    }
    // The painter expects the seconds, then the size, then the drawing itself. 100 seconds leave
    // enough time for it to notice the closed socket before the time limit.
    const int seconds = 100;
    const size_t size = ENDLESS.size();
    send(ends[0], &seconds, sizeof seconds, 0);
    send(ends[0], &size, sizeof size, 0);
    send(ends[0], ENDLESS.data(), size, 0);
    // The painter can notice this only if no other copy of this end is open, not even one that it
    // has inherited itself.
    close(ends[0]);
    int end = 0;
    ASSERT_EQ(waitpid(painter, &end, 0), painter);
    EXPECT_TRUE(WIFEXITED(end)) << "the painter must exit by itself, before a limit ends it";
}
