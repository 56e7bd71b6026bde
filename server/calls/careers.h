// The careers of a user's own detectives: which stories they have finished, and with which endings. Careers
// aren't stored, but worked out from the user's plays.
#pragma once

#include "server/calls/calls.h"

namespace server {

// Returns the careers of the user's own detectives. There is a row for each story that a detective has
// finished. If a detective has finished a story several times, the row is about the first time.
Rows careersOf(const Request& request, const Rows& savedPlays);
// Returns the texts of the endings in the user's careers, by their ids. Leaves out all other endings, because
// their texts would give away solutions.
Record careerTextsOf(const Request& request, const std::string& languageID);

} // namespace server
