// Describes the rows that a play has for the people, places and other things of its story: which fields they
// have, and how each field is called in the messages between game and server.
#pragma once

#include "server/stories/content.h"

#include <span>

namespace server {

// What a field contains.
enum class FieldType {
    play, // the play's id
    id,   // the thing's id
    text,
    number,
    known, // whether the player knows the thing; the calls to lock and unlock it change this
    // The next three are the ids of a script, a place and a look. If the author has removed what they name,
    // the value from the story's start is used.
    state,
    location,
    look,
    dateFound, // when the thing became known; set by the server
};

// A field of a row, with its names in the document, in a request that saves the thing, in the answer to that
// (the echo), and in the answer to a lock or unlock. A name is null where the field is missing. The database
// uses the names of the document.
struct Field {
    FieldType type;
    const char *document, *request, *echo, *unlock;
};
using FieldName = const char* Field::*;

struct RowKind {
    int entityType;
    const char* section;
    const char* echoVariable;
    std::span<const Field> fields;

    const Field& field(FieldType type) const;
};

// Returns the description of the rows for a type of thing. Null if things of this type have no rows. Topics
// have the same rows as items.
const RowKind* rowKindOf(int entityType);
extern const std::span<const RowKind> rowKinds;
// Describes the state rows, which have the current look of a thing. For doors, spots, neighbourhoods and
// clues they also say which script runs next. Other things have that in their own rows.
extern const RowKind stateRows;

} // namespace server
