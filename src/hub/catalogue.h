// The catalogue: all that the hub shows and offers, in one document of many sections. Each section replaces
// the records that the one before brought.
#pragma once

#include "core/json.h"
#include "text/text_ids.h"

#include <span>

struct CatalogueSection {
    const char* key;
    TextID loadingText; // what the player reads meanwhile; none: the text before stays
    void (*read)(const Json& value);
};
// In the order in which they are read: later ones look up the records of earlier ones.
extern const std::span<const CatalogueSection> catalogueSections;

// The user's rights also come alone, after a payment.
void readCasePermissions(const Json& rows);
