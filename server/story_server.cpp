#include "server/story_server.h"

namespace server {

struct StoryServer::Inside {
    Options options;
};

StoryServer::StoryServer(const Options& options) : inside(new Inside{options}) {}
StoryServer::~StoryServer() = default;
std::string StoryServer::address() const { return ""; }

} // namespace server
