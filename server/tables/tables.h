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
    // Returns the texts of all tables in the given language. The keys are the ids of the texts. A text
    // without a translation in assets/texts/ stays as it is.
    Record texts(const std::string& languageID) const;

    // The members from here on are for the functions that make the tables. `idOf` returns the id of a name,
    // and `textOf` adds an English text and returns its id. These ids stay the same each time the server
    // starts.
    Database& database;
    std::string idOf(std::string_view kind, std::string_view name) { return database.idOf("", kind, name); }
    std::string textOf(const std::string& english);

private:
    Record words; // in English, by the id of the text
};

struct Table {
    std::string_view section; // the list's name in the catalogue, such as "Cases.casesArray"
    Rows (*rows)(Tables& tables);
};

extern const std::span<const Table> storyTables, placeTables, sleuthTables, themeTables;

} // namespace server
