#include "server/listener.h"

#include "platform/log.h"
#include "platform/thread.h"

#include <microhttpd.h>
#include <netinet/in.h>
#include <poll.h>

namespace server {

namespace {

// The largest number of open connections that haven't sent a valid request yet. A single game can open about
// 100 connections at once, so this limit must be higher.
constexpr size_t MOST_STRANGERS = 200;

// The connection whose requests this thread answers, and the request that is being received.
thread_local int client = -1;
thread_local HttpRequest request;

int socketOf(MHD_Connection* connection) {
    return MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd;
}

// Returns the value of a header, or an empty text if the request doesn't have it.
std::string header(MHD_Connection* connection, const char* name) {
    const char* value = MHD_lookup_connection_value(connection, MHD_HEADER_KIND, name);
    return value ? value : "";
}

// Returns whether a request comes from a web page that isn't the server's own. Any page in the player's
// browser can send requests to this port, but the browser adds headers that reveal such a page.
//
// "Sec-Fetch-Site" and "Origin" reveal most such pages. Only "Host" reveals a hostile page whose own name
// leads to this machine (DNS rebinding).
bool isFromElsewhere(MHD_Connection* connection) {
    const std::string host = header(connection, "Host"), name = host.substr(0, host.rfind(':'));
    if (name != "127.0.0.1" && name != "localhost") return true;
    const std::string site = header(connection, "Sec-Fetch-Site");
    if (!site.empty()) return site != "same-origin" && site != "none";
    const std::string origin = header(connection, "Origin");
    return !origin.empty() && origin != "http://" + host;
}

// Returns whether a request looks like those of the game, and of the web page on which players confirm an
// order: a GET without a body, or a POST with a web form whose length is in the header.
bool isUsual(MHD_Connection* connection, const std::string& method) {
    // Refuse these headers even if they are empty: after an empty Transfer-Encoding, libmicrohttpd 0.9.75
    // reads a body of any length.
    for (const char* name : {"Range", "Content-Encoding", "Transfer-Encoding"})
        if (MHD_lookup_connection_value(connection, MHD_HEADER_KIND, name)) return false;
    const bool hasLength = !header(connection, "Content-Length").empty();
    if (method == "GET") return !hasLength;
    return method == "POST" && hasLength &&
           header(connection, "Content-Type").starts_with("application/x-www-form-urlencoded");
}

// Sends an answer. Returns MHD_NO, which makes the library close the connection, if that isn't possible.
MHD_Result send(MHD_Connection* connection, const HttpResponse& response) {
    MHD_Response* sent = MHD_create_response_from_buffer(
        response.body.size(), const_cast<char*>(response.body.data()), MHD_RESPMEM_MUST_COPY);
    if (!sent) return MHD_NO; // there isn't enough memory
    if (!response.type.empty()) MHD_add_response_header(sent, "Content-Type", response.type.c_str());
    for (const auto& [name, value] : response.headers)
        MHD_add_response_header(sent, name.c_str(), value.c_str());
    const MHD_Result result = MHD_queue_response(connection, unsigned(response.status), sent);
    MHD_destroy_response(sent);
    return result;
}

} // namespace

void Listener::start(int wantedPort, Handler wantedHandler) {
    handler = std::move(wantedHandler);
    port = wantedPort;
    const auto notify = [](void* self, MHD_Connection* connection, void**,
                           MHD_ConnectionNotificationCode event) {
        const auto listener = static_cast<Listener*>(self);
        event == MHD_CONNECTION_NOTIFY_STARTED ? listener->opened(socketOf(connection))
                                               : listener->closed(socketOf(connection));
    };
    // The library calls this function when it has read the head of a request, then for each part of the body,
    // and at last with a `size` of 0. If the head of a form is answered at once, the library doesn't read the
    // body, and closes the connection.
    const auto receive = [](void* self, MHD_Connection* connection, const char* path, const char* method,
                            const char*, const char* part, size_t* size, void** isBegun) {
        try {
            if (!*isBegun) {
                *isBegun = self;
                if (isFromElsewhere(connection) || !isUsual(connection, method))
                    return send(connection, {403});
                if (std::strtoull(header(connection, "Content-Length").c_str(), nullptr, 10) > MOST_OF_BODY)
                    return send(connection, {413});
                request = {method, path, {}};
            } else if (*size > 0) {
                request.body.append(part, std::exchange(*size, 0));
            } else {
                return send(connection, static_cast<Listener*>(self)->answer(socketOf(connection)));
            }
            return MHD_YES;
        } catch (const std::exception& error) {
            // Handle every error here, because the library is written in C, which exceptions can't pass.
            // Don't log the path: that of an order's page contains a secret code.
            logLine(std::string("A request can't be answered: ") + error.what());
            return send(connection, {500});
        }
    };
    const sockaddr_in address{
        .sin_family = AF_INET, .sin_port = htons(uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    if (port >= 0 && port <= 65535)
        daemon = MHD_start_daemon(MHD_USE_THREAD_PER_CONNECTION | MHD_USE_INTERNAL_POLLING_THREAD |
                                      MHD_USE_POLL | MHD_USE_ITC,
                                  0, nullptr, nullptr, receive, this, MHD_OPTION_SOCK_ADDR, &address,
                                  MHD_OPTION_NOTIFY_CONNECTION, +notify, this, MHD_OPTION_END);
    if (!daemon) throw std::runtime_error("Port " + std::to_string(wantedPort) + " cannot be used.");
    if (port == 0) port = MHD_get_daemon_info(daemon, MHD_DAEMON_INFO_BIND_PORT)->port;
}

void Listener::end() {
    if (!daemon) return;
    {
        std::unique_lock lock(mutex);
        isEnding = true;
        for (int socket : connections) shutdown(socket, SHUT_RD);
        oneClosed.wait_for(lock, lastMoment, [this] { return connections.empty(); });
    }
    MHD_stop_daemon(std::exchange(daemon, nullptr));
}

// Returns false if the client has closed the connection, or if the server has closed it for reading.
bool Listener::isAwaited() {
    pollfd line{client, POLLRDHUP, 0};
    return poll(&line, 1, 0) == 0;
}

void Listener::opened(int socket) {
    std::lock_guard lock(mutex);
    connections.insert(socket);
    if (isEnding) shutdown(socket, SHUT_RD);
    const auto now = std::chrono::steady_clock::now();
    strangers.push_back({socket, now});
    while (strangers.size() > MOST_STRANGERS || strangers.front().since + patience < now) {
        shutdown(strangers.front().socket, SHUT_RD);
        strangers.pop_front();
    }
}

void Listener::closed(int socket) {
    std::lock_guard lock(mutex);
    connections.erase(socket);
    forgetStranger(socket);
    oneClosed.notify_all();
}

void Listener::forgetStranger(int socket) {
    std::erase_if(strangers, [&](const Stranger& stranger) { return stranger.socket == socket; });
}

HttpResponse Listener::answer(int socket) {
    client = socket;
    {
        std::lock_guard lock(mutex);
        forgetStranger(socket);
    }
    // Move the request out of the thread's variable, so that its memory is free after the answer. Otherwise
    // each open connection would keep up to 2 MB.
    const HttpRequest received = std::move(request);
    HttpResponse response;
    // The library has started this thread, in the player's locale.
    inPlainLocale([&] { handler(received, response); })();
    return response;
}

} // namespace server
