/*
 * Makes up a random script command for a rough test, as text such as "Effects.name(2, true) ". The
 * command's name and the names of its arguments come from the table in the docs, and each argument
 * gets a random value that suits its name. The docs are read once, but the possible values are
 * collected anew for each call. The same dice give the same command as long as the docs and those
 * values are the same.
 */
#include "tests/rough/any_command.h"

#include "case/model/chapter.h"
#include "case/model/text_entity.h"
#include "case/state/script_flag.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/rough/tour.h"
#include "tests/support/project.h"

#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <vector>

namespace {

// Reads the commands from docs/commands.md. Each has its name first, and then the names of its arguments, up
// to the first optional one. Commands that begin with "is" or "get" are left out, because they only ask
// something.
std::vector<std::vector<Text>> readCommands() {
    // The match stops at the first character that is no word, comma or space. So `name(a, b[, c])`
    // gives name, a and b.
    const std::regex command(R"(`(?!is|get)(\w+)\(([\w, ]*))"), word(R"(\w+)");
    std::vector<std::vector<Text>> commands;
    std::ifstream file(inProject("/docs/commands.md"));
    for (std::string line; std::getline(file, line);) {
        if (!line.starts_with("| `")) continue;
        // Only the first column counts, so calls mentioned in a description aren't read. A row
        // needs " |" after its name, or resize would throw.
        line.resize(line.find(" |"));
        // One cell can hold several commands, and each match becomes an entry.
        for (std::sregex_iterator found(line.begin(), line.end(), command), end; found != end; ++found) {
            auto& words = commands.emplace_back();
            for (std::sregex_iterator at((*found)[0].first, (*found)[0].second, word); at != end; ++at)
                words.emplace_back(at->str());
        }
    }
    return commands;
}

std::map<std::string, std::vector<Text>> argumentsByName() {
    auto ids = Tour::entities();
    const std::vector<Text> numbers = {"0", "1", "2", "3", "40"};
    std::map<std::string, std::vector<Text>> arguments = {{"person", ids[TextEntity::PERSON]},
                                                          {"location", ids[TextEntity::LOCATION]},
                                                          {"item", ids[TextEntity::ITEM]},
                                                          {"topic", ids[TextEntity::TOPIC]},
                                                          {"event", ids[TextEntity::EVENT]},
                                                          {"clue", ids[TextEntity::CLUE]},
                                                          {"note", ids[TextEntity::NOTES]},
                                                          {"relation", ids[TextEntity::PERSONRELATION]},
                                                          {"n", numbers},
                                                          {"amount", numbers},
                                                          {"value", numbers},
                                                          {"show", {"true", "false"}}};
    // Sleuths, chapters and flags belong to the running game, so their IDs are read from it here.
    for (const auto& member : Global::getGameSleuths()) arguments["avatar"].push_back(member->sleuthId);
    for (const auto& chapter : Chapter::chapterDict) arguments["chapter"].push_back(chapter->chapterID);
    for (const auto& flag : ScriptFlagInstance::scriptInstanceDictionary)
        arguments["flag"].push_back((*flag).*ScriptFlagInstance::kind.id);
    return arguments;
}

} // namespace

std::string anyCommand(std::mt19937& dice) {
    static const auto commands = readCommands();
    // The remainder needs at least one command, so the docs must have been found.
    const auto& words = commands.at(dice() % commands.size());
    auto arguments = argumentsByName();
    std::string call = "Effects." + words[0].str() + "(";
    for (size_t at = 1; at < words.size(); ++at) {
        const auto& choice = arguments[words[at].str()];
        // A name without known values gives an empty list, and then no command is returned rather
        // than an incomplete one.
        if (choice.empty()) return "";
        call += (at > 1 ? ", " : "") + choice[dice() % choice.size()].str();
    }
    // The space at the end lets callers put several commands in a row.
    return call + ") ";
}
