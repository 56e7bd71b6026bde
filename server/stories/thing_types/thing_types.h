// Functions that several types of things use, for example for their pictures and times, and for what a choice
// requires of the sleuth.
#pragma once

#include "server/stories/manuscript.h"

namespace server {

// The keys with which authors describe a thing. `PICTURED` is for things that also have a picture.
#define DESCRIBED "name text voice "
#define PICTURED DESCRIBED "picture credit creditLink "

// The types of things that authors can name after `reveals`, in a conversation or in an introduction. Players
// can also talk about such things.
constexpr const char* KNOWABLE = "person location item topic event clue relation";

// Adds a thing that has a picture to the game's list `section`. Completes `row` with the thing's name and the
// credit for its picture. Also adds the thing's looks: other pictures, names or texts that the thing can get
// during a play.
void addPictured(Manuscript& story, const Thing& thing, std::string_view section, Record row,
                 const std::string& picture);
// Returns whom to thank for a picture or sound, or an empty text if the author hasn't said so.
std::string creditIn(const Entry& credit);
// Returns the address that an author has given, for example as `creditLink`, or an empty text if there is
// none. Throws a `Mistake` for an address such as "file:///notes.txt", which the game wouldn't open.
std::string addressIn(const Entry& link);
void addLooks(Manuscript& story, const Thing& thing, const std::string& picture);
// Says which script of a thing runs first in a new play. `state` is the id of this script, as
// `Manuscript::hook` returns it. Call this function for each door, neighbourhood, clue, and spot (a thing to
// look at on a map), even if it has no script.
void addState(Manuscript& story, const Thing& thing, const std::string& state);

// Returns a time such as "1926-05-03 21:40" in the form that the game reads.
std::string timeOf(const Entry& time);
// Return the game's number for a status such as "hidden", or 0 if the author has left the status out.
int statusOfPerson(const Entry& status);
int statusOfItem(const Entry& status);

// Adds a choice for the player, such as an answer in a conversation or a move in a chase. Returns its id.
// `needs` lists what the choice requires, such as "Brass Key", "Charm 5" or "rapport 2" (how much a person
// must like the sleuth). The list can be empty.
std::string addChoice(Manuscript& story, const Entry& where, const std::string& textID,
                      const std::vector<std::string>& needs);

} // namespace server
