// A stand-in for Facebook on this machine, for one test. `answer` gets each request, one at a time and on
// another thread, as "device/login access_token=7%7Cclient" or "me?access_token=EAAB". It returns JSON, or an
// empty text to break the connection. JSON that begins with an error has an HTTP error status, as at
// Facebook.
#pragma once

#include <functional>
#include <netinet/in.h>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

class Facebook {
public:
    explicit Facebook(std::function<std::string(const std::string&)> answer) : answer(std::move(answer)) {
        sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof place;
        bind(listening, reinterpret_cast<sockaddr*>(&place), size);
        getsockname(listening, reinterpret_cast<sockaddr*>(&place), &size);
        listen(listening, 10);
        address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/";
        serving = std::thread([this] {
            for (int client; (client = accept(listening, nullptr, nullptr)) >= 0; close(client))
                serve(client);
        });
    }
    ~Facebook() {
        shutdown(listening, SHUT_RDWR);
        serving.join();
        close(listening);
    }

    std::string address;

private:
    void serve(int client) {
        std::string request;
        size_t head = 0, length = 0; // the sizes of the request's two parts
        for (char part[4096]; head == 0 || request.size() < head + length;) {
            const ssize_t size = recv(client, part, sizeof part, 0);
            if (size <= 0) return;
            request.append(part, size_t(size));
            if (const size_t end = request.find("\r\n\r\n"); end != request.npos) head = end + 4;
            if (const size_t at = request.find("Content-Length: "); at < head)
                length = std::stoul(request.substr(at + 16));
        }
        const size_t path = request.find('/') + 1;
        const std::string question = request.substr(path, request.find(' ', path) - path);
        const std::string json = answer(length > 0 ? question + " " + request.substr(head) : question);
        if (json.empty()) return;
        const std::string reply =
            std::string("HTTP/1.1 ") + (json.starts_with(R"({"error")") ? "400 Bad Request" : "200 OK") +
            "\r\nConnection: close\r\nContent-Length: " + std::to_string(json.size()) + "\r\n\r\n" + json;
        send(client, reply.data(), reply.size(), MSG_NOSIGNAL);
    }

    std::function<std::string(const std::string&)> answer;
    int listening = socket(AF_INET, SOCK_STREAM, 0);
    std::thread serving;
};
