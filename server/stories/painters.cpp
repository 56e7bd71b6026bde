#include "server/stories/painters.h"

#include "platform/codecs.h"
#include "platform/process.h"
#include "platform/thread.h"
#include "platform/whole_file.h"
#include "server/stories/drawing.h"

#include <algorithm>
#include <csignal>
#include <cstring>
#include <fstream>
#include <malloc.h>
#include <optional>
#include <poll.h>
#include <stdexcept>
#include <sys/resource.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

namespace server {

namespace {

constexpr const char* PAINTS = "--paints";
constexpr std::string_view PNG = "\x89PNG";
constexpr const char* NOBODY_WAITS = "nobody waits for it any more";

// Drawings and pictures go through a painter's socket as their size and their bytes.

bool sendAll(int socket, const void* bytes, size_t size) {
    return send(socket, bytes, size, MSG_NOSIGNAL) == ssize_t(size);
}

bool sendMessage(int socket, std::string_view bytes) {
    const size_t size = bytes.size();
    return sendAll(socket, &size, sizeof size) && sendAll(socket, bytes.data(), size);
}

// Asked for no bytes, the system would wait for some.
bool receiveAll(int socket, void* bytes, size_t size) {
    return size == 0 || recv(socket, bytes, size, MSG_WAITALL) == ssize_t(size);
}

// Nothing when the other end is closed.
std::optional<std::string> receiveMessage(int socket) {
    size_t size = 0;
    if (!receiveAll(socket, &size, sizeof size)) return std::nullopt;
    std::string bytes(size, '\0');
    if (!receiveAll(socket, bytes.data(), size)) return std::nullopt;
    return bytes;
}

// The socket is closed when the game ends, in whatever way.
void endWithGame() {
    pollfd game{STDIN_FILENO, 0, 0};
    while (poll(&game, 1, -1) <= 0) {
    }
    _exit(0);
}

void limitMemory() {
    size_t pages = 0;
    std::ifstream sizes("/proc/self/statm");
    for (int i = 0; i < 6; ++i) sizes >> pages; // the sixth is what counts here
    const rlim_t most = pages * size_t(sysconf(_SC_PAGESIZE)) + (Limits::DRAWING_MEGABYTES << 20);
    const rlimit memory{most, most}, noDumps{0, 0};
    setrlimit(RLIMIT_DATA, &memory);
    setrlimit(RLIMIT_CORE, &noDumps);
}

// The first timer counts the processor's time, so that a busy machine refuses no honest drawing; the second
// ends whoever only waits.
void limitTime(int seconds) {
    std::signal(SIGPROF, [](int) {
        sendMessage(STDIN_FILENO, Painters::TOO_SLOW);
        _exit(0);
    });
    const itimerval time{{}, {seconds, 0}};
    setitimer(ITIMER_PROF, &time, nullptr);
    alarm(unsigned(seconds) * 10);
}

std::string answerTo(const std::string& svg) try { return draw(svg); } catch (const std::exception& mistake) {
    return mistake.what();
}

} // namespace

void paintIfAsked(int argumentCount, char** arguments) {
    if (argumentCount != 2 || std::string_view(arguments[1]) != PAINTS) return;
    sigset_t none;
    sigemptyset(&none);
    sigprocmask(SIG_SETMASK, &none, nullptr);
    limitMemory();
    beginThread(endWithGame).detach();
    for (int seconds = 0; receiveAll(STDIN_FILENO, &seconds, sizeof seconds);) {
        const std::string svg = receiveMessage(STDIN_FILENO).value_or("");
        limitTime(seconds);
        const std::string answer = answerTo(svg);
        limitTime(0);
        malloc_trim(0); // a drawing takes several times the picture
        sendMessage(STDIN_FILENO, answer);
    }
    _exit(0);
}

struct Painters::Painter {
    Painter() {
        int ends[2];
        if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0)
            throw std::runtime_error(std::strerror(errno));
        socket.number = ends[0];
        const Descriptor itsOwn{ends[1]};
        const char* words[] = {"/proc/self/exe", PAINTS, nullptr};
        process = startProgram(words, itsOwn.number);
    }
    ~Painter() {
        kill(process, SIGKILL);
        awaitEnd(process);
    }

    Descriptor socket;
    pid_t process;
    bool isBusy = false;
};

Painters::Painters() = default;
Painters::~Painters() = default;

void Painters::getReady() {
    constexpr size_t USUAL = 3;
    std::lock_guard lock(mutex);
    while (painters.size() < USUAL) painters.emplace_back();
}

std::list<Painters::Painter>::iterator Painters::nextPainter(bool isSlow) {
    static const size_t most = std::max(2u, std::thread::hardware_concurrency());
    std::unique_lock lock(mutex);
    auto idle = painters.end();
    changed.wait(lock, [&] {
        idle = std::ranges::find(painters, false, &Painter::isBusy);
        const bool mayBegin = !isSlow || slowOnes < most / 2;
        return hasEnded || (mayBegin && (idle != painters.end() || painters.size() < most));
    });
    if (hasEnded) throw std::runtime_error(NOBODY_WAITS);
    if (idle == painters.end()) idle = painters.emplace(idle);
    idle->isBusy = true;
    slowOnes += isSlow;
    return idle;
}

void Painters::giveBack(std::list<Painter>::iterator painter, bool isSlow, bool isBroken) {
    std::list<Painter> broken; // ends after the lock
    std::lock_guard lock(mutex);
    painter->isBusy = false;
    slowOnes -= isSlow;
    if (isBroken) broken.splice(broken.end(), painters, painter);
    changed.notify_all();
}

// The system ends processes, too, when memory is short. Who takes no order was dead before, and the next one
// gets it; who dies over a drawing may not have died of it, so another tries once more.
std::string Painters::pictureOrMistake(const std::string& svg, bool isSlow) {
    const int seconds = isSlow ? mostSeconds : std::max(1, mostSeconds / 10);
    for (int tries = 0; tries < 2;) {
        const auto painter = nextPainter(isSlow);
        const int socket = painter->socket.number;
        std::optional<std::string> answer;
        if (sendAll(socket, &seconds, sizeof seconds)) {
            ++tries;
            if (sendMessage(socket, svg)) answer = receiveMessage(socket);
        }
        giveBack(painter, isSlow, !answer || answer == TOO_SLOW);
        if (answer) return *answer;
    }
    return "it takes too much memory, or can't be drawn at all";
}

std::string Painters::draw(const std::string& svg) {
    const std::string digest = sha1(svg);
    {
        std::lock_guard lock(mutex);
        const auto known = refused.find(digest);
        if (known != refused.end()) throw std::runtime_error(known->second);
    }
    std::string answer = pictureOrMistake(svg, false);
    if (answer == TOO_SLOW) answer = pictureOrMistake(svg, true);
    if (answer.starts_with(PNG)) return answer;
    std::lock_guard lock(mutex);
    throw std::runtime_error(refused[digest] = answer);
}

void Painters::end() {
    std::lock_guard lock(mutex);
    hasEnded = true;
    for (const Painter& painter : painters) kill(painter.process, SIGKILL);
    changed.notify_all();
}

} // namespace server
