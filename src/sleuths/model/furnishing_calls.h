// The calls to the server about the furnishings of the player's office. Stories give furnishings as rewards.
#pragma once

#include "core/base_server.h"

class FurnishingPlacement;

// Gives the player a furnishing. The game's own records don't change.
class CreateSleuthFurnishing : public BaseServer {
public:
    CreateSleuthFurnishing() : BaseServer("init/CreateSleuthFurnishing.php", "createSleuthFurnishing") {}
    void build(const Text& furnishingID) { sent = {{"furnishingID", furnishingID}}; }
};

// Saves where a furnishing stands in the office: its slot, its position and its size. Each save is sent only
// after the answer to the previous one. Each answer has the placements of all the player's furnishings. The
// game takes them only from the answer to the last save, because an earlier answer would bring back old
// placements.
class UserSleuthFurnishingUpdate : public BaseServer {
public:
    UserSleuthFurnishingUpdate() : BaseServer("user/userSleuthFurnishingUpdate.php", "updateFurnishing") {}
    void build(const FurnishingPlacement& placement);

private:
    void echoed(Answer& answer) override;
    void serverResponse(Answer& answer) override;
};
