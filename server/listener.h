// `Listener` accepts connections from clients on this machine. Each connection has a thread of its own, and
// stays open until the client or the server ends it.
//
// Requests from web pages other than the server's own are refused. A new connection has to send a valid
// request within some seconds, or it is closed. If too many connections haven't sent a valid request yet, the
// oldest of them is closed at once.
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
    // Ends the server. Requests that have already arrived have `lastMoment` to finish. Then the remaining
    // clients are cut off.
    void end();
    // Returns whether the client still waits for the answer that this thread prepares. Also returns false
    // when the server is ending. Always returns true on threads that don't answer a request.
    static bool isAwaited();

    // The longest body of a request, in bytes. A single text can have at most 64 KB (calls/calls.cpp), but
    // can become several times as long when the game encrypts and encodes the request.
    static constexpr size_t MOST_OF_BODY = 2 << 20;

    int port = 0;
    // How long a client may take to send a whole request. For the first request on a connection, this time
    // begins when the connection opens. For later ones, it begins with the first byte of the request.
    std::chrono::milliseconds patience{10'000};
    // How long `end` waits until clients have their answers.
    static inline std::chrono::milliseconds lastMoment{1000};

private:
    bool process_and_close_socket(socket_t socket) override;
    // Closes all connections for reading, for writing or for both. `how` has the same values as for the
    // system's function shutdown().
    void closeAll(int how);

    std::thread thread;
    std::mutex mutex;
    std::set<socket_t> connections;
    std::deque<socket_t> strangers; // connections without a valid request so far, the oldest first
    std::optional<int> ending;      // `how` of the last `closeAll`; unset until the server ends
    std::condition_variable oneClosed;
};

} // namespace server
