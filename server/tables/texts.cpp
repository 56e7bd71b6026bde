#include "server/tables/texts.h"

#include "platform/codecs.h"
#include "text_headers.inc" // the texts.h files of the game

#include <algorithm>
#include <sstream>
#include <stdexcept>
#include <unordered_map>

namespace server {

namespace {

#include "own_texts.inc"

// The texts that have a name in the game's code, with their ids. CMakeLists.txt makes text_names.inc.
constexpr std::pair<std::string_view, TextID> names[] = {
#include "text_names.inc"
};

constexpr std::pair<char32_t, char32_t> LETTERS[] = {
#include "assets/letters.inc"
};

// Returns the ids of a text. `name` is the text's name in the game's code, or its id if it has no name. Empty
// if the code has no text with this name. Many texts have two ids: one for the production server, and one for
// all other servers.
std::vector<std::string> idsOf(const std::string& name) {
    static const auto known = [] {
        return std::unordered_map<std::string_view, TextID>(std::begin(names), std::end(names));
    }();
    if (name.find_first_not_of("0123456789") == name.npos) return {name};
    auto text = known.find(name);
    if (text == known.end()) return {};
    std::vector<std::string> ids;
    for (int id : {text->second.production, text->second.elsewhere})
        if (id) ids.push_back(std::to_string(id));
    return ids;
}

std::string_view withoutQuotes(std::string_view text) {
    bool isQuoted = text.size() > 1 && text.front() == '"' && text.back() == '"';
    return isQuoted ? text.substr(1, text.size() - 2) : text;
}

// Reads the texts of a language. The beginning of assets/texts/english.txt explains how they are written.
Language readLanguage(const std::string& id, const std::string& fileName, const std::string& code,
                      const std::string& nameID, const char* source) {
    Language language{id, fileName, code, nameID};
    std::istringstream lines(source);
    std::vector<std::string*> texts; // the text of the latest line, once for each of its ids
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        const std::string content(trimmed(line));
        if (content.empty() || content.front() == '#') continue;
        if (line.front() == ' ' || line.front() == '\t') {
            // An indented line adds a paragraph to the text above it.
            for (std::string* text : texts) *text += "\n\n" + content;
            continue;
        }
        const size_t equals = content.find('=');
        const std::string name(trimmed(content.substr(0, equals)));
        texts.clear();
        if (name.starts_with('"'))
            texts = {&language.tableWords[std::string(withoutQuotes(name))]};
        else
            for (const std::string& id : idsOf(name)) texts.push_back(&language.words[id]);
        if (equals == content.npos || texts.empty() || !texts.front()->empty())
            throw std::runtime_error(fileName + ".txt:" + std::to_string(number) +
                                     ": this is no text, or stands here twice: " + content);
        for (std::string* text : texts) *text = withoutQuotes(trimmed(content.substr(equals + 1)));
    }
    return language;
}

// Returns the language with this id, or English if there is none.
const Language& languageOf(const std::string& id) {
    const std::vector<Language>& all = languages();
    auto language = std::find_if(all.begin(), all.end(), [&](auto& known) { return known.id == id; });
    return language == all.end() ? all.front() : *language;
}

} // namespace

const std::vector<Language>& languages() {
    static const std::vector<Language> all = {
        readLanguage("1", "english", "en", "700001", english),
        readLanguage("2", "german", "de", "700002", german),
    };
    return all;
}

Record interfaceTexts(const std::string& languageID) { return interfaceTexts(languageOf(languageID)); }

Record interfaceTexts(const Language& language) {
    Record texts = language.words;
    texts.insert(languages().front().words.begin(), languages().front().words.end());
    return texts;
}

std::string translated(const std::string& english, const std::string& languageID) {
    const Record& words = languageOf(languageID).tableWords;
    auto translation = words.find(english);
    return translation == words.end() ? english : translation->second;
}

bool canBePrinted(char32_t letter) {
    return std::any_of(std::begin(LETTERS), std::end(LETTERS),
                       [&](auto range) { return letter >= range.first && letter <= range.second; });
}

} // namespace server
