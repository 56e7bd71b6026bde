// The furnishings of the player's office, which stories give as rewards.
#pragma once

#include "core/base_server.h"

// Grants one to the session's user. No record changes here.
class CreateSleuthFurnishing : public BaseServer {
public:
    CreateSleuthFurnishing() : BaseServer("init/CreateSleuthFurnishing.php", "createSleuthFurnishing") {}
    void build(const Text& furnishingID) { sent = {{"furnishingID", furnishingID}}; }
};
