// A story's scripts. The game runs them; here they get their states, and what they name is looked for.
#include "server/stories/manuscript.h"
#include "server/tables/sleuth_parts.h"

#include <algorithm>
#include <cstring>

namespace server {

namespace {

const std::string START = "start";

// What scripts can name besides the sorts. Those with a list come from the server's own tables.
constexpr struct {
    std::string_view prefix, list;
} OTHER_PREFIXES[] = {{"Profession", "professions"},
                      {"Attribute", "attributes"},
                      {"Gender", "genders"},
                      {"State"},
                      {"SmallTalk"},
                      {"TopicTalk"},
                      {"Look"}};

// How the name of a look begins: Look.Person#Ada_Quill#angry
const Record WEARERS = {{"Person", "person"}, {"Location", "location"}, {"Item", "item"},
                        {"Topic", "topic"},   {"Event", "event"},       {"Clue", "clue"},
                        {"Door", "door"},     {"Hover", "spot"},        {"Neighbourhood", "neighbourhood"},
                        {"Map", "map"},       {"Avatar", "sleuth"},     {"LocationType", "locationType"}};

// The game takes a prefix for one wherever it stands, also at the end of a longer word.
std::string_view prefixEnding(std::string_view before) {
    for (const Sort* sort : allSorts())
        if (!sort->prefix.empty() && before.ends_with(sort->prefix)) return sort->prefix;
    for (const auto& other : OTHER_PREFIXES)
        if (before.ends_with(other.prefix)) return other.prefix;
    return "";
}

bool isInWord(char character) {
    return std::isalnum(static_cast<unsigned char>(character)) || character == '_';
}

// The word that a text ends in.
std::string_view lastWordOf(std::string_view text) {
    return text.substr(size_t(std::find_if_not(text.rbegin(), text.rend(), isInWord).base() - text.begin()));
}

// Person.Ada or Items.Key is good Lua, and would fail only when a player gets there.
void refuseGuessedPrefix(const Manuscript& story, const Entry& where, std::string_view word,
                         const std::string& name) {
    if (word.empty() || !std::isupper(static_cast<unsigned char>(word[0]))) return;
    const std::string guess = char(std::tolower(word[0])) + std::string(word.substr(1));
    for (const Sort* sort : allSorts())
        if (!sort->prefix.empty() && (guess == sort->word || guess == std::string(sort->word) + "s") &&
            story.find(sort->word, name))
            where.fail(std::string(word) + "." + name + " is written " + std::string(sort->prefix) + "." +
                       name);
}

// The guide tells of every command that the game has, as in `getFlag(flag)`. A test holds the two together.
constexpr const char* GUIDE =
#include "commands_guide.inc"
    ;

bool isCommand(std::string_view name) {
    static const auto commands = [] {
        const std::string_view guide = GUIDE;
        std::set<std::string_view> names;
        for (size_t at = 0; (at = guide.find('(', at + 1)) != guide.npos;)
            if (auto word = lastWordOf(guide.substr(0, at)); guide[at - word.size() - 1] == '`')
                names.insert(word);
        return names;
    }();
    return commands.contains(name);
}

// `rest` is what follows "Effects." in its line.
void refuseUnknownCommand(const Entry& where, std::string_view rest) {
    const std::string name(rest.begin(), std::find_if_not(rest.begin(), rest.end(), isInWord));
    const size_t next = rest.find_first_not_of(' ', name.size());
    const bool isCalled = !name.empty() && next != rest.npos && rest[next] == '(';
    if (isCalled && !isCommand(name)) where.fail("there is no command Effects." + name);
}

// The game finds a command only at a line's start, or behind a blank or an opening bracket.
std::string withCommandsApart(std::string script) {
    for (size_t at = 1; (at = script.find("Effects.", at)) != script.npos; ++at)
        if (const char before = script[at - 1]; !isInWord(before) && !std::strchr(" \t\n(.\"'", before))
            script.insert(at++, " ");
    return script;
}

bool isFile(const std::string& script) {
    return script.ends_with(".lua") && script.find_first_of(" \n") == script.npos;
}

} // namespace

// What stands for a constant in the script that clients get.
std::string Manuscript::constantFor(const Entry& where, std::string_view prefix, const std::string& name,
                                    const std::set<std::string>& states) {
    const std::string constant = std::string(prefix) + "." + name, scriptName = scriptNameOf(name);
    // The game knows looks, chapters and questions by what players read, which differs from language to
    // language and changes with `name`. With their ids in place one script serves all.
    if (prefix == "Look") {
        const std::vector<std::string> parts = piecesOf(name, '#');
        if (parts.size() != 3 || !WEARERS.contains(parts[0]))
            where.fail("a look is written like Look.Person#Ada_Quill#angry");
        return lookID(named(where, WEARERS.at(parts[0]), parts[1]), where, parts[2]);
    }
    for (const Sort* sort : allSorts())
        if (auto thing = sort->prefix == prefix ? find(sort->word, name) : nullptr)
            return prefix == "Chapter" || prefix == "Question" ? thing->id : constant;

    bool exists = prefix == "State" ? states.contains(scriptName)
                                    : otherConstants.contains(std::string(prefix) + "." + scriptName);
    if (prefix == "Item" || prefix == "Topic") exists = find("item", name) || find("topic", name);
    for (const auto& other : OTHER_PREFIXES)
        if (other.prefix == prefix && !other.list.empty())
            for (const std::string& part : sleuthPartNames(other.list))
                exists |= scriptNameOf(part) == scriptName;
    if (!exists) where.fail(constant + " names nothing");
    return constant;
}

std::string Manuscript::scriptOf(const Entry& entry, const std::string& written,
                                 const std::set<std::string>& states) {
    static const LuaValue nothing;
    if (trimmed(written).empty()) return "";
    if (isFile(written) && !files.contains(written)) entry.fail("there is no file " + written);
    const Source* file = isFile(written) ? &source(written) : nullptr;
    const std::vector<std::string> lines = piecesOf(file ? file->text : written, '\n');
    auto lineAt = [&](size_t i) {
        return file ? Entry(*file, nothing, "", int(i) + 1) : entry.near(lines[i]);
    };

    std::string script, bare; // the second with 0 for each constant, as Lua can read it
    for (size_t i = 0; i < lines.size(); ++i) {
        // The game would look for names in remarks, too.
        std::string_view rest =
            lines[i].starts_with("--") && lines[i].find_first_of("[]") == std::string::npos
                ? std::string_view()
                : lines[i];
        for (size_t dot; (dot = rest.find('.')) != rest.npos;) {
            const std::string_view prefix = prefixEnding(rest.substr(0, dot));
            const std::string_view before = rest.substr(0, prefix.empty() ? dot + 1 : dot - prefix.size());
            const size_t end = std::min(rest.find_first_of(", )", dot), rest.size());
            const std::string name(rest.substr(dot + 1, end - dot - 1));
            script += before;
            bare += before;
            if (prefix.empty()) {
                const std::string_view word = lastWordOf(rest.substr(0, dot));
                if (word == "Effects") refuseUnknownCommand(lineAt(i), rest.substr(dot + 1));
                refuseGuessedPrefix(*this, lineAt(i), word, name);
            } else {
                script += constantFor(lineAt(i), prefix, name, states);
                bare += "0";
            }
            rest.remove_prefix(prefix.empty() ? dot + 1 : end);
        }
        // For the game a line's end does not end a name; a blank does.
        script.append(rest).append(" \n");
        bare.append(rest).append("\n");
    }
    if (const auto [line, mistake] = syntaxErrorIn(bare); line)
        lineAt(std::min(size_t(line), lines.size()) - 1).fail(mistake);
    return withCommandsApart(script);
}

std::string Manuscript::hook(const Thing& thing, std::string_view key, const std::string& otherwise) {
    const Entry entry = thing[key];
    if (!entry && otherwise.empty()) return "0";
    std::vector<std::pair<std::string, Entry>> states = {{START, entry}};
    if (entry.isTable())
        states = entry.fields();
    else if (entry && !entry.isText())
        entry.mustBe("a script in quotes, or the name of its file");

    std::set<std::string> names;
    for (const auto& [name, script] : states)
        if (!names.insert(scriptNameOf(name)).second)
            script.fail("another state has the name " + inQuotes(name));
    if (!names.contains(START)) entry.fail(inQuotes(key) + " has states, but none that is called \"start\"");

    const std::vector<std::string> hooks = piecesOf(thing.sort->hooks, ' ');
    const int kind = Kind::inPlay(thing.sort->kind);
    // The two hooks of a neighbourhood are always in the same state, so their states share ids.
    const std::string machine =
        digitsOf(kind) + "/" + thing.name + "/" + (kind == Kind::NEIGHBOURHOOD ? "" : std::string(key)) + "/";
    for (const auto& [name, script] : states) {
        const std::string id = keptID("state", machine + name);
        story.content.scriptIDs.insert(id);
        add("InGameScripts",
            {{"entityType", digitsOf(kind)},
             {"scriptID", id},
             {"sourceID", thing.id},
             {"scripttype", digitsOf(double(std::find(hooks.begin(), hooks.end(), key) - hooks.begin()))},
             {"basestate", digitsOf(name == START)},
             {"stateName", scriptNameOf(name)},
             {"script", scriptOf(script, script.text(otherwise), names)}});
    }
    return keptID("state", machine + START);
}

} // namespace server
