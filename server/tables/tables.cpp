#include "server/tables/tables.h"

#include "server/tables/texts.h"

namespace server {

Tables::Tables(Stories stories, Database& database) : stories(std::move(stories)), database(database) {
    DatabaseTransaction changes(database);
    for (std::span<const Table> file : {storyTables, sleuthTables, placeTables, themeTables})
        for (const Table& table : file) sections.emplace(table.section, table.rows(*this));
    changes.commit();
}

std::string Tables::textOf(const std::vector<std::string>& inLanguages) {
    std::string id = idOf("text", inLanguages[0]);
    words[id] = inLanguages;
    return id;
}

Record Tables::texts(const std::string& languageID) const {
    size_t language = 0;
    while (language < languages().size() && languages()[language].id != languageID) ++language;
    Record texts;
    for (const auto& [id, inLanguages] : words)
        texts[id] =
            language < inLanguages.size() ? inLanguages[language] : translated(inLanguages[0], languageID);
    return texts;
}

} // namespace server
