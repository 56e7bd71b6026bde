// The plays of the stories: each belongs to one user, and has a number of its own. They are kept with the
// kind "play", the user as their owner and the number as their key; what a call tells of a play joins its
// record.
#pragma once

#include "server/calls/calls.h"

namespace server {

// The play that a request names as its `caseInstanceID`. Refused when it is not the user's own.
Record playOf(const Request& request);
void savePlay(const Request& request, const Record& play);

// The user's saved plays with all that is known of them: a row for each sleuth of each play.
std::vector<Record> savedPlaysOf(const Request& request);

} // namespace server
