// The catalogue: all that the hub shows and offers, in one document of many sections. Each section replaces
// the records that the one before brought.
#pragma once

#include "ui/loading/document_grab.h"

// In the order in which they are read: later ones look up the records of earlier ones.
extern const std::span<const DocumentSection> catalogueSections;

// The user's rights also come alone, after a payment.
void readCasePermissions(const Json& rows);
