// What detectives are made of, as the catalogue brings it: one function for each of its sections. The rows
// replace all that was known before.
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
