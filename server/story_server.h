// The story server that the project brings: it answers the client's calls in their exact form, keeps accounts
// and plays, and serves the stories of a folder. It runs inside the game or a test, or alone. Each
// connection has a thread, and the calls take turns at the store.
#pragma once

#include "platform/codecs.h"

#include <array>
#include <chrono>
#include <map>
#include <memory>

namespace server {

struct Options {
    std::string dataFolder;    // what it is told, and its secrets; made when it is missing
    std::string storiesFolder; // stories as authors write them
    std::string requestLog;    // a file that gets each request's operation, a line each; empty: none
    int port = 0;              // 0: any free one

    // What clients encipher with: a key of 112 hexadecimal digits, and the shift table of scrambled texts.
    // Unset ones are made at the first start and kept in the data folder.
    std::string cipherKey;
    std::array<int, 4> shiftTable{};
    bool cipherEnabled = true; // off: it also reads requests that are not enciphered

    bool keepsRequests = false;         // for tests, which then see what the game has sent
    std::chrono::milliseconds delay{0}; // for benchmarks: each answer is as late as that of a distant server
};

class StoryServer {
public:
    // Raises std::runtime_error when it cannot start.
    explicit StoryServer(const Options& options);
    ~StoryServer();

    // Ends with "/", as the client's base address does.
    std::string address() const;
    const std::string& cipherKey() const;
    const std::array<int, 4>& shiftTable() const;

    // For tests, from any thread. With `keepsRequests`: the operations that it was asked for so far, in the
    // order of arrival,
    std::vector<std::string> received() const;
    // and what came with each request for one of them, by name.
    std::vector<std::map<std::string, std::string>> requests(const std::string& operation) const;
    // From now on the operation's transfers fail, or these variables are its answer, or its answers wait.
    void fail(const std::string& operation);
    void answerWith(const std::string& operation, FormVariables variables);
    void hold(const std::string& operation);
    // The operation is answered as it should be again; what waits is sent.
    void release(const std::string& operation);

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

} // namespace server
