// Which server the client talks to.
#pragma once

namespace server {
class StoryServer;
}

// The game's own server, with the key and the shift table that it has made for itself.
void connectTo(const server::StoryServer& server);
// The one that the settings name.
void connectToNamedServer();
