// `Listener` accepts connections from clients on this machine. Each connection has a thread of its own, and
// stays open until the client or the server ends it.
//
// Requests from web pages other than the server's own are refused. When a connection opens, the server closes
// older connections that haven't sent a valid request within some seconds. If too many connections haven't
// sent a valid request yet, the oldest of them is closed at once.
#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <set>
#include <string>
#include <vector>

struct MHD_Daemon;

namespace server {

struct HttpRequest {
    std::string method; // GET or POST
    std::string path;   // decoded, and without the query that begins with "?"
    std::string body;
};

struct HttpResponse {
    int status = 200;
    std::string type; // the value of the header Content-Type
    std::string body;
    std::vector<std::pair<std::string, std::string>> headers; // all headers but Content-Type
};

class Listener {
public:
    using Handler = std::function<void(const HttpRequest&, HttpResponse&)>;

    // Starts to accept connections. `handler` answers the requests, each on the thread of its connection. If
    // `wantedPort` is 0, takes any free port. Throws std::runtime_error if the port can't be used.
    void start(int wantedPort, Handler handler);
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
    // How long a connection may take to send its first valid request. When this time is over, the connection
    // is closed as soon as another one opens.
    std::chrono::seconds patience{10};
    // How long `end` waits until clients have their answers.
    static inline std::chrono::milliseconds lastMoment{1000};

private:
    void opened(int socket);
    void closed(int socket);
    void forgetStranger(int socket);
    // Calls the handler with the request that the connection has sent. Throws what the handler throws.
    HttpResponse answer(int socket);

    Handler handler;
    MHD_Daemon* daemon = nullptr;
    std::mutex mutex;
    std::set<int> connections;
    // Connections that haven't sent a valid request yet, the oldest first.
    struct Stranger {
        int socket;
        std::chrono::steady_clock::time_point since;
    };
    std::deque<Stranger> strangers;
    bool isEnding = false;
    std::condition_variable oneClosed;
};

} // namespace server
