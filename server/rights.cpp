#include "server/rights.h"

namespace server {

bool hasRight(Store& store, std::string_view userID, std::string_view storyID) {
    return store.find("right", userID, storyID).has_value();
}

bool giveStory(Store& store, const std::string& userID, const std::string& storyID) {
    if (hasRight(store, userID, storyID)) return false;
    store.save("right", userID, storyID,
               {{"userID", userID},
                {"setPermissionLevelID", PURCHASER},
                {"setDataID", storyID},
                {"setDataType", RIGHT_ON_A_STORY},
                {"setAccepted", "1"}});
    return true;
}

} // namespace server
