/*
 * Runs each table's function once, in one database transaction, and keeps the English texts that
 * these functions register, for `texts` to translate later.
 */
#include "server/tables/tables.h"

#include "server/tables/texts.h"

namespace server {

Tables::Tables(Stories stories, Database& database) : stories(std::move(stories)), database(database) {
    DatabaseTransaction changes(database);
    for (std::span<const Table> file : {storyTables, sleuthTables, placeTables, themeTables})
        for (const Table& table : file) sections.emplace(table.section, table.rows(*this));
    changes.commit();
}

std::string Tables::textOf(const std::string& english) {
    std::string id = idOf("text", english);
    // Two tables with the same English words get the same id and share this entry.
    words[id] = english;
    return id;
}

Record Tables::texts(const std::string& languageID) const {
    Record texts;
    for (const auto& [id, english] : words) texts[id] = translated(english, languageID);
    return texts;
}

} // namespace server
