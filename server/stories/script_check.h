// Finds mistakes in scripts that Lua doesn't notice when it checks the syntax, such as a command that doesn't
// exist or a name of the wrong type. The commands and their arguments come from the guide for authors,
// docs/commands.md.
#pragma once

#include "server/stories/manuscript.h"

#include <functional>

namespace server {

// A prefix for names other than those of the story's things, as in Profession.Detective. `list` is the list
// in sleuths.lua that contains these names, or empty if they are in no such list.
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

// Returns the prefix of a name in a script, such as "Item" for Item.Brass_Key. `before` is the script up to
// the name's dot, for example "x = Item". Compares only the end of `before`, because the game does the same:
// for "MyItem", the prefix is "Item" too. Empty if there is no prefix.
std::string_view prefixEnding(std::string_view before);
bool isInWord(char character);

// The signs that end a name such as Item.Brass_Key.
constexpr const char* AFTER_NAMES = ", )]}=~<>;\t\n";

// Returns the script with a blank in place of each Lua comment. The line breaks remain.
std::string withoutComments(std::string_view script);
// Throws a `Mistake` if something is wrong in this line of a script. `script` is the whole script.
void checkScriptLine(const Manuscript& story, const Entry& where, std::string_view line,
                     std::string_view script);

// Makes remarks on calls of commands that were probably meant differently, for example because they have too
// many arguments. `lineAt` returns where a line of the script is in the author's files. The first line is 0.
void remarkOnCalls(Manuscript& story, std::string_view script, const std::function<Entry(size_t)>& lineAt);

} // namespace server
