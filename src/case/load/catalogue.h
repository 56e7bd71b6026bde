// Reads the catalogue: the data for the hub, such as the stories, the prices of the store, and the user's
// sleuths, saved plays and carts. `SvrStoreDataGrab` in case/load/catalogue_calls.h downloads the catalogue
// as one document with many sections.
//
// Usually, a section replaces its records from the last download. But when the hub is loaded again after a
// play, the game keeps the time periods and the built-in theme that it already has.
#pragma once

#include "ui/loading/document_grab.h"

// The sections of the catalogue, in the order in which they are read. Some sections need the records of
// earlier ones.
extern const std::span<const DocumentSection> catalogueSections;

// Reads the user's rights, such as the right to play a story that was paid for. The rights are a part of the
// catalogue, but `SvrCasePermissionsInit` can also load them alone.
void readCasePermissions(const Json& rows);
