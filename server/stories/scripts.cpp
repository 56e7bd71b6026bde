// Prepares a story's scripts for the game: gives them ids, and checks the names in them.
//
// Most scripts belong to a hook, which is a moment of the play such as taking an item. A hook can have
// several scripts, which are called its states. Each of them can usually choose which one runs next.
#include "server/stories/script_check.h"
#include "server/tables/sleuth_parts.h"

#include <algorithm>
#include <cstring>

namespace server {

namespace {

const std::string START = "start";

// The types of things that can have looks. A look gives a thing another picture, name or text during a play.
//
// The first word of a type is used in the name of a look, as in Look.Person#Ada_Quill#angry. The second word
// declares the thing, as in `person "Ada Quill"`.
const Record TYPES_WITH_LOOKS = {
    {"Person", "person"}, {"Location", "location"}, {"Item", "item"},
    {"Topic", "topic"},   {"Event", "event"},       {"Clue", "clue"},
    {"Door", "door"},     {"Hover", "spot"},        {"Neighbourhood", "neighbourhood"},
    {"Map", "map"},       {"Avatar", "sleuth"},     {"LocationType", "locationType"}};

// Puts a blank before each command that directly follows a sign such as a closing bracket or "..", as the
// second command does in `Effects.addScore(1)Effects.refreshMap()`. Otherwise the game wouldn't find most of
// these commands. After a single dot, "Effects" isn't a command, but a part of one of the script's tables.
std::string withCommandsApart(std::string_view script) {
    std::string apart;
    for (size_t at = 1; (at = script.find("Effects.", at)) != script.npos; at = 1) {
        const std::string_view before = script.substr(0, at);
        apart += before;
        if (before.ends_with("..") || (!isInWord(before.back()) && !std::strchr(" \t\n(.\"'", before.back())))
            apart += ' ';
        script.remove_prefix(at);
    }
    return apart.append(script);
}

// Returns `words` as a Lua comment. They say in which file and line a script begins, so that the game can
// tell the author this place if the script fails.
//
// A file name such as "People.lua" becomes "People lua". With the dot, it would look like the name of a
// person in a script, such as People.Ada_Quill. The game looks up such names even in comments, and usually
// doesn't run the script if there is no such person.
//
// Each "]" is left out, because "]]" would end the comment.
std::string luaCommentOf(std::string words) {
    for (size_t dot = 0; (dot = words.find('.', dot)) != words.npos; ++dot)
        if (!prefixEnding(std::string_view(words).substr(0, dot)).empty()) words[dot] = ' ';
    std::erase(words, ']');
    return "--[[ " + words + " ]] ";
}

// Returns whether the game always begins with the hook's script "start". For other hooks, the game saves
// which of the hook's scripts (its states) runs the next time.
bool isAlwaysAtStart(int kind, std::string_view hook) {
    return kind == Kind::CLUE || kind == Kind::MAP || kind == Kind::FLAG || kind == Kind::MEDIA ||
           hook == "onIntro";
}

} // namespace

// Returns the text that replaces a name in an author's script before the game gets the script:
// - The name of a look, a chapter or a question is replaced with its id, and so is the name of each thing in
//   `hiddenByNames`.
// - Any other name stays a name, such as Item.Brass_Key. The game itself looks up its id.
//
// Returns an empty text if nothing has this name.
std::string Manuscript::constantFor(const Entry& where, std::string_view prefix, const std::string& name,
                                    const std::set<std::string>& states) {
    const std::string constant = std::string(prefix) + "." + name, scriptName = scriptNameOf(name);
    // Replace the names of looks, chapters and questions with their ids. Otherwise the game would search for
    // these names among those that players read, which are different in each language.
    if (prefix == "Look") {
        const std::vector<std::string> parts = piecesOf(name, '#');
        if (parts.size() != 3 || !TYPES_WITH_LOOKS.contains(parts[0]))
            where.fail("write a look like this: Look.Person#Ada_Quill#angry");
        return lookID(named(where, TYPES_WITH_LOOKS.at(parts[0]), parts[1]), where, parts[2]);
    }
    for (const ThingType* type : allThingTypes())
        if (auto thing = type->prefix == prefix ? find(type->word, name) : nullptr)
            return prefix == "Chapter" || prefix == "Question" || hiddenByNames.contains(thing)
                       ? thing->id
                       : std::string(prefix) + "." + scriptNameOf(thing->name);

    bool exists = prefix == "State" ? states.contains(scriptName)
                                    : otherConstants.contains(std::string(prefix) + "." + scriptName);
    if (prefix == "Item" || prefix == "Topic") exists = find("item", name) || find("topic", name);
    for (const auto& other : OTHER_PREFIXES)
        if (other.prefix == prefix && !other.list.empty())
            for (const std::string& part : sleuthPartNames(other.list))
                exists |= scriptNameOf(part) == scriptName;
    return exists ? constant : "";
}

// Throws a `Mistake` for a name that doesn't exist. `rest` is the line after the name's dot. The author may
// have written a name with blanks, as in Location.Tea Room.
void Manuscript::refuseConstant(const Entry& where, std::string_view prefix, std::string_view rest,
                                const std::set<std::string>& states) {
    // Enough for a name. To try out the whole rest of a long line would take too much time.
    constexpr size_t LONGEST = 200;
    const size_t end = std::min(rest.find_first_of(AFTER_NAMES), rest.size());
    std::string advice;
    for (size_t longer = end;
         longer < std::min(rest.size(), LONGEST) && rest[longer] == ' ' && advice.empty();) {
        longer = std::min(rest.find_first_of(AFTER_NAMES, longer + 1), rest.size());
        const std::string name(rest.substr(0, longer));
        if (!constantFor(where, prefix, name, states).empty())
            advice = ". Write spaces as _: " + std::string(prefix) + "." + scriptNameOf(name);
    }
    where.fail("there is no " + std::string(prefix) + "." + std::string(rest.substr(0, end)) + advice);
}

std::string Manuscript::scriptOf(const Entry& entry, const std::string& written, std::string_view hook,
                                 const std::set<std::string>& states) {
    static const LuaValue nothing;
    if (trimmed(written).empty()) return "";
    // The script can be the name of a file. In a conversation, a line break follows the name. Something like
    // "--scripts/old.lua" is a comment.
    const std::string name(trimmed(written));
    const bool isFile =
        name.ends_with(".lua") &&
        (files.contains(name) || (name.find_first_of(" \n") == name.npos && name.find("--") == name.npos));
    if (isFile && !files.contains(name)) entry.near(name).fail("there is no file " + name);
    const Source* file = isFile ? &source(name) : nullptr;
    const std::string& text = file ? file->text : written;
    // Leave out the comments, because the game looks up names even there. If a comment mentions
    // People.Ada_Quill, but the story has no such person, the game usually doesn't run the script.
    const std::string code = withoutComments(text);
    const std::vector<std::string> lines = piecesOf(text, '\n'), linesOfCode = piecesOf(code, '\n');
    auto lineAt = [&](size_t i) {
        return file ? Entry(*file, nothing, "", int(i) + 1) : entry.near(lines[i]);
    };

    // `bare` is the script with a 0 in place of each name. Lua checks the syntax of `bare` instead of
    // `script`, because some names aren't valid in Lua, such as Clue.2_Keys.
    std::string script, bare;
    bool isWhole = true;
    for (size_t i = 0; i < lines.size(); ++i) {
        std::string_view rest = linesOfCode[i];
        isWhole &= attempt([&] {
            checkScriptLine(*this, lineAt(i), rest, text);
            for (size_t dot; (dot = rest.find('.')) != rest.npos;) {
                const std::string_view prefix = prefixEnding(rest.substr(0, dot));
                const size_t end =
                    prefix.empty() ? dot + 1 : std::min(rest.find_first_of(AFTER_NAMES, dot), rest.size());
                const std::string_view before = rest.substr(0, prefix.empty() ? end : dot - prefix.size());
                script += before;
                bare += before;
                if (!prefix.empty()) {
                    const std::string name(rest.substr(dot + 1, end - dot - 1)),
                        constant = constantFor(lineAt(i), prefix, name, states);
                    if (constant.empty()) refuseConstant(lineAt(i), prefix, rest.substr(dot + 1), states);
                    script += constant;
                    bare += "0";
                    // In the game, a name ends only at one of these three signs, or at the blank added here.
                    if (end < rest.size() && !std::strchr(", )", rest[end])) script += ' ';
                }
                rest.remove_prefix(end);
            }
        });
        // End each line with a blank. Otherwise the game would read a name at the end of a line together with
        // the beginning of the next line, because a line break doesn't end a name.
        script.append(rest).append(" \n");
        bare.append(rest).append("\n");
    }
    if (isCheck) remarkOnCalls(*this, code, lineAt);
    if (isCheck) collectWords(bare, lineAt);
    if (const auto [line, mistake] = syntaxErrorIn(isWhole ? bare : "", text); line) {
        size_t last = std::min(size_t(line), lines.size()) - 1;
        while (last > 0 && lines[last].empty()) --last; // Lua may mean the end of the script
        if (file || last == 0) lineAt(last).fail(mistake);
        // Search from the line above, because a line such as "end" can occur several times.
        lineAt(last - 1).near(lines[last]).fail(mistake);
    }
    script = withCommandsApart(script);
    if (!story.revisionID.empty()) return script;
    std::string owner = entry.owner();
    join(owner, ", ", hook);
    return luaCommentOf(lineAt(0).place() + ": " + owner) + script;
}

std::string Manuscript::hook(const Thing& thing, std::string_view key, const std::string& otherwise) {
    const Entry entry = thing[key];
    if (!entry && otherwise.empty()) return "0";
    if (entry && !entry.isTable() && !entry.isText())
        entry.mustBe("a script in quotes, or the name of its file");
    const auto states =
        entry.isTable() ? entry.fields() : std::vector<std::pair<std::string, Entry>>{{START, entry}};

    std::set<std::string> names;
    for (const auto& [name, script] : states)
        if (!names.insert(scriptNameOf(name)).second)
            script.fail("there is another state called " + inQuotes(name));
    if (!names.contains(START)) entry.fail(inQuotes(key) + " has states, but none called \"start\"");

    const std::vector<std::string> hooks = piecesOf(thing.type->hooks, ' ');
    const int kind = Kind::inPlay(thing.type->kind);
    const int number = int(std::find(hooks.begin(), hooks.end(), key) - hooks.begin());
    // The two hooks of a neighbourhood, `onMove` and `onSearch`, are always in the same state. So a state
    // such as "start" must have the same id in both hooks.
    const std::string idPrefix =
        digitsOf(kind) + "/" + thing.name + "/" + (kind == Kind::NEIGHBOURHOOD ? "" : std::string(key)) + "/";
    bool areStatesReachable = states.size() == 1;
    for (const auto& [name, script] : states) {
        const std::string id = keptID("state", idPrefix + name);
        const std::string code = scriptOf(script, script.text(otherwise),
                                          std::string(key) + (name == START ? "" : ", " + name), names);
        areStatesReachable |= code.find("Effects.continueToState(") != code.npos;
        story.content.scriptIDs.insert(id);
        add("InGameScripts", {{"entityType", digitsOf(kind)},
                              {"scriptID", id},
                              {"sourceID", thing.id},
                              {"scripttype", digitsOf(number)},
                              {"basestate", digitsOf(name == START)},
                              {"stateName", scriptNameOf(name)},
                              {"script", code}});
    }
    if (!areStatesReachable && isAlwaysAtStart(kind, key))
        entry.fail(inQuotes(key) + " always runs \"start\", and no script continues to another state");
    return story.content.startStates[{kind, thing.id, number}] = keptID("state", idPrefix + START);
}

} // namespace server
