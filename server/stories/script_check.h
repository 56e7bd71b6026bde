// What an author may get wrong in a script without Lua noticing. The commands and their arguments come from
// the guide for authors, the names of things from the sorts.
#pragma once

#include "server/stories/manuscript.h"

#include <functional>

namespace server {

// What scripts can name besides the sorts. Those with a list come from the server's own tables.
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

// The prefix that a text ends in: the game takes it for one wherever it stands, also at the end of a longer
// word.
std::string_view prefixEnding(std::string_view before);
bool isInWord(char character);

// Raises a Mistake. `script` is the whole that the line is from.
void checkScriptLine(const Manuscript& story, const Entry& where, std::string_view line,
                     std::string_view script);

// Remarks on calls that the game carries out, and hardly as they were meant. `lineAt` counts from 0.
void remarkOnCalls(Manuscript& story, std::string_view script, const std::function<Entry(size_t)>& lineAt);

} // namespace server
