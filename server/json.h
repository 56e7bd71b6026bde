// Records as JSON texts, the form in which they lie in the store and travel in answers.
#pragma once

#include "server/store.h"

namespace server {

bool isUtf8(const std::string& text);

// A value is written as a text. Under a name with this in front it is JSON already, and is written as it is:
// {"=entityType", "3"} becomes "entityType":3.
constexpr char AS_JSON = '=';

// Raise std::invalid_argument on a text that is not UTF-8, and on a broken JSON text.
std::string jsonOf(const Record& record);
std::string jsonOf(const std::vector<Record>& rows);
// The other form of a list: each row is a text, which holds the JSON of the row.
std::string jsonTextsOf(const std::vector<Record>& rows);
Record recordOf(const std::string& json);

// A document of many lists, by name. "CaseTags.caseTagArray" is the list `caseTagArray` of the object
// `CaseTags`.
using Sections = std::map<std::string, std::vector<Record>, std::less<>>;
std::string jsonOf(const Sections& sections);

} // namespace server
