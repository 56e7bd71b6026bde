#include "script/preparation.h"

#include "case/model/case_entity_looks.h"
#include "case/model/current_case.h"
#include "core/report.h"
#include "core/text_utility.h"
#include "script/allowance.h"
#include "script/lua_script_utility.h"
#include "script/prefixes.h"
#include "script/sandbox.h"
#include "ui/services/manage_message_box.h"

namespace {

constexpr size_t NOWHERE = std::string::npos;
using Rewrite = std::pair<std::string_view, std::string_view>;

#define PATH COMMANDS_IN_LUA "."
// Authors write "Effects." in front of a command, but the commands are in the Lua table `__effects`. These
// replacements, made in this order, turn `Effects.addScore(1)` into `__effects.addScore(1)`.
constexpr Rewrite commandCalls[] = {
    {COMMANDS_IN_LUA, ""},        {"Effects.get", PATH "get"}, {"Effects.is", PATH "is"},
    {"(Effects.", "(" PATH},      {" Effects.", " " PATH},     {"\tEffects.", " " PATH},
    {"\r\nEffects.", "\n " PATH}, {"\nEffects.", "\n " PATH},  {"|ret;Effects.", "|ret; " PATH},
};

// Escapes and the characters that they stand for. The order matters: "&amp;lt;" must become "&lt;", not "<".
constexpr Rewrite escapes[] = {
    {"&lt;", "<"},  {"&gt;", ">"},   {"|lt;", "<"},   {"|gt;", ">"},    {"&amp;", "&"},
    {"|amp;", "&"}, {"&apos;", "'"}, {"|apos;", "'"}, {"&quot;", "\""}, {"|quot;", "\""},
};

bool replaceFirst(std::string& text, std::string_view search, std::string_view replacement) {
    size_t at = text.find(search);
    if (at != NOWHERE) text.replace(at, search.size(), replacement);
    return at != NOWHERE;
}

bool replaceAll(std::string& text, std::string_view search, std::string_view replacement) {
    size_t at = text.find(search), from = 0;
    if (at == NOWHERE) return false;
    std::string replaced;
    for (; at != NOWHERE; from = at + search.size(), at = text.find(search, from))
        replaced.append(text, from, at - from).append(replacement);
    text = std::move(replaced.append(text, from));
    return true;
}

void redirectCommandCalls(std::string& text) {
    for (auto [written, path] : commandCalls) replaceAll(text, written, path);
    if (text.starts_with("Effects.")) replaceFirst(text, "Effects.", PATH);
}

// A name in the text of a script, such as Item.Brass_Key.
struct FoundName {
    size_t at;        // position of "Item." in the text
    std::string name; // "Brass_Key"
};

// Finds the longest name that begins with a prefix such as "Item.". The caller must replace the longest name
// first, because a shorter one can be part of it: Item.Key is a part of Item.Key_Ring. Returns nothing in
// these cases:
// - The prefix isn't in the text.
// - The text begins with the prefix, as in "Item.Key = 5". Replacing the name by its id would be
//   useless, because Lua can't run "17 = 5".
// - The scripts have used up their allowance of steps or time.
std::optional<FoundName> findLongestName(const std::string& text, std::string_view prefix) {
    size_t at = text.find(prefix);
    if (at == NOWHERE || at == 0) return {};
    if (!Allowance::countSteps(1) || !Allowance::isInTime()) return {}; // searching a long text takes time
    size_t longestAt = at, longest = 0, end = 0;
    for (; at != NOWHERE; at = text.find(prefix, at + 1)) {
        for (end = std::max(end, at); end < text.size(); ++end)
            if (text[end] == ',' || text[end] == ' ' || text[end] == ')') break;
        if (end - at <= longest) continue;
        longestAt = at;
        longest = end - at;
    }
    return FoundName{longestAt, text.substr(longestAt + prefix.size(), longest - prefix.size())};
}

void tellAuthor(const Text& title, const Text& text, const Text& report, const char* method) {
    using namespace LuaScriptUtility;
    if (IsShowScriptsOn())
        ManageMessageBox::addMsgBoxToStage(title, text + "\n\nBad script: \n" + shownScript());
    else if (isDebugUser)
        Global::ReportError(Error(report.str()), "LUA", method);
}

std::string nothingCalled(const Text& name) { return "The story has nothing called " + name.str() + "."; }

Text idOf(const Prefix& prefix, ScriptName& name) {
    for (Prefix::Lookup lookup : {prefix.first, prefix.second})
        if (Text id = lookup ? lookup(name) : Text(); id.isSet()) return id;

    using namespace LuaScriptUtility;
    const auto& special = prefix.special;
    const Text& told = special.keepsUnderscores ? name.underscored : name.spaced;
    // Whether an error is thrown below and shown to the author in a message box:
    // - If the missing name has a substitute, `special.instead`, no error is thrown.
    // - Such a box appears only in a draft. In a published story, the error window opens instead.
    // - If the setting "show scripts" is on, a message box from `tellAuthor` is shown instead of the error.
    const bool isErrorShown = !special.instead && isDraft() && !IsShowScriptsOn();
    if (prefix.report && !isErrorShown)
        tellAuthor(special.title ? special.title : "Checking " + Text(prefix.kind) + " Script",
                   special.text ? special.text : Text(prefix.kind) + " does not exist. ",
                   Text(prefix.report) + special.quote + told + special.quote, "constantReplace");
    if (special.instead) return special.instead;
    const std::string cause = nothingCalled(prefix.word + name.underscored);
    if (prefix.report && IsShowScriptsOn()) throw ToldInBox(cause);
    throw Error(cause);
}

void doConstantReplace(std::string& text, const Prefix& prefix, const FoundName& found, ScriptName& name) {
    name.underscored = TextUtility::processConstantString(found.name);
    name.spaced = TextUtility::doFullReplace(name.underscored, "_", " ");
    const std::string id = idOf(prefix, name).str(), word = prefix.word;

    std::string rewritten = word + name.underscored.str();
    if (!prefix.special.keepsUnderscores) {
        replaceFirst(text, rewritten, word + name.spaced.str());
        rewritten = word + name.spaced.str();
    } else if (prefix.second) {
        // The prefix is "Question.". If the script also has this name with spaces, as in Question.The Coat,
        // put underscores there, so that `replaceAll` finds both spellings.
        replaceFirst(text, word + name.spaced.str(), rewritten);
    }
    // `rewritten` lacks the apostrophe of a name such as Item.Bob's_Key, so `replaceAll` doesn't find this
    // name in `text`. Then replace the name at its position, `found.at`.
    if (!replaceAll(text, rewritten, id)) text.replace(found.at, word.size() + found.name.size(), id);
}

// Replaces the names of looks, such as Look.Item#Lantern#dark, by their ids. The part after "Look." must be
// exactly the `scriptName` of the look. If there is no such look, the script usually can't run. In a draft,
// the author is then told the name.
void replaceLooks(std::string& text) {
    using namespace LuaScriptUtility;
    const std::string word = "Look.";
    while (auto found = findLongestName(text, word)) {
        const Text term = word + found->name;
        if (auto look = CaseEntityLooks::getCaseEntityLookByScriptCode(found->name)) {
            replaceFirst(text, term, look->CaseEntityLookID);
            continue;
        }
        const Text complaint = "Unable to parse look term: '" + term + "'";
        if (isDraft() && !IsShowScriptsOn()) throw Error(nothingCalled(term));
        tellAuthor("Invalide Look Script Code", complaint + " . ", complaint, "prepScript");
        if (isDraft()) throw ToldInBox(nothingCalled(term));
        return;
    }
}

} // namespace

Text LuaScriptUtility::prepScript(const Text& script) {
    std::string text = script.str();
    redirectCommandCalls(text);
    for (const Prefix& prefix : prefixes()) {
        ScriptName name;
        while (auto found = findLongestName(text, prefix.word)) doConstantReplace(text, prefix, *found, name);
    }
    replaceLooks(text);
    if (Allowance::isUsedUp()) throw Error("The script's names take too long to look up.");
    return reformatXMLCode(text);
}

Text LuaScriptUtility::reformatXMLCode(const Text& script, bool forDisplay) {
    std::string text = script.str();
    for (auto [escape, character] : escapes) replaceAll(text, escape, character);
    replaceAll(text, "|ret;", forDisplay ? "\n" : "\r\n");
    return text;
}
