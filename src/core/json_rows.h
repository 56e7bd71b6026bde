// Reads lists of rows from the server's answers. Some calls send each row as an object, and others as a text
// that holds the object's JSON. `rowsOf` accepts both.
#pragma once

#include "core/json.h"

#include <vector>

// Returns the rows of a list, or none if `list` isn't a list. Throws an Error if the text of a row isn't
// valid JSON. The caller then gets no rows at all, so it can't store only a part of the list.
inline std::vector<Json> rowsOf(const Json& list) {
    std::vector<Json> rows;
    for (const Json& row : list) rows.push_back(row.isText() ? Json::parse(row.text()) : row);
    return rows;
}
