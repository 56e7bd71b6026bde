// `Tables` contains the part of the catalogue that is the same for all players, such as the lists of stories,
// cities and countries. The game downloads the catalogue for the hub.
//
// Many lists are written down in the files of this folder, with English names instead of ids. When the server
// starts, `Tables` turns the lists into rows for the game.
#pragma once

#include "server/json.h"
#include "server/stories/stories.h"

#include <span>

namespace server {

class Tables {
public:
    Tables(Stories stories, Database& database);

    const Stories stories;
    Sections sections;
    // Returns the texts of all tables in the given language. The keys are the ids of the texts. Translations
    // are in server/words/, or in the table itself. A text without a translation stays as it is.
    Record texts(const std::string& languageID) const;

    // The members from here on are for the functions that make the tables. `idOf` returns the id of a name,
    // and `textOf` adds a text and returns its id. These ids stay the same each time the server starts.
    Database& database;
    std::string idOf(std::string_view kind, std::string_view name) { return database.idOf("", kind, name); }
    std::string textOf(const std::string& english) { return textOf(std::vector{english}); }
    // Adds a text together with its translations, and returns the id of the text. `inLanguages` has the same
    // order as `languages()`, and so begins with the English words.
    std::string textOf(const std::vector<std::string>& inLanguages);

private:
    // The keys are the ids of the texts. Each value contains first the English words, and then the
    // translations from the table, if any.
    std::map<std::string, std::vector<std::string>> words;
};

struct Table {
    std::string_view section; // the list's name in the catalogue, such as "Cases.casesArray"
    Rows (*rows)(Tables& tables);
};

extern const std::span<const Table> storyTables, placeTables, sleuthTables, themeTables;

} // namespace server
