#include "server/tables/tables.h"

#include "server/tables/texts.h"

namespace server {

namespace {

// A text of a story in all of the game's languages.
std::vector<std::string> wordsOf(const Content& content, const std::string& textID) {
    std::vector<std::string> words;
    for (const Language& language : languages()) {
        const Sections& worded = content.worded.at(content.worded.contains(language.id) ? language.id : "");
        for (const Record& text : worded.at("LanguageTranslatedText"))
            if (text.at("textID") == textID) words.push_back(text.at("translatedText"));
    }
    return words;
}

} // namespace

Tables::Tables(Stories stories, Store& store) : stories(std::move(stories)), store(store) {
    Changes changes(store);
    for (std::span<const Table> file : {storyTables, sleuthTables, placeTables, themeTables})
        for (const Table& table : file) sections.emplace(table.section, table.rows(*this));
    for (const Story& story : this->stories.stories) {
        const auto endings = story.content.sections.find("Solves.ResultsArray");
        if (endings == story.content.sections.end()) continue;
        for (const Record& ending : endings->second)
            if (const auto told = wordsOf(story.content, ending.at("resultTextID")); !told.empty())
                endingTexts[ending.at("caseResultID")] = textOf(told);
    }
    changes.keep();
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
