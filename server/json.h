// Converts records to JSON and back. The database and the server's answers contain records as JSON.
#pragma once

#include "server/database.h"

namespace server {

bool isUtf8(const std::string& text);

// A name that begins with this character marks its value as JSON. `jsonOf` writes such a value as it is, and
// every other value as a text.
//
//     {"entityType", "3"}    becomes  "entityType":"3"
//     {"=entityType", "3"}   becomes  "entityType":3
constexpr char AS_JSON = '=';

// Return JSON for an answer: an object for a record, and a list of objects for several rows. They throw
// std::invalid_argument if a text isn't UTF-8.
std::string jsonOf(const Record& record);
std::string jsonOf(const Rows& rows);
// Returns a JSON list of texts, each of which contains the JSON of a row: ["{\"userID\":\"1\"}"]. The game
// expects some answers in this form.
std::string jsonTextsOf(const Rows& rows);

// Returns JSON for the database, with every value as a text in quotes. Don't use `jsonOf` for the database:
// if a name begins with "=", it writes the value without quotes. Clients can send such names with any value,
// and the result may not be valid JSON:
//
//     the record               {"=3", "x"}
//     `storedJsonOf` returns   {"=3":"x"}
//     `jsonOf` would return    {"3":x}
std::string storedJsonOf(const Record& record);
// Returns the record from the JSON of `storedJsonOf`. Throws std::invalid_argument if the JSON isn't an
// object that contains only texts.
Record recordOf(const std::string& json);

// The lists of a JSON document, by name. The name "CaseTags.caseTagArray" means the list `caseTagArray` in
// the object `CaseTags`.
using Sections = std::map<std::string, Rows, std::less<>>;
std::string jsonOf(const Sections& sections);

} // namespace server
