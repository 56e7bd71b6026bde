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
    known, // whether the player knows the thing: 1 after it was unlocked, 0 after it was locked
    // The next three contain the id of a script, a place or a look. If the author has removed what the id
    // names, the server uses the value that a new play has. If a new play has no place in this field, the
    // server uses the place where the story begins.
    state,
    location,
    look,
    dateFound, // when the thing became known; set by the server
};

// A field of a row. Its name depends on the message: `document` is the name in the story's document,
// `request` in a request that saves the row, `echo` in the answer to this request, and `unlock` in the answer
// to a call that locks or unlocks the thing. A name is null if the message doesn't have the field. The
// database uses the names of `document`.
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

// Returns the description of the rows for a kind of thing, such as `Kind::PERSON`. Null if things of this
// kind have only state rows, or no rows at all. Topics have the same rows as items.
const RowKind* rowKindOf(int entityType);
extern const std::span<const RowKind> rowKinds;
// Describes the state rows. A state row has the present look of a thing. For a door, spot, neighbourhood or
// clue, it also says which script runs next. For other things with scripts, their own rows say this.
extern const RowKind stateRows;

} // namespace server
