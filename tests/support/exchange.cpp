/*
 * Reads example exchanges from text files and tells how real variables differ from them. The
 * constructor of `Exchange` parses a file into a script, a request and an answer. `exampleOf`
 * turns either list into variables that can be sent, and `requestOf` also puts in the IDs of a
 * real server. `difference` goes the other way and compares real variables with a list, handing
 * values that are only examples to `otherKind`. A mistake in an example file throws, while a real
 * difference is returned as text, and an empty text means that there is none.
 */
#include "tests/support/exchange.h"

#include "server/stories/stories.h"
#include "server/tables/sleuth_parts.h"
#include "tests/support/project.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <rapidjson/document.h>
#include <regex>
#include <stdexcept>

namespace {

const std::string FOLDER = inProject("/tests/calls/");
// A real exchange may contain these although the example doesn't list them. If the example does
// list one, it is compared like any other variable.
constexpr std::string_view ALWAYS_ALLOWED[] = {"userID", "accessToken", "message", "serverStatus"};
constexpr std::string_view OR_NULL = " or null";

// Splits at the first = or ~, so later signs belong to the value: "a=b~c" is the name "a" with the
// exact value "b~c". A ~ marks a value of which only the kind counts.
Exchange::Variable variableOf(const std::string& line) {
    size_t sign = line.find_first_of("=~");
    if (sign == line.npos) throw std::runtime_error("There is neither = nor ~ in: " + line);
    return {std::string(trimmed(line.substr(0, sign))), std::string(trimmed(line.substr(sign + 1))),
            line[sign] == '~'};
}

// Accepts "15" and "-3", but not "1.5", an empty text or a lone "-", because at least one digit
// must follow the sign.
bool isWholeNumber(const std::string& text) {
    size_t digits = text.starts_with('-') ? 1 : 0;
    return text.size() > digits && text.find_first_not_of("0123456789", digits) == text.npos;
}

using Json = rapidjson::Value;

// Returns how a real value differs in kind from its example, for example a word where the example has a
// number. Empty if both are of the same kind. tests/calls/README.md explains the kinds.
std::string otherKind(const std::string& name, const std::string& example, const std::string& real);

// The two overloads call each other, since a text in JSON can itself contain JSON. `name` grows on
// the way down, for example to "users[].email", so that the message tells where the difference is.
std::string otherKind(const std::string& name, const Json& example, const Json& real) {
    std::string text = example.IsString() ? example.GetString() : "";
    // The example "5 or null" accepts null. Any other value is compared with the "5" that is left
    // after the ending is cut off.
    if (text.ends_with(OR_NULL)) {
        if (real.IsNull()) return "";
        text.resize(text.size() - OR_NULL.size());
    }
    // RapidJSON has separate types for true and false, so an example with true doesn't accept
    // false. Whole and fractional numbers share one type.
    if (example.GetType() != real.GetType()) return name + " is of another type";
    if (example.IsString()) return otherKind(name, text, real.GetString());
    std::string found;
    // Every real row is compared with the first row of the example. A real list may be empty only
    // if the example is empty too or ends in null, as in [1, null].
    if (example.IsArray() && !example.Empty()) {
        if (real.Empty() && !example[example.Size() - 1].IsNull()) return name + " is empty";
        for (auto row = real.Begin(); row != real.End() && found.empty(); ++row)
            found = otherKind(name + "[]", example[0], *row);
    }
    if (example.IsObject()) {
        for (auto& member : real.GetObject())
            if (!example.HasMember(member.name))
                return name + "." + member.name.GetString() + " is not in the example";
        for (auto member = example.MemberBegin(); member != example.MemberEnd() && found.empty(); ++member) {
            std::string inside = name + "." + member->name.GetString();
            // A member may be missing only if its example is an empty text.
            if (real.HasMember(member->name))
                found = otherKind(inside, member->value, real[member->name]);
            else if (member->value != "")
                found = inside + " is missing";
        }
    }
    return found;
}

std::string otherKind(const std::string& name, const std::string& example, const std::string& real) {
    if (example.starts_with('[') || example.starts_with('{')) {
        rapidjson::Document exampleJson, realJson;
        if (exampleJson.Parse(example.c_str()).HasParseError())
            throw std::runtime_error("This is not valid JSON: " + example);
        if (realJson.Parse(real.c_str()).HasParseError()) return name + " is not valid JSON: " + real;
        return otherKind(name, exampleJson, realJson);
    }
    // The example decides the kind: "15" wants a whole number, and a leading slash wants another
    // leading slash. Any other text wants something that isn't empty, so "ben" accepts "7". An
    // empty example accepts everything.
    bool isAlike = isWholeNumber(example)     ? isWholeNumber(real)
                   : example.starts_with('/') ? real.starts_with('/')
                                              : example.empty() || !real.empty();
    return isAlike ? "" : name + " is \"" + real + "\" and not like \"" + example + "\"";
}

// The subjects are sorted, so if two of them have an example of the same name, the first in the
// alphabet is taken.
std::string fileOf(const std::string& name) {
    for (const std::string& subject : exchangeSubjects())
        if (std::string file = FOLDER + subject + "/" + name + ".txt"; std::filesystem::exists(file))
            return file;
    throw std::runtime_error("There is no example " + name + ".");
}

std::vector<std::string> namesIn(const std::string& folder, const std::string& extension) {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(folder))
        if (file.path().extension() == extension) names.push_back(file.path().stem());
    // A directory is listed in no particular order. Sorting gives the same order on every machine.
    std::sort(names.begin(), names.end());
    return names;
}

} // namespace

Exchange::Exchange(const std::string& name) {
    std::ifstream file(fileOf(name));
    // Points to the list that is being filled. An empty line after the script switches it from the
    // request to the answer.
    std::vector<Variable>* part = &request;
    for (std::string line; std::getline(file, line);) {
        if (line.starts_with('#')) continue;
        // Lines with "after" count only before the script, which is the first other line that
        // isn't empty. Later, a line that starts with a space continues the value above it, joined
        // by a single space.
        if (script.empty() && line.starts_with("after "))
            after.emplace_back(trimmed(line.substr(6)));
        else if (script.empty())
            script = line;
        else if (line.empty())
            part = &answer;
        else if (line.starts_with(' ') && !part->empty())
            part->back().value.append(" ").append(trimmed(line));
        else
            part->push_back(variableOf(line));
    }
    if (answer.empty()) throw std::runtime_error("There is no answer in " + name + ".");
}

// An empty extension picks the subject folders and leaves out files such as README.md.
std::vector<std::string> exchangeSubjects() { return namesIn(FOLDER, ""); }

std::vector<std::string> exchangeNames(const std::string& subject) {
    return namesIn(FOLDER + subject, ".txt");
}

FormVariables exampleOf(const std::vector<Exchange::Variable>& variables) {
    // Removes the marks for a possible null, which no real message contains: [1, null] becomes
    // [1], and "5 or null" in quotes becomes "5". The quote may have backslashes before it, as in
    // JSON inside JSON.
    static const std::regex mayBeNone(R"(, *null(?=\])| or null(?=\\*"))");
    FormVariables example;
    for (const auto& variable : variables)
        example.emplace_back(variable.name, std::regex_replace(variable.value, mayBeNone, ""));
    return example;
}

server::Record sleuthPartsIn(server::Database& database) {
    server::Record parts = {{"timeperiodID", database.idOf("", "time period", "Today")}};
    // Takes the first name of each list. The keys are the names of the request's variables, by
    // which `requestOf` finds them.
    for (auto [variable, list] : {std::pair{"genderID", "genders"},
                                  {"professionID", "professions"},
                                  {"profileID", "portraits"},
                                  {"sleuthPrefix", "titles"}})
        parts[variable] = server::sleuthPartID(database, list, server::sleuthPartNames(list).front());
    return parts;
}

FormVariables requestOf(const Exchange& exchange, const server::Stories& stories,
                        const server::Record& sleuthParts) {
    const auto& story = *std::ranges::find(stories.stories, "the-missing-bell", &server::Story::folder);
    // Maps the IDs that the examples use to those of this server's story. The story must be loaded
    // and have a reward, because nothing here checks for that.
    server::Record ids = {{"9013", story.revisionID},
                          {"9020", story.content.rewards.rbegin()->first},
                          {"9090", story.content.rewards.rbegin()->second.at(0).at("furnishingid")}};
    // A thing of kind 7 replaces "9007". `emplace` keeps an entry that is already there, so the
    // first thing of a kind wins, and the three IDs above stay.
    for (const auto& [kind, id] : story.content.things) ids.emplace(std::to_string(9000 + kind), id);
    FormVariables request = exampleOf(exchange.request);
    // A value is replaced only if the whole of it is such an ID; an ID inside a longer text stays.
    // When a sleuth is created, its parts go by the variable's name and come first.
    for (auto& [name, value] : request)
        if (exchange.script == "init/sleuthCreateInit.php" && sleuthParts.contains(name))
            value = sleuthParts.at(name);
        else if (ids.contains(value))
            value = ids[value];
    return request;
}

std::string difference(const std::vector<Exchange::Variable>& example, const FormVariables& real) {
    for (const auto& [name, value, isExample] : example) {
        // If a name occurs twice in the real variables, only the first is compared.
        auto there = std::find_if(real.begin(), real.end(), [&](auto& pair) { return pair.first == name; });
        // Skip a variable that has no value in the example: it may be missing.
        if (there == real.end() && value.empty()) continue;
        if (there == real.end()) return name + " is missing";
        if (!isExample && value != there->second)
            return name + " is " + there->second + "\nand not  " + value;
        if (std::string other = isExample ? otherKind(name, value, there->second) : ""; !other.empty())
            return other;
    }
    // The loop above finds what is missing or different. This one finds what the example doesn't
    // know.
    for (const auto& [name, value] : real)
        if (std::none_of(example.begin(), example.end(), [&](auto& known) { return known.name == name; }) &&
            std::count(std::begin(ALWAYS_ALLOWED), std::end(ALWAYS_ALLOWED), name) == 0)
            return name + " is not in the example";
    return "";
}
