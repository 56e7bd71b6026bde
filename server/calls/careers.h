// The stories that the user's own detectives have finished. Nothing is kept for this: the plays tell it.
#pragma once

#include "server/calls/calls.h"

namespace server {

// A row for each story that a detective has finished, by the first play that did.
Rows careersOf(const Request& request, const Rows& savedPlays);
// What the endings of those rows tell, by text id. Every other ending would give a solution away.
Record careerTextsOf(const Request& request, const std::string& languageID);

} // namespace server
