// `Listener` accepts connections from clients on this machine. Each connection has a thread of its own and
// stays open until the client or the server ends it. So no client has to wait for another one.
//
// Requests from other web pages in the player's browser are refused before their bodies are read. A new
// connection has to send a valid request within some seconds, or it is closed. If too many connections
// haven't sent one yet, the oldest of them is closed at once.
#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <httplib.h>
#include <mutex>
#include <optional>
#include <set>
#include <thread>

namespace server {

class Listener : public httplib::Server {
public:
    // Starts to accept connections, on another thread. If `wantedPort` is 0, takes any free port. Throws
    // std::runtime_error if the port can't be used.
    void start(int wantedPort);
    // Ends the server. Requests that have arrived are still answered, but clients that don't read their
    // answers within `lastMoment` are cut off.
    void end();
    // Returns whether the client still waits for the answer on which this thread works. False also if the
    // server is ending. Always true on threads that answer no request.
    static bool isAwaited();

    // The longest body of a request, in bytes. A single text can have at most 64 KB (calls/calls.cpp), but
    // becomes several times as long when the game encrypts and encodes the request.
    static constexpr size_t MOST_OF_BODY = 2 << 20;

    int port = 0;
    // How long a client may take to send a request. For a new connection, this time begins when it opens.
    std::chrono::milliseconds patience{10'000};
    // How long `end` waits until clients have read their answers.
    static inline std::chrono::milliseconds lastMoment{1000};

private:
    bool process_and_close_socket(socket_t socket) override;
    // Closes all connections. `how` says in which directions, as for the system's function shutdown().
    void closeAll(int how);

    std::thread thread;
    std::mutex mutex;
    std::set<socket_t> connections;
    std::deque<socket_t> strangers; // without a valid request so far, the oldest first
    std::optional<int> ending;      // in which directions `end` has closed all connections; unset before
    std::condition_variable oneClosed;
};

} // namespace server
