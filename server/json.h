// Records as JSON texts, the form in which they lie in the store and travel in answers.
#pragma once

#include "server/database.h"

namespace server {

bool isUtf8(const std::string& text);

// A value is written as a text. Under a name with this in front it is JSON already, and is written as it is:
// {"=entityType", "3"} becomes "entityType":3.
constexpr char AS_JSON = '=';

// For answers. They raise std::invalid_argument on a text that is not UTF-8.
std::string jsonOf(const Record& record);
std::string jsonOf(const Rows& rows);
// The other form of a list: each row is a text, which holds the JSON of the row.
std::string jsonTextsOf(const Rows& rows);

// For the store, where a name may have come from a client: every value is a text, whatever its name.
std::string storedJsonOf(const Record& record);
// Of an object that holds only texts. Raises std::invalid_argument on anything else.
Record recordOf(const std::string& json);

// A document of many lists, by name. "CaseTags.caseTagArray" is the list `caseTagArray` of the object
// `CaseTags`.
using Sections = std::map<std::string, Rows, std::less<>>;
std::string jsonOf(const Sections& sections);

} // namespace server
