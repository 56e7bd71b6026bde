// Which stories a user owns. For each story that a user has bought or been given, the database has a record
// of the kind "right". The game gets these records as they are stored. A user with a saved play owns the
// play's story even without a record.
#pragma once

#include "server/database.h"

namespace server {

bool hasRight(Database& database, std::string_view userID, std::string_view storyID);
// Returns the record that makes the user an owner of the story, but doesn't save it.
Record rightOn(const std::string& storyID, const std::string& userID);
// Makes the user an owner of the story. Returns false and changes nothing if the user owns the story already.
bool giveStory(Database& database, const std::string& userID, const std::string& storyID);

constexpr const char *RIGHT_ON_A_STORY = "0", *PURCHASER = "5";

} // namespace server
