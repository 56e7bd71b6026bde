// Describes the rows that a play has for the people, places and other things of its story: which fields they
// have, and how each field is called in the messages between game and server.
#pragma once

#include "server/stories/content.h"

#include <span>

namespace server {

enum class FieldType {
    play, // the play's id
    id,
    text,
    number,
    known,     // whether the player knows the thing: 1 after it was unlocked, 0 after it was locked
    state,     // the id of a script
    location,  // the id of a place
    look,      // the id of a look
    dateFound, // when the thing became known; set by the server
};

// A field of a row, with the names that the field has in different messages. A name can be null, for example
// if the message doesn't have the field. The database uses the names of `document`.
//
//     request    in a request that saves the row
//     echo       in the answer to this request
//     unlock     in the answer to a call that locks or unlocks the thing
//     document   in the document that the game downloads for a play
//
// The game lists the names in the same order (`SavedColumn` in src/case/state/record_kind.h).
struct Field {
    FieldType type;
    const char *request, *echo, *unlock, *document;
};
using FieldName = const char* Field::*;

// In a play, each person, place or item has a row with its present values, such as whether the player
// knows it. A `RowKind` says which fields these rows have for one kind of thing, such as people.
struct RowKind {
    int entityType;
    const char* section;
    const char* echoVariable;
    std::span<const Field> fields;

    const Field& field(FieldType type) const;
};

// Returns the element of `rowKinds` for a kind of thing, or null if there is none. For `Kind::PERSON`, this
// element says which fields the row of a person has. Topics have the same fields as items.
const RowKind* rowKindOf(int entityType);
extern const std::span<const RowKind> rowKinds;
// Says which fields a state row has. Each state row is about one thing in a play, such as a door. It says:
// - which look the thing was given during the play
// - which of the thing's scripts runs next. This is only used for doors, neighbourhoods, clues, and spots
//   (things to look at on a map).
extern const RowKind stateRows;

} // namespace server
