// The furnishings of a user's office. Stories give them, as the rewards of their endings.
#include "server/calls/plays.h"

namespace server {

namespace {

constexpr auto FURNISHING = "furnishing"; // by user, and the furnishing's id

bool isReward(const Request& request, const std::string& furnishingID) {
    for (const Story& story : request.tables.stories.stories)
        for (const auto& [ending, rewards] : story.content.rewards)
            for (const Record& reward : rewards)
                if (reward.at("furnishingid") == furnishingID) return true;
    return false;
}

// Who earns it a second time has it once, since the first.
FormVariables createSleuthFurnishing(const Request& request) {
    const std::string userID = request["userID"], id = request["furnishingID"];
    if (!isReward(request, id)) throw Refused("No story gives this furnishing.");
    if (!request.store.find(FURNISHING, userID, id))
        request.store.save(FURNISHING, userID, id, {{"furnishingID", id}, {"dateUnlocked", timeNow()}});
    return {};
}

constexpr Operation operations[] = {
    {"init/CreateSleuthFurnishing.php", "createSleuthFurnishing", Session::user, createSleuthFurnishing},
};

} // namespace

constinit const std::span<const Operation> furnishingOperations = operations;

} // namespace server
