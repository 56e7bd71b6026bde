// What several sorts of things say in the same way.
#pragma once

#include "server/stories/manuscript.h"

namespace server {

// The keys of all that the player can look at. The second part is for what has a picture.
#define DESCRIBED "name text voice "
#define PICTURED DESCRIBED "picture credit creditLink "

// What a talk line or an introduction can make known, and what one can talk about.
constexpr const char* KNOWABLE = "person location item topic event clue relation";

// Adds the thing's row, with whom to thank for its picture, and its looks.
void addPictured(Manuscript& story, const Thing& thing, std::string_view section, Record row,
                 const std::string& picture);
// Of whom to thank: what the game opens.
std::string addressIn(const Entry& link);
void addLooks(Manuscript& story, const Thing& thing, const std::string& picture);
// For doors, hover spots, neighbourhoods and clues, which have no other place for the state of their script.
void addState(Manuscript& story, const Thing& thing, const std::string& state);

// "1926-05-03 21:40" as the protocol has it.
std::string timeOf(const Entry& time);
// The numbers by which a play keeps where a person or an item is.
int statusOfPerson(const Entry& status);
int statusOfItem(const Entry& status);

// A choice that the played sleuth can take only with what it needs: "Brass Key", "Charm 5", "rapport 2".
// Gives its id.
std::string addChoice(Manuscript& story, const Entry& where, const std::string& textID,
                      const std::vector<std::string>& needs);

} // namespace server
