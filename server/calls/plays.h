// Saved plays. A play is one run through a story. It belongs to a user, and is stored as a record of the kind
// "play" with its number as the key. Calls that change a value of the play add it to this record.
#pragma once

#include "server/calls/calls.h"

namespace server {

// Return the play with this number, or the one that the request names as `caseInstanceID`. They throw
// `Refused` if it isn't a play of the user, or if it was deleted.
Record playOf(const Request& request, const std::string& number);
inline Record playOf(const Request& request) { return playOf(request, request["caseInstanceID"]); }
inline bool isDeleted(const Record& play) { return play.contains("dateDeleted"); }
// Deletes a play, except for its own record and those of its sleuths: a sleuth's career needs them. Does
// nothing if the play is deleted already. Returns false if the user never had it.
bool deletePlay(const Request& request, const std::string& number);
// Returns the story with this id. Throws `Refused` if there is none, or if it can't be played.
const Story& storyOf(const Request& request, const std::string& caseID);
// Throws `Refused` unless the sleuth belongs to the story, or is the user's own and hasn't been deleted.
void checkSleuth(const Request& request, const Story& story, const std::string& sleuthID);
// Changes a play's record so that it fits the story, which the author may have changed since: corrects the
// introduction, and gives each of the story's own hooks a state.
void adaptToStory(const Request& request, Record& play);
void savePlay(const Request& request, const Record& play);

// Returns everything that is stored about the user's plays: a row for each sleuth of each play. Deleted plays
// are included.
Rows savedPlaysOf(const Request& request);

} // namespace server
