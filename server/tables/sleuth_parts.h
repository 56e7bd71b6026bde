// Finds the professions, attributes and other parts of a sleuth in sleuths.lua, so that stories can use them
// by name.
#pragma once

#include "server/database.h"

namespace server {

// Returns the English names in a list of sleuths.lua. `list` can be "professions", "attributes", "genders",
// "titles" or "portraits".
std::vector<std::string> sleuthPartNames(std::string_view list);
// Returns the id that stories use for an entry in a list of sleuths.lua, such as a profession. Empty if the
// list has no entry with this name. Most entries have an id for each of their time periods, but all stories
// use the first of these ids.
std::string sleuthPartID(Database& database, std::string_view list, const std::string& name);
// Returns how high each attribute of a sleuth with this profession is at first. The keys are the names of the
// attributes.
std::map<std::string, int> attributesOf(const std::string& profession);

} // namespace server
