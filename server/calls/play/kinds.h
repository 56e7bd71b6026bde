// The rows that a play has for the things of its story, kind by kind, and how the protocol spells them.
#pragma once

#include "server/stories/content.h"

#include <span>

namespace server {

// What a field holds.
enum class Holds {
    play,
    id, // of the thing
    text,
    number,
    known, // the switch that lock and unlock set
    state, // these three give way to the story's start when what they name has left the story
    location,
    look,
    dateFound, // the server's own: when the thing first became known
};

// A field with its keys. Rows are stored by the document's; null where a field doesn't travel.
struct Field {
    Holds holds;
    const char *document, *request, *echo, *unlock;
};
using Spelling = const char* Field::*;

struct RowKind {
    int entityType;
    const char* section;
    const char* echoVariable;
    std::span<const Field> fields;

    const Field& field(Holds holds) const;
};

// Null for a kind of entity without rows of its own. Topics are items.
const RowKind* rowKindOf(int entityType);
extern const std::span<const RowKind> rowKinds;
// The look of a thing of any kind, and the script state of those without rows of their own.
extern const RowKind stateRows;

} // namespace server
