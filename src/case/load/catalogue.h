// Reads the catalogue: the data for the screens outside a play, such as the stories, the prices of the store,
// and the user's sleuths, saved plays and carts. The server sends the catalogue as one document with many
// sections. Each section replaces the records from the last download. Only the built-in theme isn't read
// again while the screens use it. `SvrStoreDataGrab` in case/load/catalogue_calls.h downloads the document.
#pragma once

#include "ui/loading/document_grab.h"

// The sections in the order in which they are read. Some of them need the records of earlier ones.
extern const std::span<const DocumentSection> catalogueSections;

// Reads the user's rights, such as the right to play a story that was paid for. The rights are a part of the
// catalogue, but `SvrCasePermissionsInit` can also load them alone.
void readCasePermissions(const Json& rows);
