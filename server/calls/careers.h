// The careers of a user's own detectives: which stories they have finished, and with which endings. Careers
// aren't stored, but worked out from the user's plays.
#pragma once

#include "server/calls/calls.h"

namespace server {

// For each of the user's own detectives, and each story that this detective has finished, returns a row with
// the play in which that happened first.
Rows careersOf(const Request& request, const Rows& savedPlays);
// Returns the texts of the endings in the user's careers, by their ids. The game gets no other endings, which
// would give solutions away.
Record careerTextsOf(const Request& request, const std::string& languageID);

} // namespace server
