// The plays of the stories: each belongs to one user, and has a number of its own. They are kept with the
// kind "play", the user as their owner and the number as their key; what a call tells of a play joins its
// record.
#pragma once

#include "server/calls/calls.h"

namespace server {

// The play of that number, or the one that a request names as its `caseInstanceID`. Refused when it is not
// the user's own, or was deleted.
Record playOf(const Request& request, const std::string& number);
inline Record playOf(const Request& request) { return playOf(request, request["caseInstanceID"]); }
inline bool isDeleted(const Record& play) { return play.contains("dateDeleted"); }
// The rows of its sleuths stay, and with them the play's record. False when the user never had it.
bool deletePlay(const Request& request, const std::string& number);
// Refused when there is none.
const Story& storyOf(const Request& request, const std::string& caseID);
// Refused unless the sleuth is the user's own, and not deleted, or the story's.
void refuseStranger(const Request& request, const Story& story, const std::string& sleuthID);
// Fits a play's record to the story as it is now: its introduction, and a state for each of its own hooks.
void completeHookStates(const Request& request, Record& play);
void savePlay(const Request& request, const Record& play);

// The user's saved plays with all that is known of them: a row for each sleuth of each play.
Rows savedPlaysOf(const Request& request);

} // namespace server
