// What stories may know of sleuths.lua, which says what sleuths are made of.
#pragma once

#include "server/database.h"

namespace server {

// The English names in a list of sleuths.lua: "professions", "attributes", "genders", "titles" or
// "portraits".
std::vector<std::string> sleuthPartNames(std::string_view list);
// The id that every sleuth with this part has, whatever their time. Empty when the list has no such name.
std::string sleuthPartID(Database& database, std::string_view list, const std::string& name);
// What a profession brings, by the attributes' names.
std::map<std::string, int> attributesOf(const std::string& profession);

} // namespace server
