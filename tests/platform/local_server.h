// A small web server on this machine, for one test or benchmark. Define its answers with `Get` and `Post`,
// then call `start`.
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
