// A small web server on this machine, for one test or benchmark. Add what it answers, then start it.
#pragma once

#include "server/listener.h"

class LocalServer : public server::Listener {
public:
    ~LocalServer() override { end(); }
    void start() {
        Listener::start(0);
        address = "http://127.0.0.1:" + std::to_string(port);
    }

    std::string address;
};
