#include "server/rights.h"

#include <algorithm>

namespace server {

namespace {

bool hasSavedPlay(Store& store, std::string_view userID, std::string_view storyID) {
    const std::vector<std::string> ids = store.playedIDsOf(storyID);
    return std::ranges::any_of(store.all("play", userID), [&](Record& play) {
        return !play.contains("dateDeleted") && std::ranges::count(ids, play["caseID"]);
    });
}

} // namespace

bool hasRight(Store& store, std::string_view userID, std::string_view storyID) {
    return store.find("right", userID, storyID) || hasSavedPlay(store, userID, storyID);
}

Record rightOn(const std::string& storyID, const std::string& userID) {
    return {{"userID", userID},
            {"setPermissionLevelID", PURCHASER},
            {"setDataID", storyID},
            {"setDataType", RIGHT_ON_A_STORY},
            {"setAccepted", "1"}};
}

bool giveStory(Store& store, const std::string& userID, const std::string& storyID) {
    if (hasRight(store, userID, storyID)) return false;
    store.save("right", userID, storyID, rightOn(storyID, userID));
    return true;
}

} // namespace server
