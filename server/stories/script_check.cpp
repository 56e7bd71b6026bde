#include "server/stories/script_check.h"

#include "server/stories/plain_file.h"

#include <algorithm>

namespace server {

namespace {

// The text of docs/commands.md, the guide for authors. The check takes from it the commands with their
// parameters, such as `getFlag(flag)` or `playSound(media, [loop])`. Some parameters accept only certain
// words, which are in the line that explains the parameter: a `size` is `"small"`, `"medium"` or `"large"`.
constexpr const char* GUIDE =
#include "commands_guide.inc"
    ;

struct Parameter {
    std::string name;
    bool isNeeded;
    std::vector<std::string> words; // the only words that are allowed; empty if there is no such limit
};
using Parameters = std::vector<Parameter>;

std::vector<std::string> wordsFor(const std::string& parameter) {
    const std::string_view guide = GUIDE;
    const size_t mention = std::min(guide.find("`" + parameter + "`"), guide.size());
    const std::string_view line = guide.substr(mention, guide.find('\n', mention) - mention);
    std::vector<std::string> words;
    for (size_t at = 0; (at = line.find("`\"", at)) != line.npos; ++at)
        words.emplace_back(line.substr(at + 2, line.find('"', at + 2) - at - 2));
    return words;
}

std::map<std::string, Parameters, std::less<>> readGuide() {
    std::map<std::string, Parameters, std::less<>> commands;
    const std::string_view guide = GUIDE;
    for (size_t at = 0; (at = guide.find('(', at + 1)) != guide.npos;) {
        size_t start = at;
        while (isInWord(guide[start - 1])) --start;
        if (start == at || guide[start - 1] != '`') continue;
        const std::string_view parameters = guide.substr(at + 1, guide.find(')', at) - at - 1);
        Parameters& read = commands[std::string(guide.substr(start, at - start))];
        if (parameters.empty()) continue;
        for (std::string& name : piecesOf(parameters, ',')) {
            const bool isNeeded =
                std::erase_if(name, [](char sign) { return sign == '[' || sign == ']'; }) == 0;
            if (name == "time") // a time is five numbers
                for (const char* unit : {"year", "month", "day", "hour", "minute"})
                    read.push_back({unit, isNeeded, {}});
            else
                read.push_back({name, isNeeded, wordsFor(name)});
        }
    }
    return commands;
}

const Parameters* parametersOf(std::string_view command) {
    static const auto commands = readGuide();
    const auto found = commands.find(command);
    return found == commands.end() ? nullptr : &found->second;
}

std::string withSmallLetter(std::string_view word) {
    return word.empty()
               ? ""
               : char(std::tolower(static_cast<unsigned char>(word[0]))) + std::string(word.substr(1));
}

// Returns whether the script itself seems to define a function or a variable with this name. If so, the name
// needs no prefix such as "Effects." or "People.".
bool isDefined(std::string_view script, std::string_view name) {
    const std::string word(name);
    return script.find("function " + word) != script.npos || script.find(word + " =") != script.npos ||
           script.find(word + "=") != script.npos;
}

// Returns the prefix of the names that a parameter accepts. For example, the parameter `flag` accepts names
// such as Flag.Door_open, so its prefix is "Flag". Empty if a parameter needs no name.
std::string_view prefixFor(std::string_view parameter) {
    for (const ThingType* type : allThingTypes())
        if (!type->prefix.empty() && (type->word == parameter || withSmallLetter(type->prefix) == parameter))
            return type->prefix;
    for (const auto& other : OTHER_PREFIXES)
        if (withSmallLetter(other.prefix) == parameter) return other.prefix;
    return "";
}

// Returns whether both prefixes are the same. "Item" and "Topic" count as the same, because scripts can write
// either prefix before the name of an item or a topic.
bool isSameFamily(std::string_view one, std::string_view other) {
    auto isThing = [](std::string_view prefix) { return prefix == "Item" || prefix == "Topic"; };
    return one == other || (isThing(one) && isThing(other));
}

// If the argument is a simple text such as "small", returns the text between its quotes.
std::optional<std::string_view> textIn(std::string_view argument) {
    const char quote = argument.empty() ? ' ' : argument[0];
    if ((quote != '"' && quote != '\'') || argument.find(quote, 1) != argument.size() - 1) return {};
    return argument.substr(1, argument.size() - 2);
}

struct Call {
    const Manuscript& story;
    const Entry& where;
    std::string command;
    std::string_view script;
};

// Checks an argument that isn't a name. Some parameters accept only certain words, and some only a number.
void checkValue(const Call& call, const Parameter& parameter, std::string_view argument) {
    constexpr std::string_view NUMBERS[] = {"value", "amount", "number"};
    if ((argument == "true" || argument == "false") && std::ranges::count(NUMBERS, parameter.name))
        call.where.fail(call.command + " takes a number: write " + (argument == "true" ? "1" : "0") +
                        ", not " + std::string(argument));
    const std::string word(textIn(argument).value_or(""));
    if (word.empty() || parameter.words.empty() || std::ranges::count(parameter.words, word)) return;
    std::string all;
    for (const std::string& known : parameter.words) join(all, ", ", inQuotes(known));
    call.where.near(word).fail("there is no " + parameter.name + " " + inQuotes(word) +
                               ". You can use: " + all);
}

// Returns the thing that scripts call by this prefix and name, such as "People" and "Ada_Quill". Null if
// there is none.
const Thing* thingCalled(const Manuscript& story, std::string_view prefix, std::string_view name) {
    for (const ThingType* type : allThingTypes())
        if (const Thing* thing = type->prefix == prefix ? story.find(type->word, name) : nullptr)
            return thing;
    return nullptr;
}

// Returns whether the argument seems to be a thing's name without its prefix, such as Ada_Quill for
// People.Ada_Quill. Lua would take it for a variable that nobody has set.
bool lacksPrefix(const Call& call, std::string_view wanted, std::string_view argument) {
    return std::isupper(static_cast<unsigned char>(argument[0])) && std::ranges::all_of(argument, isInWord) &&
           !isDefined(call.script, argument) && thingCalled(call.story, wanted, argument);
}

void checkName(const Call& call, std::string_view wanted, std::string_view argument) {
    if (argument.empty()) return;
    const std::string start = std::string(wanted) + ".";
    if (auto name = textIn(argument)) {
        if (name->empty() || std::isdigit(static_cast<unsigned char>((*name)[0]))) return;
        if (name->starts_with(start)) name->remove_prefix(start.size());
        const Thing* thing = thingCalled(call.story, wanted, *name);
        call.where.fail(call.command + " takes a name without quotes" +
                        (thing ? ": " + start + scriptNameOf(thing->name)
                               : " that begins with " + start + ", not " + std::string(argument)));
    }
    const std::string_view prefix = argument.substr(0, argument.find('.'));
    const bool isOther = prefix != argument && !prefix.empty() && prefixEnding(prefix) == prefix &&
                         !isSameFamily(prefix, wanted);
    // A number can't replace a name, except for 0, which means "none".
    const bool isNumber = argument != "0" && argument.find_first_not_of("0123456789") == argument.npos;
    if (isOther || isNumber || lacksPrefix(call, wanted, argument))
        call.where.fail(call.command + " takes a name that begins with " + start + ", not " +
                        std::string(argument));
}

// Checks those arguments of a call that must be a name or one of certain words. `rest` is the line after the
// opening bracket. Stops at the end of the line, and at the first complicated argument, such as a call.
void checkArguments(const Call& call, const Parameters& parameters, std::string_view rest) {
    for (const Parameter& parameter : parameters) {
        rest = trimmed(rest);
        const bool isQuoted = rest.starts_with('"') || rest.starts_with('\'');
        const size_t end = rest.find_first_of(",)({[", isQuoted ? rest.find(rest[0], 1) : 0);
        if (end == rest.npos || (rest[end] != ',' && rest[end] != ')')) return;
        const std::string_view argument = trimmed(rest.substr(0, end));
        if (const auto wanted = prefixFor(parameter.name); !wanted.empty())
            checkName(call, wanted, argument);
        else
            checkValue(call, parameter, argument);
        if (rest[end] == ')') return;
        rest.remove_prefix(end + 1);
    }
}

std::string_view wordAt(std::string_view text, size_t at) {
    const auto start = text.begin() + long(std::min(at, text.size()));
    return {start, std::find_if_not(start, text.end(), isInWord)};
}

// Returns whether `rest` begins with an opening bracket, after any blanks. The script then usually calls the
// function whose name comes before `rest`.
bool isCalled(std::string_view rest) {
    const size_t next = rest.find_first_not_of(' ');
    return next != rest.npos && rest[next] == '(';
}

bool endsWithWord(std::string_view text, std::string_view word) {
    return text.ends_with(word) &&
           (text.size() == word.size() || !isInWord(text[text.size() - word.size() - 1]));
}

struct Brackets {
    std::vector<std::string_view> arguments;
    std::string_view after;
};

// Returns the arguments in the brackets with which the text begins, and what follows these brackets. Returns
// nothing if the text doesn't begin with a bracket, or if the closing one is missing.
std::optional<Brackets> bracketsAt(std::string_view text) {
    if (!text.starts_with('(')) return {};
    Brackets brackets;
    char quote = 0;
    int depth = 0;
    for (size_t at = 0, start = 1; at < text.size(); ++at) {
        const char sign = text[at];
        if (quote) {
            at += sign == '\\';
            if (sign == quote || sign == '\n') quote = 0;
            continue;
        }
        if (sign == '"' || sign == '\'') quote = sign;
        depth += (sign == '(' || sign == '{' || sign == '[') - (sign == ')' || sign == '}' || sign == ']');
        if (depth > 1 || (depth == 1 && sign != ',')) continue;
        brackets.arguments.push_back(trimmed(text.substr(start, at - start)));
        start = at + 1;
        if (depth > 0) continue;
        if (brackets.arguments == std::vector<std::string_view>{""}) brackets.arguments.clear();
        brackets.after = trimmed(text.substr(start));
        return brackets;
    }
    return {};
}

// Throws a `Mistake` if a script treats the result of a command as true or false, as in `if
// Effects.isClueKnown(Clue.Key) then`, or compares the result with a text. Commands return the number 1 or 0
// for yes or no, and Lua takes every number for true, even 0.
//
// `before` is the line up to the word "Effects", and `rest` is the line after the name of the command.
void checkResult(const Entry& where, const std::string& command, std::string_view before,
                 std::string_view rest) {
    const auto call = bracketsAt(trimmed(rest));
    if (!call) return; // the call goes on in the next line
    before = trimmed(before);
    const std::string_view after = call->after, sign = after.substr(0, 2), next = wordAt(after, 0);
    const std::string_view other = sign == "==" || sign == "~=" ? trimmed(after.substr(2)) : "";
    if (other.starts_with('"') || other.starts_with('\''))
        where.fail(command + " returns a number, never " +
                   std::string(other.substr(0, other.find(other[0], 1) + 1)));

    auto refuse = [&](bool isMeantAsNo) {
        where.fail(command + " returns a number, and Lua treats 0 as true: write " + command +
                   "(...) == " + (isMeantAsNo ? "0" : "1"));
    };
    const bool isNegated = endsWithWord(before, "not");
    if (const std::string_view truth = wordAt(other, 0); truth == "true" || truth == "false")
        refuse(isNegated ^ (truth == "false") ^ (sign == "~=")); // each of these three inverts the meaning
    if (isNegated && after.find_first_of("=~<>") == 0)
        where.fail("put brackets around the comparison after \"not\"");
    if (isNegated) refuse(true);
    if ((next == "then" || next == "do" || next == "and") &&
        std::ranges::any_of(std::initializer_list<std::string_view>{"if", "elseif", "while", "and", "or"},
                            [&](std::string_view word) { return endsWithWord(before, word); }))
        refuse(false);
}

// Checks a name with a dot in it, such as Effects.getFlag(Flag.Door) or People.Ada_Quill. Throws a `Mistake`
// if it finds something wrong. `word` is the part before the dot, and `rest` is the line after the dot.
void checkMember(const Manuscript& story, const Entry& where, std::string_view word, std::string_view rest,
                 std::string_view script) {
    const std::string_view member = wordAt(rest, 0);
    const Parameters* parameters = parametersOf(member);
    const std::string command = "Effects." + std::string(member);
    rest.remove_prefix(member.size());
    if (word == "Effects" && !member.empty() && isCalled(rest)) {
        if (!parameters) where.fail("there is no command " + command);
        return checkArguments({story, where, command, script}, *parameters, rest.substr(rest.find('(') + 1));
    }
    if (word != "Effects" && withSmallLetter(word).starts_with("ef") && parameters)
        where.fail("write " + command + ", not " + std::string(word) + "." + std::string(member));
    const size_t next = rest.find_first_not_of(' ');
    if (word == "Flag" && next != rest.npos && std::string_view("=~<>").find(rest[next]) != rest.npos)
        where.fail("Flag." + std::string(member) +
                   " is only the flag's name: its value is Effects.getFlag(Flag." + std::string(member) +
                   ")");

    // Find wrong prefixes, such as Person.Ada for People.Ada. Their syntax is correct, so Lua wouldn't
    // complain before the script runs in a play.
    if (!std::isupper(static_cast<unsigned char>(word[0])) || !prefixEnding(word).empty()) return;
    const std::string guess = withSmallLetter(word), several = guess + "s";
    for (const ThingType* type : allThingTypes())
        if (!type->prefix.empty() &&
            (guess == type->word || guess == std::string(type->word) + "s" ||
             several == withSmallLetter(type->prefix)) &&
            story.find(type->word, member))
            where.fail("write " + std::string(type->prefix) + "." + std::string(member) + ", not " +
                       std::string(word) + "." + std::string(member));
}

// Returns the first parameter that needs an argument but has none. Null if nothing is missing. If the last
// argument is itself a call, nothing counts as missing, because the call may return several values.
const Parameter* missingIn(const std::vector<std::string_view>& arguments, const Parameters& parameters) {
    const bool mayBeMore =
        !arguments.empty() && (arguments.back() == "..." || arguments.back().ends_with(')'));
    const bool isMissing =
        arguments.size() < parameters.size() && parameters[arguments.size()].isNeeded && !mayBeMore;
    return isMissing ? &parameters[arguments.size()] : nullptr;
}

// Returns the names of the arguments that a command needs, such as "flag, value".
std::string neededOf(const Parameters& parameters) {
    std::string all;
    for (const Parameter& parameter : parameters)
        if (parameter.isNeeded) join(all, ", ", parameter.name);
    return all;
}

// Returns the name of a thing with which a script compares a value, as in `== People.Ada_Quill`. Empty if
// there is no such name. `before` and `after` are the parts of the script before and after the value.
std::string_view comparedWith(std::string_view before, std::string_view after) {
    auto isComparison = [](std::string_view sign) { return sign == "==" || sign == "~="; };
    before = trimmed(before);
    std::string_view other;
    if (isComparison(after.substr(0, 2)))
        other = trimmed(after.substr(2));
    else if (before.size() > 2 && isComparison(before.substr(before.size() - 2))) {
        other = trimmed(before.substr(0, before.size() - 2));
        if (other.ends_with(')') || other.ends_with(']')) return ""; // another call, or a value from a list
        other.remove_prefix(other.find_last_of(" \t\n(") + 1);
    }
    const std::string_view prefix = wordAt(other, 0);
    const bool isName =
        !prefix.empty() && prefixEnding(prefix) == prefix && other.substr(prefix.size()).starts_with('.');
    return isName ? other.substr(0, other.find_first_of(AFTER_NAMES)) : "";
}

// Finds the places where a script compares the result of a call with a thing of the story, such as a person.
// `at` is the position of the call in `script`, and `after` is the text after the call.
//
// The script can compare the call itself, or a variable that contains its result:
//
//     local suspect = Effects.getFlag(Flag.Suspect)
//     if suspect == People.Ada_Quill then
//
// Returns a map with an entry for each comparison. The key is the position in `script` of the call or
// variable that is compared, here of `suspect` in the second line. The value is the name of the thing, here
// "People.Ada_Quill".
std::map<size_t, std::string_view> comparisonsOf(std::string_view script, size_t at, std::string_view after) {
    std::map<size_t, std::string_view> comparisons;
    auto lookAt = [&](size_t place, std::string_view next) {
        const std::string_view other = comparedWith(script.substr(0, place), next);
        if (!other.empty()) comparisons[place] = other;
    };
    lookAt(at, after);
    std::string_view variable = trimmed(script.substr(0, at));
    if (!variable.ends_with('=')) return comparisons;
    variable = trimmed(variable.substr(0, variable.size() - 1));
    variable = {std::find_if_not(variable.rbegin(), variable.rend(), isInWord).base(), variable.end()};
    if (variable.empty()) return comparisons;
    for (size_t use = at; (use = script.find(variable, use)) != script.npos; use += variable.size()) {
        if (isInWord(script[use - 1]) || wordAt(script, use) != variable) continue;
        const std::string_view next = trimmed(script.substr(use + variable.size()));
        if (next.starts_with('=') && !next.starts_with("==")) break; // the variable gets another value
        lookAt(use, next);
    }
    return comparisons;
}

// Returns the "]]" or "]==]" that ends a Lua text of several lines. Empty if no such text begins here.
std::string endOfBlock(std::string_view text) {
    const size_t bracket = text.starts_with('[') ? text.find_first_not_of('=', 1) : text.npos;
    if (bracket == text.npos || text[bracket] != '[') return "";
    return "]" + std::string(bracket - 1, '=') + "]";
}

} // namespace

std::string_view prefixEnding(std::string_view before) {
    for (const ThingType* type : allThingTypes())
        if (!type->prefix.empty() && before.ends_with(type->prefix)) return type->prefix;
    for (const auto& other : OTHER_PREFIXES)
        if (before.ends_with(other.prefix)) return other.prefix;
    return "";
}

bool isInWord(char character) {
    return std::isalnum(static_cast<unsigned char>(character)) || character == '_';
}

std::string withoutComments(std::string_view script) {
    std::string code;
    while (!script.empty()) {
        const bool isComment = script.starts_with("--");
        const std::string blockEnd = endOfBlock(script.substr(isComment ? 2 : 0));
        size_t end = std::max(script.find_first_of("-['\"."), size_t(1));
        if (!blockEnd.empty()) {
            end = script.find(blockEnd);
            // Keep the beginning of a comment that has no end, so that Lua finds this mistake when it checks
            // the syntax. The blank ends a name before the comment.
            if (end != script.npos)
                end += blockEnd.size();
            else if (isComment)
                code += " --[[";
        } else if (isComment) {
            end = script.find('\n');
        } else if (script[0] == '"' || script[0] == '\'') {
            while (end < script.size() && script[end] != script[0] && script[end] != '\n')
                end += script[end] == '\\' ? 2 : 1;
            ++end;
        } else if (script[0] == '.' && !prefixEnding(code).empty()) {
            // Skip the whole name, because the quote in Item.Bob's_Key begins no text. A comment may follow
            // directly after the name.
            end = script.find_first_of(AFTER_NAMES);
            end = std::min(end, script.substr(0, end).find("--"));
        }
        const std::string_view part = script.substr(0, end);
        if (isComment)
            code.append(" ").append(size_t(std::ranges::count(part, '\n')), '\n');
        else
            code += part;
        script.remove_prefix(part.size());
    }
    return code;
}

void checkScriptLine(const Manuscript& story, const Entry& where, std::string_view line,
                     std::string_view script) {
    for (size_t at = 0; at < line.size(); ++at) {
        const std::string_view word = wordAt(line, at), rest = line.substr(at + word.size());
        if (word.empty()) continue;
        ReadTimeLimit::check();
        const bool isMember = at > 0 && (line[at - 1] == '.' || line[at - 1] == ':');
        if (rest.starts_with('.')) {
            checkMember(story, where, word, rest.substr(1), script);
            if (word == "Effects") {
                const std::string_view command = wordAt(rest, 1);
                checkResult(where, "Effects." + std::string(command), line.substr(0, at),
                            rest.substr(1 + command.size()));
            }
        } else if (word == "Effects" && rest.starts_with(':') && parametersOf(wordAt(rest, 1)))
            where.fail("write a dot, not a colon: Effects." + std::string(wordAt(rest, 1)));
        else if (!isMember && isCalled(rest) && parametersOf(word) && !isDefined(script, word))
            where.fail("write Effects." + std::string(word) + ", not just " + std::string(word));
        at += word.size();
    }
}

// Returns whether any script of the story sets this flag to a value that isn't just digits. Such a flag can
// contain a thing, for example after `Effects.setFlag(Flag.Suspect, People.Ada)`.
//
// The first call searches all Lua files of the story for such flags, even files that haven't been read yet.
bool Manuscript::mayHoldThing(std::string_view flag) const {
    constexpr std::string_view SET = "Effects.setFlag";
    if (flagsOfThings) return flagsOfThings->contains(flag);
    flagsOfThings.emplace();
    for (const std::string& file : files) {
        if (!file.ends_with(".lua")) continue;
        ReadTimeLimit::check();
        const std::string text = plainFile(folder / file, Limits::TEXT_BYTES).value_or("");
        for (size_t at = 0; (at = text.find(SET, at)) != text.npos; at += SET.size()) {
            ReadTimeLimit::check();
            const auto call = bracketsAt(trimmed(std::string_view(text).substr(at + SET.size())));
            if (call && call->arguments.size() == 2 &&
                call->arguments[1].find_first_not_of("0123456789") != std::string_view::npos)
                flagsOfThings->emplace(call->arguments[0]);
        }
    }
    return flagsOfThings->contains(flag);
}

void remarkOnCalls(Manuscript& story, std::string_view script, const std::function<Entry(size_t)>& lineAt) {
    constexpr std::string_view OBJECT = "Effects.", MEDIA = "Media.";
    for (size_t at = 0; (at = script.find(OBJECT, at)) != script.npos; at += OBJECT.size()) {
        ReadTimeLimit::check();
        const std::string_view name = wordAt(script, at + OBJECT.size());
        const std::string_view rest = trimmed(script.substr(at + OBJECT.size() + name.size()));
        const Parameters* parameters = parametersOf(name);
        const auto call = bracketsAt(rest);
        if (!parameters || !call) continue;
        const std::string command = std::string(OBJECT) + std::string(name);
        const std::string first(call->arguments.empty() ? "" : call->arguments[0]);
        auto remarkAt = [&](size_t place, const std::string& words) {
            story.remark(lineAt(size_t(std::ranges::count(script.substr(0, place), '\n'))), words);
        };
        auto remark = [&](const std::string& words) { remarkAt(at, words); };

        if (const Parameter* missing = missingIn(call->arguments, *parameters))
            remark(command + " has no " + missing->name + " here" +
                   (!first.empty() && (name == "movePerson" || name == "moveItem")
                        ? ", so it takes " + first + " off the map"
                        : ": write " + command + "(" + neededOf(*parameters) + ")"));
        if (call->arguments.size() > parameters->size())
            remark(command + " ignores " + std::string(call->arguments[parameters->size()]));
        const auto comparisons = comparisonsOf(script, at, call->after);
        if (!comparisons.empty() && name != "getItemLocation" &&
            !(name == "getFlag" && story.mayHoldThing(first)))
            for (const auto& [place, other] : comparisons)
                remarkAt(place, command + " returns a number, never " + std::string(other));
        if (name != "playSound" || !first.starts_with(MEDIA)) continue;
        const Thing* media = story.find("media", first.substr(MEDIA.size()));
        if (const std::string file = media ? story.fileOfMedia(*media) : "";
            isPicture(story.story.pathOf(file)))
            remark(first + " isn't a sound, but " + file);
    }
}

} // namespace server
