#include "server/stories/lua_advice.h"

#include "platform/codecs.h"
#include "server/json.h"

#include <algorithm>
#include <cctype>

namespace server {

namespace {

// Common mistakes in Lua: a part of Lua's message, and the advice that the author gets with it.
constexpr std::pair<std::string_view, std::string_view> SLIPS[] = {
    {"'=' expected", "Put a name in quotes, and brackets after a command"},
    {"'<name>' expected near '\"", "Put = between a key and its text"},
    {"'end' expected (to close 'if'", "\"else if\" needs an \"end\" of its own, \"elseif\" doesn't"},
    {"unexpected symbol near ','", "Commas go only between the values of a table"},
    {"unexpected symbol near '{'", "A table goes after a name, or after \"return\""},
    {"unexpected symbol near '}'", "There is one } too many, or a value is missing"},
    {"unfinished string", "Put a text of several lines between [[ and ]]"},
    {"'then' expected near '='", "For \"equal\", write =="},
    {"near '!", "For \"not equal\", write ~="},
    {"near '&", "Write \"and\""},
    {"near '|", "Write \"or\""},
    {"near '/", "Start a comment with --"},
    {"near '#", "Start a comment with --"},
};

// Returns the words between `start` and the next `end`. Empty if the text doesn't contain both.
std::string between(std::string_view text, std::string_view start, std::string_view end) {
    const size_t from = text.find(start);
    if (from == text.npos) return "";
    text.remove_prefix(from + start.size());
    const size_t size = text.find(end);
    return size == text.npos ? "" : std::string(text.substr(0, size));
}

// Returns a line of a text. Cuts off a very long line, because the functions below take long for it.
std::string_view lineOf(std::string_view text, int number) {
    constexpr size_t LONGEST = 1000;
    while (--number > 0 && text.find('\n') != text.npos) text.remove_prefix(text.find('\n') + 1);
    return text.substr(0, std::min(text.find('\n'), LONGEST));
}

std::string quoted(const std::string& word) { return word.starts_with('"') ? word : '"' + word + '"'; }

bool isLetter(char sign) { return std::isalpha(static_cast<unsigned char>(sign)); }

bool hasWholeTexts(std::string_view part) {
    return std::ranges::count(part, '"') % 2 == 0 && std::ranges::count(part, '\'') % 2 == 0;
}

// Splits a line at a word or sign that isn't in a text between quotes. Both parts are empty if there is none.
std::pair<std::string_view, std::string_view> around(std::string_view line, std::string_view word) {
    if (word.empty()) return {};
    for (size_t at = 0; (at = line.find(word, at)) != line.npos; ++at) {
        const std::string_view before = line.substr(0, at), after = line.substr(at + word.size());
        const bool isPart = isLetter(word[0]) && ((!before.empty() && isLetter(before.back())) ||
                                                  (!after.empty() && isLetter(after[0])));
        if (!isPart && hasWholeTexts(before)) return {trimmed(before), trimmed(after)};
    }
    return {};
}

std::string lastWordOf(std::string_view text) {
    return {std::find_if_not(text.rbegin(), text.rend(), isLetter).base(), text.end()};
}

// Returns whether a key in this line is in quotes or has a hyphen, as in `border-width = 3`.
bool hasWrongKey(std::string_view line) {
    for (size_t sign = 0; (sign = line.find('=', sign)) != line.npos; ++sign) {
        const std::string_view before = trimmed(line.substr(0, sign));
        const std::string_view rest = before.substr(0, before.size() - lastWordOf(before).size());
        if (before.ends_with('"') || before.ends_with('\'') || rest.ends_with('-')) return true;
    }
    return false;
}

// Says what is wrong in a table if Lua expects a } before `found`, which is a word or sign in this `line`.
std::string adviceOnTable(std::string_view line, const std::string& found) {
    // In `at = Anchor Inn`, `found` is "Inn". Then `word` is "Anchor", and `sign` is "=".
    const auto [before, after] = around(line, found);
    const std::string word = lastWordOf(before);
    const std::string_view start = trimmed(before.substr(0, before.size() - word.size()));
    const char sign = start.empty() ? '\n' : start.back();
    const bool isBare = !word.empty() && word != "true" && word != "false" && word != "nil";
    if (found == "=" && !hasWrongKey(line)) return "there is one = too many";
    if (found == "=" || (isBare && after.starts_with('=') && sign != '='))
        return "write a key as one word, without quotes: timePeriod = \"Today\"";
    if (isBare && isLetter(found[0]) && !after.starts_with('=') &&
        (sign == '=' || sign == '{' || sign == ','))
        return "names and texts need quotes: put one before \"" + word + '"';
    return "before " + quoted(found) + ", a comma or a } is missing, or a \\ before a quote";
}

// Says what is wrong in a call if Lua expects a ) before `found`, which is a word or sign in this `line`.
std::string adviceOnCall(std::string_view line, const std::string& found) {
    if (found == "=") return "write { } around keys, and == for \"equal\"";
    const std::string_view before = around(line, found).first;
    const std::string word = lastWordOf(before);
    const std::string_view start = before.substr(0, before.size() - word.size());
    if (!word.empty() && std::isupper(uint8_t(word[0])) && std::isupper(uint8_t(found[0])) &&
        (start.ends_with('(') || start.ends_with(' ')))
        return "write names like this: People.Ada_Quill";
    // Lua gets a 0 in place of each name, so it complains about this 0.
    const bool isName = found == "0" && before.empty();
    return "before " + (isName ? "a name" : quoted(found)) + ", a comma or a ) is missing";
}

// If the author has put a list in the wrong brackets, as in `at = ( 860, 360 )`, returns it in the right
// ones. Otherwise returns an empty text.
std::string listInBraces(std::string_view line) {
    for (size_t open = 0; (open = line.find_first_of("([", open)) != line.npos; ++open) {
        const size_t close = line.find_first_of(")]", open);
        if (close == line.npos || !trimmed(line.substr(0, open)).ends_with('=')) continue;
        const std::string_view list = line.substr(open + 1, close - open - 1);
        if (!hasWholeTexts(list)) return "{ \"…\", \"…\" }"; // `close` is in a text
        if (list.find(',') != list.npos) return "{ " + std::string(trimmed(list)) + " }";
    }
    return "";
}

// Returns whether a = is missing after the key `word`, as in `text "It is old."`, or whether there is a
// second one. In `persn "Ada Quill" {`, the word isn't a key, but a misspelt "person".
bool lacksSign(std::string_view line, std::string_view word) {
    const auto [before, after] = around(line, word);
    const bool isIndented = before.empty() && (line.starts_with(' ') || line.starts_with('\t'));
    const size_t nameEnd = after.find_first_of("\"'") == 0 ? after.find(after[0], 1) : after.npos;
    const bool isKey = nameEnd == after.npos || !trimmed(after.substr(nameEnd + 1)).starts_with('{');
    return isKey && (isIndented || before.ends_with('{') || before.ends_with(',')) &&
           (after.starts_with("==") || after.find_first_of("\"'{[") == 0);
}

// Explains a mistake in this `line`, if Lua's own words would puzzle the author. `missing` is what Lua
// expects, and `found` is what is there instead. Returns an empty text for other mistakes.
std::string explanationOf(const std::string& mistake, const std::string& missing, const std::string& found,
                          std::string_view line) {
    if (found.find_first_of("!&|/#") == 0) return ""; // SLIPS has advice for these signs
    if (found == "<eof>" && (missing == "end" || missing == "}" || missing == ")"))
        return '"' + missing + "\" is missing at the end";
    if (missing == "<eof>" && found == "end") return "there is one \"end\" too many";
    if (missing == "<eof>" && found.starts_with("else")) return "this \"" + found + "\" has no \"if\"";
    if (missing == "then" && trimmed(line).starts_with(found))
        return "\"then\" is missing at the end of the line above";
    if ((missing == "<name>" || mistake == "function arguments expected near '}'") &&
        !around(line, ":").first.empty())
        return "write = after a key, not :";
    if (const std::string word = between(mistake, "unknown word \"", "\""); lacksSign(line, word))
        return "write a single = after " + word;
    if (mistake == "unexpected symbol near '='" && around(line, "=").first.ends_with('"'))
        return "leave out the = between a name and its table";
    if ((missing == ")" && found == ",") || mistake == "unexpected symbol near '['")
        if (const std::string list = listInBraces(line); !list.empty())
            return "write a list in braces: " + list;
    return missing == "}" ? adviceOnTable(line, found) : missing == ")" ? adviceOnCall(line, found) : "";
}

} // namespace

std::pair<int, std::string> inPlainWords(int line, const std::string& mistake, std::string_view code) {
    // Lua's message isn't valid UTF-8 if a character such as é stands outside of a text: the message quotes
    // only one byte of the character.
    if (!isUtf8(mistake))
        return {line, "there is a character such as é or “ outside of a text. Write quotes as \" or '"};
    if (mistake.starts_with("nesting of [["))
        return {line, "a text starts here, but the one before it has no ]]"};
    if (mistake.starts_with("unfinished long string"))
        return {1 + int(std::ranges::count(code.substr(0, code.rfind("[[")), '\n')), "this text has no ]]"};

    // In the example of the header, `missing` is "end", `opener` is "if", and `found` is "<eof>".
    const std::string missing = between(mistake, "'", "' expected"),
                      opener = between(mistake, "(to close '", "' at line "),
                      found = between(mistake + "\n", " near '", "'\n");
    if (found == "<eof>" && !opener.empty()) {
        std::string words = "this \"" + opener + "\" has no \"" + missing + '"';
        if (missing == "end" && code.find("else if") != code.npos)
            words += ". \"else if\" needs an \"end\" of its own, \"elseif\" doesn't";
        // A } right after a name, as in `{ Item.Key}`, counts as a part of the name.
        if (missing == "}" && std::ranges::count(code, '}') >= std::ranges::count(code, '{'))
            words += ". In a script, put a space between a name and a }";
        return {std::atoi(between(mistake, "' at line ", ")").c_str()), words};
    }
    if (const std::string words = explanationOf(mistake, missing, found, lineOf(code, line)); !words.empty())
        return {line, words};
    if (missing == "<eof>" && code.find("return") != code.npos)
        return {line, "nothing can come after what \"return\" returns"};
    for (const auto& [complaint, advice] : SLIPS)
        if (mistake.find(complaint) != mistake.npos) return {line, mistake + ". " + std::string(advice)};
    return {line, mistake};
}

} // namespace server
