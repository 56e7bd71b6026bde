// The furnishings of the player's office, which stories give as rewards.
#pragma once

#include "core/base_server.h"

class FurnishingPlacement;

// Grants one to the session's user. No record changes here.
class CreateSleuthFurnishing : public BaseServer {
public:
    CreateSleuthFurnishing() : BaseServer("init/CreateSleuthFurnishing.php", "createSleuthFurnishing") {}
    void build(const Text& furnishingID) { sent = {{"furnishingID", furnishingID}}; }
};

// Saves where one stands. The answer brings all of the player's placements, so these saves take turns.
class UserSleuthFurnishingUpdate : public BaseServer {
public:
    UserSleuthFurnishingUpdate() : BaseServer("user/userSleuthFurnishingUpdate.php", "updateFurnishing") {}
    void build(const FurnishingPlacement& placement);

private:
    void echoed(Answer& answer) override;
    void serverResponse(Answer& answer) override;
};
