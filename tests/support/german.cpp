/*
 * Finds English texts that are left in a German game. `textsOn` collects what a display shows, and
 * `englishAmong` looks in it for words that the server's English texts use and its German ones
 * don't. Words from the loaded stories are excepted. `hideWordsOfStory` instead makes the spoken
 * texts themselves unreadable, so that other texts stand out.
 */
#include "tests/support/german.h"

#include "case/model/case.h"
#include "server/tables/texts.h"
#include "sleuths/model/sleuth.h"
#include "sleuths/model/sleuth_history.h"
#include "tests/support/on_stage.h"
#include "text/language_translated_text.h"
#include "text/printed_text.h"

#include <algorithm>

namespace {

using Words = std::set<std::string>;

// Adds the words of a text in lower case. Leaves out single letters, and words with a digit, such as parts of
// an address.
void addWords(Words& words, std::string_view text) {
    std::string word;
    // Goes one step past the end, where a made-up space finishes the last word.
    for (size_t at = 0; at <= text.size();) {
        const char32_t letter = at < text.size() ? nextCharacter(text, at) : (++at, U' ');
        const bool isPlain = letter < 128 && std::isalnum(int(letter));
        // The second range has accented letters such as "ü" and "ß". Without it, "für" would fall
        // apart into "f" and "r".
        if (isPlain || (letter >= 0xC0 && letter < 0x250)) {
            appendCharacter(word, isPlain ? char32_t(std::tolower(int(letter))) : letter);
        } else {
            // Digits are collected with the letters, so that "12b" is dropped as a whole and
            // doesn't leave a "b".
            if (word.size() > 1 && std::ranges::none_of(word, [](char c) { return c >= '0' && c <= '9'; }))
                words.insert(word);
            word.clear();
        }
    }
}

Words wordsOf(const server::Language& language) {
    Words words;
    for (const auto& [id, text] : language.words) addWords(words, text);
    return words;
}

const Words& onlyEnglish() {
    // Built on the first call and then kept. Words that occur in both languages are removed,
    // because they prove nothing.
    static const Words words = [] {
        Words english = wordsOf(server::languages().at(0));
        const Words german = wordsOf(server::languages().at(1));
        std::erase_if(english, [&](const std::string& word) { return german.contains(word); });
        return english;
    }();
    return words;
}

Words wordsOfStories() {
    // Collected anew for each call, since the dictionaries depend on what the game has loaded by
    // then.
    Words words;
    for (const auto& text : LanguageTranslatedText::translatedTextDictionary)
        if (text->voiceoverID.isSet()) addWords(words, text->translatedText);
    for (const auto& story : Case::CaseDictionary)
        for (const Text& text : {story->Name, story->Description}) addWords(words, text);
    for (const auto& sleuth : Sleuth::SleuthDictionary)
        for (const Text& text : {sleuth->sleuthName, sleuth->sleuthDescription}) addWords(words, text);
    for (const auto& played : SleuthHistory::sleuthHistoryDict)
        addWords(words, LanguageTranslatedText::getTextByID(played->result));
    return words;
}

} // namespace

std::set<std::string> textsOn(const Ref<Display>& display) {
    std::set<std::string> texts;
    for (const auto& text : all<PrintedText>(display)) texts.insert(text->words().str());
    return texts;
}

std::string englishAmong(const std::set<std::string>& texts) {
    const Words ofStories = wordsOfStories();
    std::string found;
    // The table lookup compares the whole text, the later check single words. A word that is in
    // neither language's texts, such as a name, isn't reported.
    for (const std::string& text : texts) {
        // Report an English text from the server's tables, such as the name of a country.
        if (server::languages().at(1).tableWords.contains(text)) found += text + "\n";
        if (text.find("://") != text.npos || text.find(".com/") != text.npos) continue; // a web address
        Words words;
        addWords(words, text);
        for (const std::string& word : words)
            if (onlyEnglish().contains(word) && !ofStories.contains(word))
                found += word + ": " + text.substr(0, 100) + "\n";
    }
    return found;
}

void hideWordsOfStory() {
    for (const auto& text : LanguageTranslatedText::translatedTextDictionary) {
        if (!text->voiceoverID.isSet()) continue;
        std::string hidden = text->translatedText.str();
        // Changes letters only: "Don|apo;t go" becomes "xxx|apo;x xx", and "|lt;TITLE|gt;" stays
        // whole because the search for its last ";" starts at "|gt;".
        for (size_t at = 0; at < hidden.size(); ++at) {
            if (hidden[at] == '|') // a character such as |apo; or a placeholder such as |lt;TITLE|gt;
                at = hidden.find(';', hidden.compare(at, 4, "|lt;") ? at : hidden.find("|gt;", at));
            else if (std::isalpha(static_cast<unsigned char>(hidden[at])))
                hidden[at] = 'x';
            // Without this, `++at` would turn `npos` into 0 and the loop would start again. The
            // rest of a text with an unfinished code stays as it is.
            if (at == hidden.npos) break;
        }
        text->translatedText = hidden;
    }
}
