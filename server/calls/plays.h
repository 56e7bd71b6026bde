// Finds, saves and deletes plays. The database has a record of the kind "play" for each play, with the user
// as the owner and the play's number as the key. This record has the values of the play as a whole, such as
// its ending. For what happens to people and things, see play/play.h.
#pragma once

#include "server/calls/calls.h"

namespace server {

// Return the record of the play with this number, or of the play that the request names as `caseInstanceID`.
// Throw `Refused` if the user has no such play, or has deleted it.
Record playOf(const Request& request, const std::string& number);
inline Record playOf(const Request& request) { return playOf(request, request["caseInstanceID"]); }
inline bool isDeleted(const Record& play) { return play.contains("dateDeleted"); }
// Marks a play as deleted, and removes the records of what happened in it. Keeps the play's own record and
// those of its sleuths, because deleted plays still count for a sleuth's career. Returns false only if
// there is no record of the play.
bool deletePlay(const Request& request, const std::string& number);
// Returns the story with this id. Throws `Refused` if there is none, or if it can't be played.
const Story& storyOf(const Request& request, std::string_view caseID);
// Throws `Refused` unless the sleuth belongs to the story, or is one that the user has created and not
// deleted.
void checkSleuth(const Request& request, const Story& story, const std::string& sleuthID);
// Corrects a play's record if the author has changed the story since the record was saved. For example,
// replaces scripts that the story no longer has. Also adds the hooks that the record doesn't have yet.
void adaptToStory(const Request& request, Record& play);
void savePlay(const Request& request, const Record& play);
// Saves the present time as the time at which the user last played this play, and returns it.
std::string saveLastPlayed(const Request& request, const Record& play);

// Returns a row for each sleuth of each play that the user has saved, in the form in which the game gets it.
// Includes deleted plays.
Rows savedPlaysOf(const Request& request);

} // namespace server
