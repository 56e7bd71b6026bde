/*
 * Maps each field of a play's saved rows to the names it has in the different messages, so that
 * one set of functions can serve many kinds of things. The code in things.cpp walks these lists to
 * read a request, to lay saved changes over the story's start row and to build the answer. A table
 * joins the lists to entity kinds, and `rowKindOf` searches it; state rows stand apart because one
 * list serves many kinds. Saved plays use the `document` names as keys, so renaming one would
 * orphan the values already stored.
 */
#include "server/calls/play/kinds.h"

#include <algorithm>

namespace server {

namespace {

using enum FieldType;

// Each list has the fields of one kind of thing. A field has a type and four names, which `Field` in kinds.h
// explains.
constexpr Field person[] = {
    {play, "caseInstanceID", "caseinstanceid", "caseInstanceID", "caseInstanceID"},
    {id, "personID", "personid", "personID", "personID"},
    {location, "currentLocationID", "currentlocationid", "currentLocationID", "currentLocationID"},
    {state, "currentSmallTalkState", "currentsmalltalkstate", "currentTalkState", "currentsmalltalkstate"},
    {state, "currentFollowState", "currentfollowstate", "currentFollowState", "currentfollowstate"},
    {state, "currentTopicTalkState", "currenttopictalkstate", "currenttopictalkstate",
     "currenttopictalkstate"},
    {state, "currentEndTalkState", "currentendtalkstate", "currentendtalkstate", "currentendtalkstate"},
    {known, "knownToSleuths", "knowntosleuths", "knownToSleuths", "KnownToSleuths"},
    {number, "isHidden", "ishidden", "isHidden", "isHidden"},
    {number, "metSleuths", "metsleuths", "metSleuths", "metSleuths"},
    {number, "lastSleuthInstanceTalkedID", "lastsleuthinstancetalkedid", "lastSleuthInstanceTalkedToID",
     "lastSleuthInstanceTalkedID"},
};

// Other code writes out two of these `document` names: unlocking a place sets `isHidden` to 0, and
// `hasStarted` looks for a saved `sleuthVisited` of 1.
constexpr Field place[] = {
    {play, "caseInstanceID", "caseinstanceid", "caseInstanceID", "caseInstanceID"},
    {id, "locationID", "locationid", "locationID", "locationID"},
    {state, "currentState", "currentstate", "currentState", "currentState"},
    {known, "knownToSleuths", "knowntosleuths", "knownToSleuths", "knownToSleuths"},
    {number, "isHidden", "ishidden", "isHidden", "isHidden"},
    {number, "sleuthVisited", "sleuthvisited", "sleuthVisited", "sleuthVisited"},
    {text, "lastSleuthVisitedID", "lastsleuthvisitedid", "lastSleuthVisitedID", "lastSleuthVisitedID"},
};

// Both places get the fallback for removed locations. If a saved `foundLocationID` no longer
// exists, a start value of 3 stays 3, but a start value of 0 becomes the story's starting place.
constexpr Field item[] = {
    {play, "caseInstanceID", "caseinstanceid", "caseInstanceID", "caseInstanceID"},
    {id, "itemID", "itemid", "itemID", "itemID"},
    {state, "currentTakeState", "currentTakeState", "currentTakeState", "currentTakeState"},
    {state, "currentUseState", "currentUseState", "currentUseState", "currentUseState"},
    {state, "currentCombineState", "currentCombineState", "currentCombineState", "currentCombineState"},
    {state, "currentGiveShowState", "currentGiveShowState", "currentGiveShowState", "currentGiveShowState"},
    {state, "currentDropState", "currentDropState", "currentDropState", "currentDropState"},
    {known, "knownToSleuths", "knowntosleuths", "knownToSleuths", "knownToSleuths"},
    {number, "isHidden", "ishidden", "isHidden", "isHidden"},
    {text, "sleuthDiscoveredID", "sleuthdiscoveredid", "sleuthDiscoveredID", "sleuthDiscoveredID"},
    {text, "dateDiscovered", "datediscovered", "dateDiscovered", "dateDiscovered"},
    {location, "currentLocationID", "currentlocationid", "currentLocationID", "currentLocationID"},
    {location, "foundLocationID", "foundlocationid", "foundLocationId", "foundLocationID"},
    {number, "inInventory", "ininventory", "inInventory", "inInventory"},
};

// The last field has no request name, so saving an event can't move it, though the answer still
// contains its place.
constexpr Field event[] = {
    {play, "caseInstanceID", "caseinstanceid", "caseInstanceID", "caseinstanceid"},
    {id, "eventID", "eventid", "eventID", "eventid"},
    {state, "currentState", "currentstate", "currentState", "currentstate"},
    {known, "knownToSleuths", "knowntosleuths", "knownToSleuths", "knowntosleuths"},
    {text, "knownTimeStart", "knowntimestart", "knownTimeStart", "knowntimestart"},
    {text, "knownTimeEnd", "knowntimeend", "knownTimeEnd", "knowntimeend"},
    {text, "sleuthDiscoveredID", "sleuthdiscoveredid", "sleuthDiscoveredID", "sleuthdiscoveredid"},
    {text, "dateDiscovered", "datediscovered", "dateDiscovered", "datediscovered"},
    {number, "redHerring", "redherring", "redHerring", "redherring"},
    {location, nullptr, "currentlocationid", "currentLocationID", "currentlocationid"},
};

// Without echo names, a save can't answer with the row, so `update` returns just `dateDiscovered`.
// `Row::save` fills that in once the clue is known through a saved change.
constexpr Field clue[] = {
    {play, "caseInstanceId", nullptr, "caseInstanceID", "caseInstanceID"},
    {id, "clueId", nullptr, "clueID", "clueID"},
    {known, "knownToSleuths", nullptr, "knownToSleuths", "knownToSleuths"},
    {text, "sleuthDiscoveredId", nullptr, "sleuthdiscoveredID", "sleuthDiscoveredID"},
    {dateFound, nullptr, nullptr, "dateDiscovered", "dateDiscovered"},
};

// Unlocking a relation changes only `knownToSleuths`. The other three "known" fields are plain
// numbers, which change only when the game sends them.
constexpr Field relation[] = {
    {play, "caseInstanceID", "caseinstanceid", "caseInstanceID", "caseInstanceID"},
    {id, "peopleRelationID", "peoplerelationid", "peopleRelationID", "peopleRelationID"},
    {known, "knownToSleuths", "knowntosleuths", "knownToSleuths", "knownToSleuths"},
    {number, "sourceKnown", "sourceknown", "sourceKnown", "sourceKnown"},
    {number, "targetKnown", "targetknown", "targetKnown", "targetKnown"},
    {number, "relationKnown", "relationknown", "relationKnown", "relationKnown"},
    {number, "redHerring", "redherring", "redHerring", "redherring"},
};

// `setTextStates` reads `noteID` and `isHidden` and sets `textState` by these names. The date goes
// only into the downloaded document, not into answers.
constexpr Field note[] = {
    {play, "caseInstanceID", "caseInstanceID", "caseInstanceID", "caseInstanceID"},
    {id, "noteID", "noteID", "noteID", "noteID"},
    {known, "knownToSleuths", "knownToSleuths", "knownToSleuths", "knownToSleuths"},
    {number, "isHidden", "isHidden", "isHidden", "isHidden"},
    {number, "textState", "textState", "textState", "textState"},
    {number, "hintLevel", "hintLevel", "hintLevel", "hintLevel"},
    {dateFound, nullptr, nullptr, nullptr, "dateDiscovered"},
};

// The null unlock name of the id makes `setKnown` refuse maps. It has to, because this list has no
// `known` field for it to change.
constexpr Field map[] = {
    {play, "caseInstanceID", "caseinstanceid", nullptr, "caseInstanceID"},
    {id, "mapID", "mapid", nullptr, "mapID"},
    {state, "currentMoveState", "currentMoveState", nullptr, "currentMoveState"},
    {state, "currentOpenState", "currentOpenState", nullptr, "currentOpenState"},
    {number, "isHidden", "ishidden", nullptr, "isHidden"},
};

// The id from `mediaID` is compared with `serverGraphicFileID` in the story's start rows, and that
// name also supplies the id in the database key.
constexpr Field media[] = {
    {play, "caseInstanceID", "caseinstanceid", nullptr, "caseInstanceID"},
    {id, "mediaID", "mediaid", nullptr, "serverGraphicFileID"},
    {number, "seenCount", "seencount", nullptr, "seenCount"},
    {state, "currentState", "currentstate", nullptr, "currentstate"},
};

// One value has three names here: a request with `newFlagValue` 3 is saved as `value` 3 and
// answered as `currentvalue` 3.
constexpr Field flag[] = {
    {play, "caseInstanceID", "caseinstanceid", nullptr, "caseInstanceID"},
    {id, "scriptFlagID", "scriptflagid", nullptr, "scriptFlagID"},
    {number, "newFlagValue", "currentvalue", nullptr, "value"},
    {state, "currentState", "currentstate", nullptr, "currentstate"},
};

// `entityType` has no request name because `updateCaseInstanceStates` reads the kind itself and
// puts it into the start row. An id alone isn't unique here, so the database key includes the kind
// too.
constexpr Field stateAndLook[] = {
    {play, "caseInstanceID", nullptr, nullptr, nullptr},
    {id, "entityID", "entityID", nullptr, "entityID"},
    {number, nullptr, "entityType", nullptr, "entityType"},
    {state, "newStateID", "currentStateID", nullptr, "currentStateID"},
    {look, "currentLookID", "currentLookID", nullptr, "currentLookID"},
};

// List a kind only once, since the search stops at the first match. The section is also the start
// of each database key, so it must not change.
constexpr RowKind kinds[] = {
    {Kind::PERSON, "PersonInstances", "peopleInstanceArray", person},
    {Kind::LOCATION, "LocationInstances", "locationInstanceArray", place},
    {Kind::ITEM, "ItemInstances", "userItemInstances", item},
    {Kind::EVENT, "EventInstances", "eventsInstanceArray", event},
    {Kind::CLUE, "ClueInstances", "newDate", clue},
    {Kind::RELATION, "RelationInstances", "relationInstanceArray", relation},
    {Kind::NOTE, "NoteInstances", "noteInstanceArray", note},
    {Kind::MAP, "MapInstances", "userMapInstances", map},
    {Kind::MEDIA, "MediaInstances", "userMediaInstances", media},
    {Kind::FLAG, "ScriptFlagInstances", "userScriptFlagInstances", flag},
};

} // namespace

constinit const std::span<const RowKind> rowKinds = kinds;
// The 0 is no kind to search for: each state row carries its own. Code recognises this object by
// its address, so pass it by reference; a copy would get keys without the kind.
constinit const RowKind stateRows = {0, "CaseStateInstances", "caseStatesInstanceArray", stateAndLook};

// Returns the first match, so for an item's two locations it gives `currentLocationID`. The list
// must contain the type, as there is no result for a missing one.
const Field& RowKind::field(FieldType type) const { return *std::ranges::find(fields, type, &Field::type); }

const RowKind* rowKindOf(int entityType) {
    // Searches for the number that `Kind::inPlay` returns, which may differ from the one passed
    // in. Callers such as `setKnown` go on using their own number in the answer.
    auto found = std::ranges::find(kinds, Kind::inPlay(entityType), &RowKind::entityType);
    // `setKnown` needs the null to refuse a kind that the game sent. `update` doesn't check for
    // it, so each kind it is instantiated with needs an element in `kinds`.
    return found == std::end(kinds) ? nullptr : found;
}

} // namespace server
