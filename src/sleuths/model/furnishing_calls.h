// The calls to the server about the furnishings of the player's office. Stories give furnishings as rewards.
#pragma once

#include "core/base_server.h"

class FurnishingPlacement;

// Saves on the server that the player owns a furnishing. Doesn't add it to the furnishings in the game's
// memory.
class CreateSleuthFurnishing : public BaseServer {
public:
    CreateSleuthFurnishing() : BaseServer("init/CreateSleuthFurnishing.php", "createSleuthFurnishing") {}
    void build(const Text& furnishingID) { sent = {{"furnishingID", furnishingID}}; }
};

// Saves where a furnishing stands in the office: its slot, its position and its size. The answer has the
// placements of all the player's furnishings. The game ignores these placements while a later one is being
// saved.
class UserSleuthFurnishingUpdate : public BaseServer {
public:
    UserSleuthFurnishingUpdate() : BaseServer("user/userSleuthFurnishingUpdate.php", "updateFurnishing") {}
    void build(const FurnishingPlacement& placement);

private:
    void echoed(Answer& answer) override;
    void serverResponse(Answer& answer) override;
};
