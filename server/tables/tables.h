// The parts of the catalogue that are the same for all players: the stories, and the tables to which stories,
// players and sleuths refer, such as cities, age ratings and countries. The files of this folder contain the
// tables in English, with names instead of ids. When the server starts, `Tables` turns them into rows for the
// game.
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
    // Returns the texts of all tables in one language, by their ids. The translations are in server/words/,
    // or in the table itself.
    Record texts(const std::string& languageID) const;

    // The members from here on are for the functions that make the tables. `idOf` returns the same id for a
    // name at every start of the server, and `textOf` the same id for a text.
    Database& database;
    std::string idOf(std::string_view kind, std::string_view name) { return database.idOf("", kind, name); }
    std::string textOf(const std::string& english) { return textOf(std::vector{english}); }
    // Adds a text in several languages, the English words first, and returns its id. For tables that contain
    // their own translations.
    std::string textOf(const std::vector<std::string>& inLanguages);

private:
    // Each text in the languages that its table has, by the text's id.
    std::map<std::string, std::vector<std::string>> words;
};

struct Table {
    std::string_view section; // the list's name in the catalogue, such as "Cases.casesArray"
    Rows (*rows)(Tables& tables);
};

// All tables, with one list for each file of this folder.
extern const std::span<const Table> storyTables, placeTables, sleuthTables, themeTables;

} // namespace server
