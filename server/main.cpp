#include "server/story_server.h"

int main() { server::StoryServer server({}); }
