// The story server that the project brings: it answers the client's calls in their exact form, keeps accounts
// and plays, and serves the stories of a folder. It runs on a thread of its own, inside the game or a test,
// or alone.
#pragma once

#include <memory>
#include <string>

namespace server {

struct Options {
    std::string dataFolder;    // what it is told, and its cipher key
    std::string storiesFolder; // stories as authors write them
    std::string requestLog;    // a file that gets a line for each request; empty: none
    int port = 0;              // 0: any free one
};

class StoryServer {
public:
    explicit StoryServer(const Options& options);
    ~StoryServer();

    // Ends with "/", as the client's base address does.
    std::string address() const;

private:
    struct Inside;
    std::unique_ptr<Inside> inside;
};

} // namespace server
