// Takes the clients' connections on the loopback address. Each has a thread of its own and stays open until
// its client or the server ends it: nobody waits for a free thread, and an idle connection costs nothing.
#pragma once

#include <condition_variable>
#include <httplib.h>
#include <mutex>
#include <set>
#include <thread>

namespace server {

class Listener : public httplib::Server {
public:
    // Port 0 takes any free one. Raises std::runtime_error when the port is taken.
    void start(int wantedPort);
    // Ends when every request that has come is answered.
    void end();

    int port = 0;

private:
    bool process_and_close_socket(socket_t socket) override;

    std::thread thread;
    std::mutex mutex;
    std::set<socket_t> connections;
    bool ending = false;
};

} // namespace server
