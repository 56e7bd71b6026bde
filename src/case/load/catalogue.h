// Reads the catalogue: everything that the hub shows and sells. The server sends it as one document with many
// sections. Each section replaces the records from the last download, except for the default themes, which
// stay while a theme is in use. `SvrStoreDataGrab` in case/load/catalogue_calls.h downloads the document.
#pragma once

#include "ui/loading/document_grab.h"

// The sections in the order in which they are read, because later ones need the records of earlier ones.
extern const std::span<const DocumentSection> catalogueSections;

// Reads the user's rights, such as the right to play a story that was paid for. The rights are a part of the
// catalogue, but `SvrCasePermissionsInit` can also load them alone.
void readCasePermissions(const Json& rows);
