// Chooses the server that the game talks to, and runs calls without which the game can't go on.
#pragma once

#include "core/base_server.h"

namespace server {
class StoryServer;
}

// Makes the game use its built-in server, with that server's keys for encrypted requests and scrambled texts.
void connectTo(const server::StoryServer& server);
// Makes the game use the server that the settings name.
void connectToNamedServer();

// Runs a server call that the game needs before it can open the hub, and then `next`. Usually, `next` runs
// even if the server has refused the call. If no answer arrives, `next` never runs, and the player sees an
// error message.
void runRequiredCall(const Ref<BaseServer>& call, const Callback& next);
