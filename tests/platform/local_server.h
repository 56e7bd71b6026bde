// A small web server on this machine, for one test or benchmark. Add what it answers, then start it.
#pragma once

#include <httplib.h>
#include <thread>

class LocalServer : public httplib::Server {
public:
    // Connections end with their first answer, unless more are allowed: then the server's own end waits for
    // their last second.
    void start(size_t answersOfAConnection = 1) {
        set_tcp_nodelay(true);
        set_keep_alive_max_count(answersOfAConnection);
        set_keep_alive_timeout(1);
        address = "http://127.0.0.1:" + std::to_string(bind_to_any_port("127.0.0.1"));
        thread = std::thread([this] { listen_after_bind(); });
        while (!is_running()) std::this_thread::yield();
    }
    ~LocalServer() override {
        stop();
        if (thread.joinable()) thread.join();
    }

    std::string address;

private:
    std::thread thread;
};
