// The rights of users to stories. For each story that a user has bought or been given, the database has a
// record of the kind "right". This record is also the row that the game gets. Users with a saved play count
// as owners too: the story was free when they began.
#pragma once

#include "server/database.h"

namespace server {

bool hasRight(Database& database, std::string_view userID, std::string_view storyID);
// Returns the right of a user who has bought the story.
Record rightOn(const std::string& storyID, const std::string& userID);
// Makes the user an owner of the story, after an order, a gift or the use of a key. Returns false and changes
// nothing if the user has the story already.
bool giveStory(Database& database, const std::string& userID, const std::string& storyID);

constexpr const char *RIGHT_ON_A_STORY = "0", *PURCHASER = "5";

} // namespace server
