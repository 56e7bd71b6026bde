// Takes the clients' connections on the loopback address. Each has a thread of its own and stays open until
// its client or the server ends it: nobody waits for a free thread, and an idle connection costs nothing.
// Requests of other pages in the player's browser are refused before their bodies are read. A connection that
// has not brought a good one yet is closed after some seconds, or sooner when there are too many of its kind.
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
    // Port 0 takes any free one. Raises std::runtime_error when the port is taken.
    void start(int wantedPort);
    // Answers every request that has come, as long as its client reads the answer.
    void end();
    // On the thread of a request: whether its client still waits, and the server goes on. On others always.
    static bool isAwaited();

    // As much as a player's note of 200,000 letters takes. Nothing else that the game sends is as long.
    static constexpr size_t MOST_OF_BODY = 2 << 20;

    int port = 0;
    std::chrono::milliseconds patience{10'000}; // with a request that has begun, and with a new connection
    static inline std::chrono::milliseconds lastMoment{1000}; // at the end, for answers that are under way

private:
    bool process_and_close_socket(socket_t socket) override;
    void closeAll(int how); // as the system's shutdown()

    std::thread thread;
    std::mutex mutex;
    std::set<socket_t> connections;
    std::deque<socket_t> strangers; // those without a good request so far, the oldest first
    std::optional<int> ending;      // how all are closed
    std::condition_variable oneClosed;
};

} // namespace server
