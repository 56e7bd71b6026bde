// The careers of a user's own detectives: which stories they have finished, and with which endings. Careers
// aren't stored, but worked out from the user's plays.
#pragma once

#include "server/calls/calls.h"

namespace server {

// Returns the careers of the user's own detectives. Each row is about a story that a detective has finished.
// If a detective has finished a story in several plays, the row is about the one with the earliest
// `dateEnded`.
Rows careersOf(const Request& request, const Rows& savedPlays);
// Returns the texts of the endings that the user's own detectives have reached, by the ids of the texts. If a
// detective has finished a story in several plays, only the play with the earliest `dateEnded` counts. Leaves
// out all other endings, because their texts would give away solutions.
Record careerTextsOf(const Request& request, const std::string& languageID);

} // namespace server
