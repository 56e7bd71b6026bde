// The rows of a list that the server has sent. Some calls send them as objects, and others as texts that each
// hold the JSON of one.
#pragma once

#include "core/json.h"

#include <vector>

// What is no list has no rows. All are read before the first is used: a text that is no JSON raises an Error
// while no record has changed yet.
inline std::vector<Json> rowsOf(const Json& list) {
    std::vector<Json> rows;
    for (const Json& row : list) rows.push_back(row.isText() ? Json::parse(row.text()) : row);
    return rows;
}
