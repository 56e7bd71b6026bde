// Who has which story. A right names the story by its base id, and is kept with the kind "right" as the row
// that clients get. Whoever has a saved play counts among the owners: the story was free when they began.
#pragma once

#include "server/database.h"

namespace server {

bool hasRight(Database& database, std::string_view userID, std::string_view storyID);
// The row of a purchaser.
Record rightOn(const std::string& storyID, const std::string& userID);
// Makes the user a purchaser of the story, be it by an order, a gift or a key. False, and nothing changes,
// when the user has it already.
bool giveStory(Database& database, const std::string& userID, const std::string& storyID);

constexpr const char *RIGHT_ON_A_STORY = "0", *PURCHASER = "5";

} // namespace server
