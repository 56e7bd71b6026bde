// Functions that read the tables about detectives, such as professions and portraits. The tables are in the
// catalogue, the document in which the server sends the data for the hub. Each function reads one table, and
// replaces the old records of this table.
#pragma once

#include "core/json.h"

void readTimePeriods(const Json& rows);
void readGenders(const Json& rows);
void readProfessions(const Json& rows);
void readAttributes(const Json& rows);
void readProfessionAttributes(const Json& rows);
void readPortraits(const Json& rows);
void readPortraitPacks(const Json& rows);
void readOwnedPortraitPacks(const Json& rows);
void readSleuthPrefixes(const Json& rows);
void readSleuthHistory(const Json& rows);
