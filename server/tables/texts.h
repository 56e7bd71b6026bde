// The texts of the game's interface in all its languages. They come from assets/texts/ and are built into the
// server.
#pragma once

#include "server/database.h"

namespace server {

struct Language {
    std::string id;       // the game asks for the language by this id
    std::string fileName; // such as "german", for assets/texts/german.txt and for the language's picture
    std::string code;     // what web pages call the language, such as "de"
    std::string nameID;   // the id of the text with the language's name
    Record words;         // the texts of the interface; the keys are their ids
    Record tableWords;    // translations of the texts in server/tables/; the keys are the English words
};

// Returns all languages. The first one is English, which is used for texts that another language doesn't
// have. Throws std::runtime_error with the file and the line if a text has an unknown name or appears twice.
const std::vector<Language>& languages();

// Return all texts of the interface. The keys are their ids. Texts that the language doesn't have are in
// English.
Record interfaceTexts(const Language& language);
Record interfaceTexts(const std::string& languageID);
// Returns the translation of a text in server/tables/, or the English words if there is none.
std::string translated(const std::string& english, const std::string& languageID);

// Returns whether the game's fonts have this character.
bool canBePrinted(char32_t letter);

} // namespace server
