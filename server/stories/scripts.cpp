// A story's scripts. The game runs them; here they get their states, and what they name is looked for.
#include "server/stories/script_check.h"
#include "server/tables/sleuth_parts.h"

#include <algorithm>
#include <cstring>

namespace server {

namespace {

const std::string START = "start";

// How the name of a look begins: Look.Person#Ada_Quill#angry
const Record WEARERS = {{"Person", "person"}, {"Location", "location"}, {"Item", "item"},
                        {"Topic", "topic"},   {"Event", "event"},       {"Clue", "clue"},
                        {"Door", "door"},     {"Hover", "spot"},        {"Neighbourhood", "neighbourhood"},
                        {"Map", "map"},       {"Avatar", "sleuth"},     {"LocationType", "locationType"}};

// The game finds a command only at a line's start, or behind a blank or an opening bracket.
std::string withCommandsApart(std::string_view script) {
    std::string apart;
    for (size_t at = 1; (at = script.find("Effects.", at)) != script.npos; at = 1) {
        apart += script.substr(0, at);
        if (const char before = script[at - 1]; !isInWord(before) && !std::strchr(" \t\n(.\"'", before))
            apart += ' ';
        script.remove_prefix(at);
    }
    return apart.append(script);
}

// For the box that tells an author of a mistake. The game would look for names in it, and not find them.
std::string remarkOf(std::string words) {
    for (size_t dot = 0; (dot = words.find('.', dot)) != words.npos; ++dot)
        if (!prefixEnding(std::string_view(words).substr(0, dot)).empty()) words[dot] = ' ';
    std::erase(words, ']');
    return "--[[ " + words + " ]] ";
}

// The play keeps no state for these. Their other scripts run only when the one before goes on to them.
bool isAlwaysAtStart(int kind, std::string_view hook) {
    return kind == Kind::CLUE || kind == Kind::MAP || kind == Kind::FLAG || kind == Kind::MEDIA ||
           hook == "onIntro";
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
            where.fail("write a look like this: Look.Person#Ada_Quill#angry");
        return lookID(named(where, WEARERS.at(parts[0]), parts[1]), where, parts[2]);
    }
    for (const ThingType* type : allThingTypes())
        if (auto thing = type->prefix == prefix ? find(type->word, name) : nullptr)
            return prefix == "Chapter" || prefix == "Question"
                       ? thing->id
                       : std::string(prefix) + "." + scriptNameOf(thing->name);

    bool exists = prefix == "State" ? states.contains(scriptName)
                                    : otherConstants.contains(std::string(prefix) + "." + scriptName);
    if (prefix == "Item" || prefix == "Topic") exists = find("item", name) || find("topic", name);
    for (const auto& other : OTHER_PREFIXES)
        if (other.prefix == prefix && !other.list.empty())
            for (const std::string& part : sleuthPartNames(other.list))
                exists |= scriptNameOf(part) == scriptName;
    if (!exists) where.fail("there is no " + constant);
    return constant;
}

std::string Manuscript::scriptOf(const Entry& entry, const std::string& written, std::string_view hook,
                                 const std::set<std::string>& states) {
    static const LuaValue nothing;
    if (trimmed(written).empty()) return "";
    if (isFile(written) && !files.contains(written)) entry.fail("there is no file " + written);
    const Source* file = isFile(written) ? &source(written) : nullptr;
    const std::string& text = file ? file->text : written;
    const std::vector<std::string> lines = piecesOf(text, '\n');
    auto lineAt = [&](size_t i) {
        return file ? Entry(*file, nothing, "", int(i) + 1) : entry.near(lines[i]);
    };

    std::string script, bare; // the second with 0 for each constant, as Lua can read it
    bool isWhole = true;
    for (size_t i = 0; i < lines.size(); ++i) {
        // The game would look for names in remarks, too.
        std::string_view rest =
            lines[i].starts_with("--") && lines[i].find_first_of("[]") == std::string::npos
                ? std::string_view()
                : lines[i];
        isWhole &= attempt([&] {
            checkScriptLine(*this, lineAt(i), rest, text);
            for (size_t dot; (dot = rest.find('.')) != rest.npos;) {
                const std::string_view prefix = prefixEnding(rest.substr(0, dot));
                const size_t end =
                    prefix.empty() ? dot + 1 : std::min(rest.find_first_of(", )", dot), rest.size());
                const std::string_view before = rest.substr(0, prefix.empty() ? end : dot - prefix.size());
                script += before;
                bare += before;
                if (!prefix.empty()) {
                    const std::string name(rest.substr(dot + 1, end - dot - 1));
                    script += constantFor(lineAt(i), prefix, name, states);
                    bare += "0";
                }
                rest.remove_prefix(end);
            }
        });
        // For the game a line's end does not end a name; a blank does.
        script.append(rest).append(" \n");
        bare.append(rest).append("\n");
    }
    if (decodesFiles) remarkOnCalls(*this, text, lineAt);
    if (auto [line, mistake] = syntaxErrorIn(isWhole ? bare : ""); line) {
        // Of an "if" without its "end" the author must find the "if", and Lua counts from the script's start.
        if (const size_t open = mistake.find(" at line "); open != mistake.npos) {
            line = std::atoi(&mistake[open + std::strlen(" at line ")]);
            mistake.erase(open, mistake.find(')', open) - open);
        }
        lineAt(std::min(size_t(line), lines.size()) - 1).fail(mistake);
    }
    script = withCommandsApart(script);
    if (!story.revisionID.empty()) return script;
    std::string owner = entry.owner();
    join(owner, ", ", hook);
    return remarkOf(lineAt(0).place() + ": " + owner) + script;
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
            script.fail("there is another state called " + inQuotes(name));
    if (!names.contains(START)) entry.fail(inQuotes(key) + " has states, but none called \"start\"");

    const std::vector<std::string> hooks = piecesOf(thing.type->hooks, ' ');
    const int kind = Kind::inPlay(thing.type->kind);
    const int number = int(std::find(hooks.begin(), hooks.end(), key) - hooks.begin());
    // The two hooks of a neighbourhood are always in the same state, so their states share ids.
    const std::string machine =
        digitsOf(kind) + "/" + thing.name + "/" + (kind == Kind::NEIGHBOURHOOD ? "" : std::string(key)) + "/";
    bool goesOn = states.size() == 1;
    for (const auto& [name, script] : states) {
        const std::string id = keptID("state", machine + name);
        const std::string code = scriptOf(script, script.text(otherwise),
                                          std::string(key) + (name == START ? "" : ", " + name), names);
        goesOn |= code.find("Effects.continueToState(") != code.npos;
        story.content.scriptIDs.insert(id);
        add("InGameScripts", {{"entityType", digitsOf(kind)},
                              {"scriptID", id},
                              {"sourceID", thing.id},
                              {"scripttype", digitsOf(number)},
                              {"basestate", digitsOf(name == START)},
                              {"stateName", scriptNameOf(name)},
                              {"script", code}});
    }
    if (!goesOn && isAlwaysAtStart(kind, key))
        entry.fail(inQuotes(key) + " always runs \"start\", and no script continues to another state");
    return story.content.startStates[{kind, thing.id, number}] = keptID("state", machine + START);
}

} // namespace server
