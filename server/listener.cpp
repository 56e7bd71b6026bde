#include "server/listener.h"

namespace server {

namespace {

class Connection : public httplib::Stream {
public:
    explicit Connection(socket_t socket) : handle(socket) {}
    bool is_readable() const override { return true; }
    bool is_writable() const override { return true; }
    socket_t socket() const override { return handle; }

    ssize_t read(char* to, size_t size) override {
        if (at == filled) {
            at = 0;
            filled = size_t(std::max<ssize_t>(recv(handle, buffer, sizeof buffer, 0), 0));
        }
        size = std::min(size, filled - at);
        std::copy_n(buffer + at, size, to);
        at += size;
        return ssize_t(size);
    }
    ssize_t write(const char* from, size_t size) override { return send(handle, from, size, MSG_NOSIGNAL); }

    // Both ends lie on this machine.
    void get_remote_ip_and_port(std::string& address, int&) const override { address = "127.0.0.1"; }
    void get_local_ip_and_port(std::string& address, int&) const override { address = "127.0.0.1"; }

private:
    socket_t handle;
    char buffer[4096];
    size_t at = 0, filled = 0;
};

// Gives each connection its thread, and waits for all of them at the end.
class Threads : public httplib::TaskQueue {
public:
    void enqueue(std::function<void()> work) override {
        std::lock_guard lock(mutex);
        std::thread([this, work = std::move(work)] {
            work();
            std::lock_guard lock(mutex);
            --running;
            ended.notify_all();
        }).detach();
        ++running;
    }
    void shutdown() override {
        std::unique_lock lock(mutex);
        ended.wait(lock, [this] { return running == 0; });
    }

private:
    std::mutex mutex;
    std::condition_variable ended;
    int running = 0;
};

} // namespace

void Listener::start(int wantedPort) {
    socket_t listening = INVALID_SOCKET;
    set_socket_options([&](socket_t socket) {
        listening = socket;
        int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    set_tcp_nodelay(true);
    // None: a connection may stay idle, and a busy client may take its time with a long answer.
    set_read_timeout(0);
    set_write_timeout(0);
    new_task_queue = [] { return new Threads; };

    if (wantedPort == 0)
        port = bind_to_any_port("127.0.0.1");
    else if (wantedPort <= 65535 && bind_to_port("127.0.0.1", wantedPort))
        port = wantedPort;
    if (port <= 0) throw std::runtime_error("Port " + std::to_string(wantedPort) + " cannot be used.");
    // The library lets five connections queue. A sixth at once would be tried again only after a second.
    ::listen(listening, SOMAXCONN);

    thread = std::thread([this] { listen_after_bind(); });
    while (!is_running()) std::this_thread::yield(); // stop() overlooks a server that has not begun
}

void Listener::end() {
    stop();
    {
        std::lock_guard lock(mutex);
        ending = true;
        for (socket_t socket : connections) ::shutdown(socket, SHUT_RD);
    }
    if (thread.joinable()) thread.join();
}

bool Listener::process_and_close_socket(socket_t socket) {
    {
        std::lock_guard lock(mutex);
        connections.insert(socket);
        if (ending) ::shutdown(socket, SHUT_RD);
    }
    Connection connection(socket);
    bool closed = false;
    while (!closed && process_request(connection, false, closed, [](httplib::Request&) {})) {
    }

    std::lock_guard lock(mutex);
    connections.erase(socket);
    ::shutdown(socket, SHUT_RDWR);
    ::close(socket);
    return true;
}

} // namespace server
