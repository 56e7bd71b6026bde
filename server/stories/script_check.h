// Finds mistakes in scripts that Lua wouldn't notice, such as a command that doesn't exist or a name of the
// wrong type. The commands and their arguments come from the guide for authors, docs/commands.md.
#pragma once

#include "server/stories/manuscript.h"

#include <functional>

namespace server {

// A prefix for names in scripts that don't belong to things, as in Profession.Detective. If the server has a
// table of these names, `list` is what this table is called.
struct OtherPrefix {
    std::string_view prefix, list;
};
constexpr OtherPrefix OTHER_PREFIXES[] = {{"Profession", "professions"},
                                          {"Attribute", "attributes"},
                                          {"Gender", "genders"},
                                          {"State"},
                                          {"SmallTalk"},
                                          {"TopicTalk"},
                                          {"Look"}};

// Returns the prefix with which a text ends, or an empty text. The game finds prefixes in the same way, even
// at the end of a longer word: "MyItem" ends with "Item".
std::string_view prefixEnding(std::string_view before);
bool isInWord(char character);

// Throws a `Mistake` if there is one in this line. `script` is the whole script from which the line comes.
void checkScriptLine(const Manuscript& story, const Entry& where, std::string_view line,
                     std::string_view script);

// Makes remarks on calls of commands that work, but were probably meant differently, such as one with too
// many arguments. `lineAt` returns the place of a line for the remark. It counts the lines from 0.
void remarkOnCalls(Manuscript& story, std::string_view script, const std::function<Entry(size_t)>& lineAt);

} // namespace server
