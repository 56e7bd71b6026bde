#include "server/stories/lua_advice.h"

#include "platform/codecs.h"
#include "server/json.h"

#include <algorithm>
#include <cctype>
#include <span>

namespace server {

namespace {

using Advice = std::pair<std::string_view, std::string_view>;

// Parts of Lua's messages, and what the author reads instead. The first part that fits counts.
constexpr Advice PLAIN_WORDS[] = {
    {"nesting of [[", "a text starts here, but the text or comment before it has no ]]"},
    {"'end' expected near '<eof>'", "\"end\" is missing at the end"},
    {"'}' expected near '<eof>'", "\"}\" is missing at the end"},
    {"')' expected near '<eof>'", "\")\" is missing at the end"},
    {"'<eof>' expected near 'end'", "there is one \"end\" too many"},
    {"'<eof>' expected near 'else", "this \"else\" or \"elseif\" has no \"if\""},
    {"'<eof>' expected near 'until'", "this \"until\" has no \"repeat\""},
    {"'<eof>' expected", "nothing can come after what \"return\" returns"},
    {"'}' expected near '='", "write a key as one word, without quotes, and a single = after it"},
    {"')' expected near '='", "write { } around keys. To compare, write ==, >= or <="},
    {"')' expected near ','", "write a list in braces, such as { 860, 360 }"},
    {"unexpected symbol near '['",
     "write a list in braces, such as { 860, 360 }, and a long text between [[ and ]]"},
};

// Parts of Lua's messages, and the advice that the author gets after the message.
constexpr Advice SLIPS[] = {
    {"'=' expected near '/'", "Write the name of a script's file alone, with .lua at its end"},
    {"'=' expected", "Put a name in quotes, brackets after a command, and = after a variable"},
    {"unexpected symbol near '='",
     "Write a single = after a key, and none after a thing's name. To compare, write ==, >= or <="},
    {"unexpected symbol near ','", "There is one comma too many, or a value is missing"},
    {"unexpected symbol near '{'", "A table goes after a name, or after \"return\""},
    {"unexpected symbol near '}'", "There is one } too many, or a value is missing"},
    {"unfinished string", "Put a text of several lines between [[ and ]]"},
    {"expected near '='", "Compare with ==, >= or <="},
    {"near '!", "Write ~= instead of !=, and \"not\" instead of !"},
    {"near '&", "Write \"and\""},
    {"near '|", "Write \"or\""},
    {"near '/", "Start a comment with --"},
    {"near '#", "Start a comment with --"},
};

// Functions and libraries of Lua that scripts can use, but not the files that declare things.
constexpr std::string_view ONLY_IN_SCRIPTS =
    " ipairs math next os pairs print string table tonumber tostring type unpack ";

// Returns the advice for this message of Lua. Empty if there is none.
std::string adviceOn(std::string_view mistake, std::span<const Advice> list) {
    const auto found = std::ranges::find_if(
        list, [&](const Advice& one) { return mistake.find(one.first) != mistake.npos; });
    return found == list.end() ? "" : std::string(found->second);
}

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

bool isLetter(char sign) { return std::isalpha(static_cast<unsigned char>(sign)); }

// Splits a line at a word or sign that isn't in a text between quotes. Both parts are empty if there is none.
std::pair<std::string_view, std::string_view> around(std::string_view line, std::string_view word) {
    if (word.empty()) return {};
    for (size_t at = 0; (at = line.find(word, at)) != line.npos; ++at) {
        const std::string_view before = line.substr(0, at), after = line.substr(at + word.size());
        const bool isInText =
            std::ranges::count(before, '"') % 2 != 0 || std::ranges::count(before, '\'') % 2 != 0;
        const bool isInLongerWord = isLetter(word[0]) && ((!before.empty() && isLetter(before.back())) ||
                                                          (!after.empty() && isLetter(after[0])));
        if (!isInText && !isInLongerWord) return {trimmed(before), trimmed(after)};
    }
    return {};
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

// Says what to do if Lua expects a } or a ) before `found`, which is a word or sign in this `line`.
std::string adviceOnGap(const std::string& missing, const std::string& found, std::string_view line) {
    const auto [before, after] = around(line, found);
    // In `at = Old Inn`, `found` is "Inn", and there is another word right before it.
    const bool areTwoWords = !before.empty() && isLetter(before.back()) && isLetter(found[0]);
    if (areTwoWords && missing == "}" && !after.starts_with('='))
        return "names and texts need quotes, and a key needs a = after it";

    // Lua gets a 0 in place of each name in a script, so it complains about this 0.
    const std::string next = found == "0" ? "a name or 0" : found[0] == '"' ? found : '"' + found + '"';
    const std::string advice = "before " + next + ", a comma or a " + missing + " is missing";
    if (!areTwoWords) return advice + ", or a \\ before a quote";
    return advice + (missing == "}" ? ", or the key isn't one word"
                                    : ". In scripts, write names like this: People.Ada_Quill");
}

} // namespace

std::pair<int, std::string> inPlainWords(int line, const std::string& mistake, std::string_view code) {
    // Lua's message isn't valid UTF-8 if a character such as é stands outside of a text: the message quotes
    // only one byte of the character.
    if (!isUtf8(mistake))
        return {line, "there is a character such as é or “ outside of a text, or a no-break space. Write "
                      "quotes as \" or '"};
    if (mistake.starts_with("unfinished long "))
        return {1 + int(std::ranges::count(code.substr(0, code.rfind("[[")), '\n')),
                mistake.starts_with("unfinished long string") ? "this text has no ]]"
                                                              : "this comment has no ]]"};

    // In the example of the header, `missing` is "end", `opener` is "if", and `found` is "<eof>".
    const std::string missing = between(mistake, "'", "' expected"),
                      opener = between(mistake, "(to close '", "' at line "),
                      found = between(mistake + "\n", " near '", "'\n");
    if (found == "<eof>" && !opener.empty()) {
        std::string words = "this \"" + opener + "\" has no \"" + missing + '"';
        if (missing == "end" && code.find("else if") != code.npos)
            words += ". \"else if\" needs an \"end\" of its own, \"elseif\" doesn't";
        return {std::atoi(between(mistake, "' at line ", ")").c_str()), words};
    }
    const std::string_view brokenLine = lineOf(code, line);
    if (missing == "then" && trimmed(brokenLine).starts_with(found))
        return {line, "\"then\" is missing at the end of the line above"};
    if (const std::string word = between(mistake, "unknown word \"", "\""); !word.empty()) {
        if (lacksSign(brokenLine, word)) return {line, "write a single = after " + word};
        if (ONLY_IN_SCRIPTS.find(" " + word + " ") == std::string_view::npos) return {line, mistake};
        return {line,
                "only scripts can use " + word +
                    ". In this file, go through a list with for i = 1, #list do, and join texts with .."};
    }
    // In `text: "It is old."`, Lua takes the colon for the beginning of a call.
    const bool isColonWrong = missing == "<name>" || mistake.starts_with("function arguments expected");
    if (isColonWrong && !around(brokenLine, ":").first.empty()) return {line, "write = after a key, not :"};
    // Leave out a part such as "(to close 'if' at line 3)", so that the message fits the lists above.
    const std::string complaint =
        opener.empty() ? mistake : "'" + missing + "' expected near '" + found + "'";
    if (const std::string words = adviceOn(complaint, PLAIN_WORDS); !words.empty()) return {line, words};
    if (const std::string advice = adviceOn(complaint, SLIPS); !advice.empty())
        return {line, complaint + ". " + advice};
    return {line, missing == "}" || missing == ")" ? adviceOnGap(missing, found, brokenLine) : complaint};
}

} // namespace server
