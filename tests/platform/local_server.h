// A small web server on this machine, for one test or benchmark. Define its answers with `get` and `post`,
// then call `start`.
#pragma once

#include "server/listener.h"

#include <map>

using server::HttpRequest, server::HttpResponse;

class LocalServer : public server::Listener {
public:
    ~LocalServer() { end(); }
    // Sets who answers the requests for `path`. The path "*" stands for all others.
    void get(const std::string& path, Handler answer) { answers["GET " + path] = std::move(answer); }
    void post(const std::string& path, Handler answer) { answers["POST " + path] = std::move(answer); }
    void start() {
        Listener::start(0, [this](const HttpRequest& request, HttpResponse& response) {
            for (const std::string& path : {request.path, std::string("*")})
                if (auto found = answers.find(request.method + " " + path); found != answers.end())
                    return found->second(request, response);
            response.status = 404;
        });
        address = "http://127.0.0.1:" + std::to_string(port);
    }

    std::string address;

private:
    std::map<std::string, Handler> answers;
};
