// Answers the calls about the furniture in a user's office. Users get furniture as a reward when they reach
// certain endings of stories.
#include "server/calls/plays.h"
#include "server/json.h"

#include <charconv>
#include <cmath>

namespace server {

namespace {

// Records of this kind say which furnishings a user has. Their key is the furnishing's id.
constexpr auto FURNISHING = "furnishing";
// Each furnishing has a record of this kind, which says where the furnishing is in the user's office. The key
// of the record is the furnishing's `placementID`.
constexpr auto PLACEMENT = "placement";

bool isReward(const Request& request, const std::string& furnishingID) {
    for (const Story& story : request.tables.stories.stories)
        for (const auto& [ending, rewards] : story.content.rewards)
            for (const Record& reward : rewards)
                if (reward.at("furnishingid") == furnishingID) return true;
    return false;
}

// Gives the user a furnishing. Does nothing if the user has this furnishing already.
FormVariables createSleuthFurnishing(const Request& request) {
    const std::string userID = request["userID"], id = request["furnishingID"];
    if (!isReward(request, id)) throw Refused("No story gives this furnishing.");
    if (request.database.find(FURNISHING, userID, id)) return {};
    const std::string number = request.database.newNumber(PLACEMENT);
    request.database.save(FURNISHING, userID, id,
                          {{"furnishingID", id}, {"placementID", number}, {"dateUnlocked", timeNow()}});
    request.database.save(
        PLACEMENT, userID, number,
        {{"furnishingplacementid", number}, {"slotid", "0"}, {"x", "0"}, {"y", "0"}, {"scale", "1"}});
    return {};
}

bool isRealNumber(const std::string& text) {
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && std::isfinite(number);
}

// Moves a furnishing in the user's office. Accepts any slot (a place for one furnishing), because the server
// has no list of the slots.
FormVariables updateFurnishing(const Request& request) {
    const std::string userID = request["userID"], number = request["furnishingPlacementID"];
    auto placement = request.database.find(PLACEMENT, userID, number);
    if (!placement) throw Refused("You have no such furnishing.");
    for (auto [key, variable] : {std::pair{"slotid", "slotID"}, {"x", "x"}, {"y", "y"}, {"scale", "scale"}}) {
        if (!isRealNumber(request[variable])) throw Refused("That is no place for a furnishing.");
        (*placement)[key] = request[variable];
    }
    request.database.save(PLACEMENT, userID, number, *placement);
    return {{"userFurnishings", jsonOf(request.database.all(PLACEMENT, userID))}};
}

constexpr Operation operations[] = {
    {"init/CreateSleuthFurnishing.php", "createSleuthFurnishing", Session::user, createSleuthFurnishing},
    {"user/userSleuthFurnishingUpdate.php", "updateFurnishing", Session::user, updateFurnishing},
};

} // namespace

constinit const std::span<const Operation> furnishingOperations = operations;

} // namespace server
