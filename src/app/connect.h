// Chooses the server that the game talks to, and runs calls without which the game can't go on.
#pragma once

#include "core/base_server.h"

namespace server {
class StoryServer;
}

// Makes the game use its built-in server, with the key and the shift table that this server has made for
// encrypted requests and scrambled texts.
void connectTo(const server::StoryServer& server);
// Makes the game use the server that the settings name.
void connectToNamedServer();

// Runs a server call that the game needs before it can open the hub, and then `next`. If the call is lost,
// tells the player that the game can't go on, because `next` would never run.
void runRequiredCall(const Ref<BaseServer>& call, const Callback& next);
