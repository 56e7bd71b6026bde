/*
 * Decides whether a user owns a story, from a stored right or from a saved play, and stores a
 * right if there is neither.
 */
#include "server/rights.h"

#include <algorithm>

namespace server {

namespace {

// A play that has a `dateDeleted` no longer counts.
bool hasSavedPlay(Database& database, std::string_view userID, std::string_view storyID) {
    const std::vector<std::string> ids = database.playedIDsOf(storyID);
    return std::ranges::any_of(database.all("play", userID), [&](Record& play) {
        return !play.contains("dateDeleted") && std::ranges::count(ids, play["caseID"]);
    });
}

} // namespace

bool hasRight(Database& database, std::string_view userID, std::string_view storyID) {
    return database.find("right", userID, storyID) || hasSavedPlay(database, userID, storyID);
}

Record rightOn(const std::string& storyID, const std::string& userID) {
    return {{"userID", userID},
            {"setPermissionLevelID", PURCHASER},
            {"setDataID", storyID},
            {"setDataType", RIGHT_ON_A_STORY},
            {"setAccepted", "1"}};
}

// The result also serves as a number: if a new owner orders 3 copies, `deliver` subtracts 1 and
// leaves 2 to give away.
bool giveStory(Database& database, const std::string& userID, const std::string& storyID) {
    if (hasRight(database, userID, storyID)) return false;
    database.save("right", userID, storyID, rightOn(storyID, userID));
    return true;
}

} // namespace server
