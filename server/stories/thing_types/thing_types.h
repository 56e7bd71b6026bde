// Functions for what several types of things have in common, such as looks, times and the requirements of
// choices.
#pragma once

#include "server/stories/manuscript.h"

namespace server {

// The keys that authors can give to everything that players can look at. `PICTURED` is for things that also
// have a picture.
#define DESCRIBED "name text voice "
#define PICTURED DESCRIBED "picture credit creditLink "

// The types of things that a line of a conversation or an introduction can make known. Players can also talk
// about these.
constexpr const char* KNOWABLE = "person location item topic event clue relation";

// Adds a thing's row to the list `section`, with the name and address of whoever made its picture. Also adds
// the thing's looks.
void addPictured(Manuscript& story, const Thing& thing, std::string_view section, Record row,
                 const std::string& picture);
// Returns the web or mail address from a `creditLink`, which the game can open. Throws a `Mistake` if it is
// something else.
std::string addressIn(const Entry& link);
void addLooks(Manuscript& story, const Thing& thing, const std::string& picture);
// Adds the state in which a thing's script begins. This is only for doors, hover spots, neighbourhoods and
// clues: other things have this state in their own rows.
void addState(Manuscript& story, const Thing& thing, const std::string& state);

// Returns a time such as "1926-05-03 21:40" in the form that the game reads.
std::string timeOf(const Entry& time);
// Return the number that a play saves for the status of a person or an item, such as "hidden".
int statusOfPerson(const Entry& status);
int statusOfItem(const Entry& status);

// Adds a choice that requires something of the played sleuth, and returns its id. `needs` can contain for
// example "Brass Key", "Charm 5" or "rapport 2".
std::string addChoice(Manuscript& story, const Entry& where, const std::string& textID,
                      const std::vector<std::string>& needs);

} // namespace server
