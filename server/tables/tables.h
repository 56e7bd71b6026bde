// What the store tells everybody alike: the stories, and the tables of what stories, players and sleuths
// refer to, such as cities, age ratings and countries. The tables are written in English, with names in place
// of numbers. They become rows of the catalogue when the server starts.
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
    // The words of all tables by text id. server/words/ has them in the other languages.
    Record texts(const std::string& languageID) const;

    // For the tables. The same name has the same id at every start, and the same words are the same text.
    Database& database;
    std::string idOf(std::string_view kind, std::string_view name) { return database.idOf("", kind, name); }
    std::string textOf(const std::string& english) { return textOf(std::vector{english}); }
    // English words, and those in the other languages where the table itself has them.
    std::string textOf(const std::vector<std::string>& inLanguages);

private:
    std::map<std::string, std::vector<std::string>> words; // by id
};

struct Table {
    std::string_view section; // as in Sections
    Rows (*rows)(Tables& tables);
};

// The lists that make them up, one for each file.
extern const std::span<const Table> storyTables, placeTables, sleuthTables, themeTables;

} // namespace server
