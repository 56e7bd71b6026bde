// The story server answers the game's calls, stores accounts and saved plays, and offers the stories in a
// folder.
//
// The server runs as long as its `StoryServer` exists: inside the game, in a test, or as a program of its own
// (main.cpp). Each connection has a thread of its own, but only one call at a time uses the database.
#pragma once

#include "platform/codecs.h"

#include <array>
#include <chrono>
#include <map>
#include <memory>

namespace server {

struct Options {
    std::string dataFolder;    // for accounts, plays and the server's secrets; created if it doesn't exist
    std::string storiesFolder; // has a folder for each story, with the files that its author has written
    // The log, to which the server adds a line for each call of the game: the name of the requested
    // operation. Requests for pictures, sounds and the pages of orders aren't logged. Empty for no log.
    std::string requestLog;
    int port = 0; // 0 means any free port

    // The secrets that the server shares with its clients. If a secret is unset, the server makes its own at
    // the first start and stores it in the data folder.
    std::string cipherKey;           // key for encrypted requests: 112 hexadecimal digits
    std::array<int, 4> shiftTable{}; // numbers added in turn to a text's characters, to scramble it
    bool cipherEnabled = true;       // if false, requests can also be unencrypted

    // For logins with Facebook: the game's application id there, and where programs ask Facebook. Without the
    // id, such logins are refused.
    std::string facebookAppID, facebookGraph = "https://graph.facebook.com/";

    // For tests: whether the server stores all calls, so that `StoryServer::received` and
    // `StoryServer::requests` can return them.
    bool keepsRequests = false;
    // For benchmarks: by how much the server delays each answer, as if it were far away.
    std::chrono::milliseconds delay{0};
};

class StoryServer {
public:
    // Starts the server. Throws std::runtime_error if that fails.
    explicit StoryServer(const Options& options);
    ~StoryServer();

    // Returns the server's address for the game, such as "http://127.0.0.1:4000/server/".
    std::string address() const;
    const std::string& cipherKey() const;
    const std::array<int, 4>& shiftTable() const;

    // The functions from here on are for tests, and can be called on any thread.
    //
    // Returns the names of all operations that were requested so far, in the order of arrival. Needs
    // `keepsRequests`.
    std::vector<std::string> received() const;
    // Returns the names and values of the variables in each request for an operation. Needs `keepsRequests`.
    std::vector<std::map<std::string, std::string>> requests(const std::string& operation) const;
    // Change how requests for an operation are answered from now on:
    // - `fail` lets them fail.
    // - `answerWith` sends `variables`.
    // - `hold` does what is requested, but keeps the answers back. `release` sends them.
    void fail(const std::string& operation);
    void answerWith(const std::string& operation, FormVariables variables);
    void hold(const std::string& operation);
    // Lets the operation be answered normally again, and sends the answers that `hold` has kept back.
    void release(const std::string& operation);

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

} // namespace server
