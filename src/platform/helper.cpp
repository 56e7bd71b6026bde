#include "platform/helper.h"

#include "platform/process.h"
#include "platform/thread.h"

#include <algorithm>
#include <csignal>
#include <cstring>
#include <fstream>
#include <malloc.h>
#include <poll.h>
#include <stdexcept>
#include <sys/resource.h>
#include <sys/socket.h>
#include <sys/time.h>

namespace {

// Orders and answers are sent through the socket between the program and its helper process. An order is a
// job for the helper, such as drawing an SVG file. Each message begins with its size. Before each order, the
// program also sends how many seconds the order may take.

bool sendAll(int socket, const void* bytes, size_t size) {
    return send(socket, bytes, size, MSG_NOSIGNAL) == ssize_t(size);
}

bool sendMessage(int socket, std::string_view bytes) {
    const size_t size = bytes.size();
    return sendAll(socket, &size, sizeof size) && sendAll(socket, bytes.data(), size);
}

// Receives exactly `size` bytes. If `size` is 0, doesn't call `recv`, which would wait for other bytes.
bool receiveAll(int socket, void* bytes, size_t size) {
    return size == 0 || recv(socket, bytes, size, MSG_WAITALL) == ssize_t(size);
}

// Waits for the next message. Returns nothing if the other process has closed its end of the socket.
std::optional<std::string> receiveMessage(int socket) {
    size_t size = 0;
    if (!receiveAll(socket, &size, sizeof size)) return std::nullopt;
    std::string bytes(size, '\0');
    if (!receiveAll(socket, bytes.data(), size)) return std::nullopt;
    return bytes;
}

// Waits until the program that started this helper process has ended, and then ends the helper too. `poll`
// returns when the program's end of the socket is closed, even after a crash.
void endWithParent() {
    pollfd game{STDIN_FILENO, 0, 0};
    while (poll(&game, 1, -1) <= 0) {
    }
    _exit(0);
}

void leaveNoDumps() {
    const rlimit none{0, 0};
    setrlimit(RLIMIT_CORE, &none);
}

size_t memoryInUse() {
    size_t pages = 0;
    std::ifstream sizes("/proc/self/statm");
    // Read up to the sixth number. It is the size of the process's data, which `limitMemory` limits.
    for (int i = 0; i < 6; ++i) sizes >> pages;
    return pages * size_t(sysconf(_SC_PAGESIZE));
}

void limitMemory(rlim_t most) {
    rlimit memory;
    getrlimit(RLIMIT_DATA, &memory);
    memory.rlim_cur = std::min(memory.rlim_max, most);
    setrlimit(RLIMIT_DATA, &memory);
}

// Ends this helper process if its current job takes more than `seconds` of processor time; 0 removes the
// limit. Processor time is only the process's own work, so a busy machine seldom matters.
void limitTime(int seconds) {
    std::signal(SIGPROF, [](int) {
        sendMessage(STDIN_FILENO, Helper::TOO_SLOW);
        _exit(0);
    });
    const itimerval time{{}, {seconds, 0}};
    setitimer(ITIMER_PROF, &time, nullptr);
    // Also end the process after ten times `seconds` of real time. The timer above counts only processor
    // time, so it would never end a process that just waits.
    alarm(unsigned(seconds) * 10);
}

std::string answerTo(const std::string& order, const Work& work) try {
    limitMemory(memoryInUse() + (work.megabytes << 20));
    return work.answer(order);
} catch (const std::exception& mistake) {
    return mistake.what();
}

void answerOrders(const Work& work) {
    for (int seconds = 0; receiveAll(STDIN_FILENO, &seconds, sizeof seconds);) {
        const std::string order = receiveMessage(STDIN_FILENO).value_or("");
        limitTime(seconds);
        const std::string answer = answerTo(order, work);
        limitTime(0);
        limitMemory(RLIM_INFINITY);
        // Give free memory back to the system. Drawing a picture takes several times the memory of the
        // result, and the helper could otherwise keep it.
        malloc_trim(0);
        sendMessage(STDIN_FILENO, answer);
    }
}

} // namespace

void runIfHelper(int argumentCount, char** arguments, std::initializer_list<Work> works) {
    const auto isAsked = [&](const Work& work) {
        return argumentCount == 2 && std::string_view(arguments[1]) == work.name;
    };
    const auto work = std::ranges::find_if(works, isAsked);
    if (work == works.end()) return;
    sigset_t none;
    sigemptyset(&none);
    sigprocmask(SIG_SETMASK, &none, nullptr);
    leaveNoDumps();
    beginThread(endWithParent).detach();
    answerOrders(*work);
    _exit(0);
}

Helper::Helper(const Work& work) {
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0)
        throw std::runtime_error(std::strerror(errno));
    socket.number = ends[0];
    const Descriptor helpersEnd{ends[1]};
    const char* words[] = {"/proc/self/exe", work.name, nullptr};
    process = startProgram(words, helpersEnd.number);
}

Helper::~Helper() {
    end();
    awaitEnd(process);
}

bool Helper::take(int seconds, std::string_view order) {
    if (!sendAll(socket.number, &seconds, sizeof seconds)) return false;
    // Ignore a failure here, because `answer` will return nothing in that case.
    sendMessage(socket.number, order);
    return true;
}

std::optional<std::string> Helper::answer() try {
    return receiveMessage(socket.number);
} catch (const std::exception&) { // there is not enough memory for the answer
    return std::nullopt;
}

void Helper::end() { kill(process, SIGKILL); }
