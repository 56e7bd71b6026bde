// Which server the client talks to, and what it can't do without.
#pragma once

#include "core/base_server.h"

namespace server {
class StoryServer;
}

// The game's own server, with the key and the shift table that it has made for itself.
void connectTo(const server::StoryServer& server);
// The one that the settings name.
void connectToNamedServer();

// Runs a call of the way to the hub. When it is lost the player is told: the way would wait for ever.
void runRequiredCall(const Ref<BaseServer>& call, const Callback& next);
