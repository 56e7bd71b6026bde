// What the game says, in every language that it is offered in. The words are those of assets/texts/, built
// into the server.
#pragma once

#include "server/database.h"

namespace server {

struct Language {
    std::string id;       // by which the game asks for it
    std::string fileName; // of its words and of its picture
    std::string nameID;   // the text that names it
    Record words;         // by text id
    Record tableWords;    // what the server's own tables say, by their English words
};

// The first one's words stand in for those that another lacks. Raises std::runtime_error, with the line, on a
// mistake in a file.
const std::vector<Language>& languages();

// The words of the interface by text id, none of them missing.
Record interfaceTexts(const std::string& languageID);
// What a table of the server says, or the same in English where the language has no other words for it.
std::string translated(const std::string& english, const std::string& languageID);

// Whether the game's fonts have it. Players can type nothing else.
bool canBePrinted(char32_t letter);

} // namespace server
