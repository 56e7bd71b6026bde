/*
 * Builds the rows of the story, place and theme tables once, when `Tables` is constructed.
 * Meanwhile `textOf` collects their English texts in `words`, which `texts` later copies and
 * translates into one language.
 */
#include "server/tables.h"

#include "server/texts.h"

namespace server {

Tables::Tables(Stories stories, Store& store) : stories(std::move(stories)), store(store) {
    Changes changes(store);
    for (std::span<const Table> file : {storyTables, placeTables, themeTables})
        for (const Table& table : file) sections.emplace(table.section, table.rows(*this));
    changes.keep();
}

std::string Tables::textOf(const std::string& english) {
    std::string id = idOf("text", english);
    words[id] = english;
    return id;
}

Record Tables::texts(const std::string& languageID) const {
    Record texts = words;
    for (auto& [id, text] : texts) text = translated(text, languageID);
    return texts;
}

} // namespace server
