// Finds the professions, attributes and other parts of a sleuth in sleuths.lua, so that stories can use them
// by name.
#pragma once

#include "server/database.h"

namespace server {

// Returns the English names in a list of sleuths.lua. `list` can be "professions", "attributes", "genders",
// "titles" or "portraits".
std::vector<std::string> sleuthPartNames(std::string_view list);
// Returns the id that stories use for a part of a sleuth, for example for the profession "Taxi driver" if
// `list` is "professions". Empty if the list has no such name.
//
// A profession has a different id in each time period in which players can choose it. Stories always use the
// id from the first of these periods. The same is true of genders, titles and portraits, but an attribute has
// only one id.
std::string sleuthPartID(Database& database, std::string_view list, const std::string& name);
// Returns how high each attribute of a sleuth with this profession is at first. The keys are the names of the
// attributes.
std::map<std::string, int> attributesOf(const std::string& profession);

} // namespace server
