// Finds words in scripts that have no value, such as misspelt variables. For example, a script may say
// `local fits = true`, and later `if fit then`. Lua takes `fit` for nil without a complaint, so this
// condition is never true.
#include "server/stories/script_check.h"

#include <algorithm>

namespace server {

namespace {

// Words that no script has to give a value: Lua's own, such as "else", and what every script can use.
constexpr std::string_view KNOWN_WORDS =
    " and break do else elseif end false for function if in local nil not or repeat return then true until "
    "while Effects _VERSION arg assert collectgarbage error gcinfo getmetatable ipairs math next os pairs "
    "pcall print rawequal rawget select self setmetatable string table tonumber tostring type unpack xpcall ";
// With these words, a script can set a variable whose name it puts together while it runs.
constexpr std::string_view WORDS_FOR_ANY_NAME[] = {"_G", "getfenv", "loadstring", "rawset", "setfenv"};

} // namespace

void Manuscript::collectWords(const std::string& script, const std::function<Entry(size_t)>& lineAt) {
    const auto [known, isNew] = scriptsWithWords.insert(script);
    if (!isNew) return; // several hooks can have the same script
    size_t line = 0;
    for (auto at = known->begin(); at != known->end();) {
        line += *at == '\n';
        const auto end = std::find_if_not(at, known->end(), isInWord);
        if (end == at) {
            ++at;
            continue;
        }
        const auto [use, isFirst] = wordsInScripts.try_emplace(
            std::string(at, end), WordInScript{lineAt(line), &*known, size_t(at - known->begin())});
        use->second.isOnlyUse = isFirst;
        at = end;
    }
}

void Manuscript::remarkOnUnsetWords() {
    constexpr size_t MOST_LETTERS = 20'000'000; // to be compiled, so that no check takes long
    size_t letters = 0;
    for (std::string_view word : WORDS_FOR_ANY_NAME)
        if (wordsInScripts.contains(word)) return;
    for (const auto& [word, use] : wordsInScripts) {
        if (!use.isOnlyUse || std::isdigit(uint8_t(word[0])) ||
            KNOWN_WORDS.find(" " + word + " ") != std::string_view::npos)
            continue;
        if ((letters += use.script->size()) > MOST_LETTERS) return;
        const double before = processorSeconds();
        // This word occurs only once in all scripts. If the script uses its value there, the script is also
        // correct with "(nil)" in place of the word. It isn't if the word gets a value there, as in
        // `local fits = true`, or if it is a key. With ")", the script is only correct if the word is in a
        // text.
        auto isCorrectWith = [&](std::string_view other) {
            std::string script = *use.script;
            return syntaxErrorIn(script.replace(use.at, word.size(), other), "").first == 0;
        };
        if (isCorrectWith("(nil)") && !isCorrectWith(")"))
            remark(use.where, "no script gives " + inQuotes(word) + " a value");
        time.since += processorSeconds() - before; // only a check needs this time, not the start of the game
    }
}

} // namespace server
