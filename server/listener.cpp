#include "server/listener.h"

#include "platform/thread.h"

#include <poll.h>
#include <utility>

namespace server {

namespace {

using Clock = std::chrono::steady_clock;

constexpr size_t MOST_OF_HEAD = 64 * 1024;
// The largest number of open connections that haven't sent a valid request yet. A single game can open about
// 100 connections at once, so this limit must be higher.
constexpr size_t MOST_STRANGERS = 200;

// Returns whether a request comes from a web page that isn't the server's own. Any page in the player's
// browser can send requests to this port, but the browser adds headers that reveal such a page.
//
// "Sec-Fetch-Site" and "Origin" reveal most such pages. Only "Host" reveals a hostile page whose own name
// leads to this machine (DNS rebinding).
bool isFromElsewhere(const httplib::Request& request) {
    const std::string host = request.get_header_value("Host"), name = host.substr(0, host.rfind(':'));
    if (name != "127.0.0.1" && name != "localhost") return true;
    const std::string site = request.get_header_value("Sec-Fetch-Site");
    if (!site.empty()) return site != "same-origin" && site != "none";
    const std::string origin = request.get_header_value("Origin");
    return !origin.empty() && origin != "http://" + host;
}

// Returns whether a request looks like those of the game, and of the web page on which players confirm an
// order: a GET without a body, or a POST with a web form whose length is in the header.
bool isUsual(const httplib::Request& request) {
    // Refuse requests for parts of a file. One request can ask for many parts, each as large as the whole
    // file, and the HTTP library would hold all of them in memory.
    if (request.has_header("Range")) return false;
    const bool isPacked = request.has_header("Content-Encoding") || request.has_header("Transfer-Encoding");
    const bool hasLength = request.has_header("Content-Length");
    if (request.method == "GET") return !isPacked && !hasLength;
    return request.method == "POST" && !isPacked && hasLength &&
           request.get_header_value("Content-Type").starts_with("application/x-www-form-urlencoded");
}

thread_local socket_t client = INVALID_SOCKET; // the connection whose requests this thread answers

struct Refusal {
    int status;
};

class Connection : public httplib::Stream {
public:
    Connection(socket_t socket, std::chrono::milliseconds patience) : handle(socket), patience(patience) {}
    bool is_readable() const override { return true; }
    bool is_writable() const override { return true; }
    socket_t socket() const override { return handle; }

    // Prepares for the next request, which must be complete within `patience`. Returns false if the previous
    // request didn't arrive completely, because no other request can follow then.
    //
    // If the client has sent a valid request before (`isKnown`), this function first waits, without a limit,
    // until the next request begins or the connection ends. For other clients, the time starts at once.
    bool awaitRequest(bool isKnown) {
        if (isOver) return false;
        if (isKnown && at == filled) waitForBytes(-1);
        end = Clock::now() + patience;
        left = MOST_OF_HEAD;
        return true;
    }
    void expectBody(size_t size) { left += size; }

    ssize_t read(char* to, size_t size) override {
        if (at == filled) {
            const auto time = std::chrono::ceil<std::chrono::milliseconds>(end - Clock::now()).count();
            at = filled = 0;
            if (!isOver && time > 0 && waitForBytes(int(time)))
                filled = size_t(std::max<ssize_t>(recv(handle, buffer, sizeof buffer, 0), 0));
        }
        size = std::min({size, filled - at, left});
        isOver = size == 0;
        std::copy_n(buffer + at, size, to);
        at += size;
        left -= size;
        return ssize_t(size);
    }
    ssize_t write(const char* from, size_t size) override { return send(handle, from, size, MSG_NOSIGNAL); }

    // Client and server are always on the same machine.
    void get_remote_ip_and_port(std::string& address, int&) const override { address = "127.0.0.1"; }
    void get_local_ip_and_port(std::string& address, int&) const override { address = "127.0.0.1"; }

private:
    bool waitForBytes(int milliseconds) {
        pollfd waiting{handle, POLLIN, 0};
        int ready;
        while ((ready = poll(&waiting, 1, milliseconds)) < 0 && errno == EINTR) {
        }
        return ready > 0;
    }

    socket_t handle;
    std::chrono::milliseconds patience;
    Clock::time_point end; // when the request must be complete
    size_t left = 0;       // how many more bytes `read` accepts for the current request
    bool isOver = false;
    char buffer[4096];
    size_t at = 0, filled = 0;
};

// Gives each connection a thread of its own. If the system can't start another thread, the next connection
// waits until it can. `shutdown` waits until all threads have ended.
class Threads : public httplib::TaskQueue {
public:
    void enqueue(std::function<void()> work) override {
        std::unique_lock lock(mutex);
        while (!start(work)) ended.wait_for(lock, std::chrono::seconds(1));
        ++running;
    }
    void shutdown() override {
        std::unique_lock lock(mutex);
        ended.wait(lock, [this] { return running == 0; });
    }

private:
    bool start(const std::function<void()>& work) try {
        beginThread([this, work] {
            work();
            std::lock_guard lock(mutex);
            --running;
            ended.notify_all();
        }).detach();
        return true;
    } catch (const std::system_error&) {
        return false;
    }

    std::mutex mutex;
    std::condition_variable ended;
    int running = 0;
};

} // namespace

void Listener::start(int wantedPort) {
    socket_t listening = INVALID_SOCKET;
    set_socket_options([&](socket_t socket) {
        listening = socket;
        int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    set_tcp_nodelay(true);
    // Turn off the time limits of the HTTP library: a connection may be idle, and a busy client may need long
    // to read an answer.
    set_read_timeout(0);
    set_write_timeout(0);
    new_task_queue = [] { return new Threads; };

    if (wantedPort == 0)
        port = bind_to_any_port("127.0.0.1");
    else if (wantedPort <= 65535 && bind_to_port("127.0.0.1", wantedPort))
        port = wantedPort;
    if (port <= 0) throw std::runtime_error("Port " + std::to_string(wantedPort) + " cannot be used.");
    // Let more connections wait until they are accepted. The HTTP library lets only five wait, and a client
    // that finds the queue full tries again only after a second.
    ::listen(listening, SOMAXCONN);

    thread = beginThread([this] { listen_after_bind(); });
    // Wait until the server runs, because `stop` does nothing before that.
    while (!is_running()) std::this_thread::yield();
}

void Listener::end() {
    stop();
    std::unique_lock lock(mutex);
    closeAll(SHUT_RD);
    oneClosed.wait_for(lock, lastMoment, [this] { return connections.empty(); });
    closeAll(SHUT_RDWR);
    lock.unlock();
    if (thread.joinable()) thread.join();
}

// Returns false if the client has closed the connection, or if the server has closed it for reading.
bool Listener::isAwaited() {
    pollfd line{client, POLLRDHUP, 0};
    return poll(&line, 1, 0) == 0;
}

void Listener::closeAll(int how) {
    ending = how;
    for (socket_t socket : connections) ::shutdown(socket, how);
}

bool Listener::process_and_close_socket(socket_t socket) {
    client = socket;
    {
        std::lock_guard lock(mutex);
        connections.insert(socket);
        if (ending) ::shutdown(socket, *ending);
        strangers.push_back(socket);
        if (strangers.size() > MOST_STRANGERS) {
            ::shutdown(strangers.front(), SHUT_RD);
            strangers.pop_front();
        }
    }
    Connection connection(socket, patience);
    bool isKnown = false, isGood = true, closed = false;
    auto judge = [&](const httplib::Request& request) {
        const auto length = request.get_header_value<uint64_t>("Content-Length");
        if (isFromElsewhere(request) || !isUsual(request)) throw Refusal{403};
        if (length > MOST_OF_BODY) throw Refusal{413};
        connection.expectBody(length);
        isGood = true;
        if (std::exchange(isKnown, true)) return;
        std::lock_guard lock(mutex);
        std::erase(strangers, socket);
    };
    // Answer one request after the other. Stop after a request that was refused or that the HTTP library
    // can't read: its body may still be unread, and the library would take it for the next request.
    try {
        while (std::exchange(isGood, false) && !closed && connection.awaitRequest(isKnown) &&
               process_request(connection, false, closed, judge)) {
        }
    } catch (const Refusal& refusal) {
        connection.write_format("HTTP/1.1 %d Refused\r\nConnection: close\r\nContent-Length: 0\r\n\r\n",
                                refusal.status);
    }

    std::lock_guard lock(mutex);
    connections.erase(socket);
    std::erase(strangers, socket);
    ::shutdown(socket, SHUT_RDWR);
    ::close(socket);
    oneClosed.notify_all();
    return true;
}

} // namespace server
