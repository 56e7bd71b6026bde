#include "server/calls/play/kinds.h"

#include <algorithm>

namespace server {

namespace {

using enum FieldType;

// Each list has the fields of one kind of thing. A field has a type and four names, which `Field` in kinds.h
// explains.
constexpr Field person[] = {
    {play, "caseInstanceID", "caseInstanceID", "caseinstanceid", "caseInstanceID"},
    {id, "personID", "personID", "personid", "personID"},
    {location, "currentLocationID", "currentLocationID", "currentlocationid", "currentLocationID"},
    {state, "currentsmalltalkstate", "currentSmallTalkState", "currentsmalltalkstate", "currentTalkState"},
    {state, "currentfollowstate", "currentFollowState", "currentfollowstate", "currentFollowState"},
    {state, "currenttopictalkstate", "currentTopicTalkState", "currenttopictalkstate",
     "currenttopictalkstate"},
    {state, "currentendtalkstate", "currentEndTalkState", "currentendtalkstate", "currentendtalkstate"},
    {known, "KnownToSleuths", "knownToSleuths", "knowntosleuths", "knownToSleuths"},
    {number, "isHidden", "isHidden", "ishidden", "isHidden"},
    {number, "metSleuths", "metSleuths", "metsleuths", "metSleuths"},
    {number, "lastSleuthInstanceTalkedID", "lastSleuthInstanceTalkedID", "lastsleuthinstancetalkedid",
     "lastSleuthInstanceTalkedToID"},
};

constexpr Field place[] = {
    {play, "caseInstanceID", "caseInstanceID", "caseinstanceid", "caseInstanceID"},
    {id, "locationID", "locationID", "locationid", "locationID"},
    {state, "currentState", "currentState", "currentstate", "currentState"},
    {known, "knownToSleuths", "knownToSleuths", "knowntosleuths", "knownToSleuths"},
    {number, "isHidden", "isHidden", "ishidden", "isHidden"},
    {number, "sleuthVisited", "sleuthVisited", "sleuthvisited", "sleuthVisited"},
    {text, "lastSleuthVisitedID", "lastSleuthVisitedID", "lastsleuthvisitedid", "lastSleuthVisitedID"},
};

constexpr Field item[] = {
    {play, "caseInstanceID", "caseInstanceID", "caseinstanceid", "caseInstanceID"},
    {id, "itemID", "itemID", "itemid", "itemID"},
    {state, "currentTakeState", "currentTakeState", "currentTakeState", "currentTakeState"},
    {state, "currentUseState", "currentUseState", "currentUseState", "currentUseState"},
    {state, "currentCombineState", "currentCombineState", "currentCombineState", "currentCombineState"},
    {state, "currentGiveShowState", "currentGiveShowState", "currentGiveShowState", "currentGiveShowState"},
    {state, "currentDropState", "currentDropState", "currentDropState", "currentDropState"},
    {known, "knownToSleuths", "knownToSleuths", "knowntosleuths", "knownToSleuths"},
    {number, "isHidden", "isHidden", "ishidden", "isHidden"},
    {text, "sleuthDiscoveredID", "sleuthDiscoveredID", "sleuthdiscoveredid", "sleuthDiscoveredID"},
    {text, "dateDiscovered", "dateDiscovered", "datediscovered", "dateDiscovered"},
    {location, "currentLocationID", "currentLocationID", "currentlocationid", "currentLocationID"},
    {location, "foundLocationID", "foundLocationID", "foundlocationid", "foundLocationId"},
    {number, "inInventory", "inInventory", "ininventory", "inInventory"},
};

constexpr Field event[] = {
    {play, "caseinstanceid", "caseInstanceID", "caseinstanceid", "caseInstanceID"},
    {id, "eventid", "eventID", "eventid", "eventID"},
    {state, "currentstate", "currentState", "currentstate", "currentState"},
    {known, "knowntosleuths", "knownToSleuths", "knowntosleuths", "knownToSleuths"},
    {text, "knowntimestart", "knownTimeStart", "knowntimestart", "knownTimeStart"},
    {text, "knowntimeend", "knownTimeEnd", "knowntimeend", "knownTimeEnd"},
    {text, "sleuthdiscoveredid", "sleuthDiscoveredID", "sleuthdiscoveredid", "sleuthDiscoveredID"},
    {text, "datediscovered", "dateDiscovered", "datediscovered", "dateDiscovered"},
    {number, "redherring", "redHerring", "redherring", "redHerring"},
    {location, "currentlocationid", nullptr, "currentlocationid", "currentLocationID"},
};

constexpr Field clue[] = {
    {play, "caseInstanceID", "caseInstanceId", nullptr, "caseInstanceID"},
    {id, "clueID", "clueId", nullptr, "clueID"},
    {known, "knownToSleuths", "knownToSleuths", nullptr, "knownToSleuths"},
    {text, "sleuthDiscoveredID", "sleuthDiscoveredId", nullptr, "sleuthdiscoveredID"},
    {dateFound, "dateDiscovered", nullptr, nullptr, "dateDiscovered"},
};

constexpr Field relation[] = {
    {play, "caseInstanceID", "caseInstanceID", "caseinstanceid", "caseInstanceID"},
    {id, "peopleRelationID", "peopleRelationID", "peoplerelationid", "peopleRelationID"},
    {known, "knownToSleuths", "knownToSleuths", "knowntosleuths", "knownToSleuths"},
    {number, "sourceKnown", "sourceKnown", "sourceknown", "sourceKnown"},
    {number, "targetKnown", "targetKnown", "targetknown", "targetKnown"},
    {number, "relationKnown", "relationKnown", "relationknown", "relationKnown"},
    {number, "redherring", "redHerring", "redherring", "redHerring"},
};

constexpr Field note[] = {
    {play, "caseInstanceID", "caseInstanceID", "caseInstanceID", "caseInstanceID"},
    {id, "noteID", "noteID", "noteID", "noteID"},
    {known, "knownToSleuths", "knownToSleuths", "knownToSleuths", "knownToSleuths"},
    {number, "isHidden", "isHidden", "isHidden", "isHidden"},
    {number, "textState", "textState", "textState", "textState"},
    {number, "hintLevel", "hintLevel", "hintLevel", "hintLevel"},
    {dateFound, "dateDiscovered", nullptr, nullptr, nullptr},
};

constexpr Field map[] = {
    {play, "caseInstanceID", "caseInstanceID", "caseinstanceid", nullptr},
    {id, "mapID", "mapID", "mapid", nullptr},
    {state, "currentMoveState", "currentMoveState", "currentMoveState", nullptr},
    {state, "currentOpenState", "currentOpenState", "currentOpenState", nullptr},
    {number, "isHidden", "isHidden", "ishidden", nullptr},
};

constexpr Field media[] = {
    {play, "caseInstanceID", "caseInstanceID", "caseinstanceid", nullptr},
    {id, "serverGraphicFileID", "mediaID", "mediaid", nullptr},
    {number, "seenCount", "seenCount", "seencount", nullptr},
    {state, "currentstate", "currentState", "currentstate", nullptr},
};

constexpr Field flag[] = {
    {play, "caseInstanceID", "caseInstanceID", "caseinstanceid", nullptr},
    {id, "scriptFlagID", "scriptFlagID", "scriptflagid", nullptr},
    {number, "value", "newFlagValue", "currentvalue", nullptr},
    {state, "currentstate", "currentState", "currentstate", nullptr},
};

constexpr Field stateAndLook[] = {
    {play, nullptr, "caseInstanceID", nullptr, nullptr},
    {id, "entityID", "entityID", "entityID", nullptr},
    {number, "entityType", nullptr, "entityType", nullptr},
    {state, "currentStateID", "newStateID", "currentStateID", nullptr},
    {look, "currentLookID", "currentLookID", "currentLookID", nullptr},
};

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
constinit const RowKind stateRows = {0, "CaseStateInstances", "caseStatesInstanceArray", stateAndLook};

const Field& RowKind::field(FieldType type) const { return *std::ranges::find(fields, type, &Field::type); }

const RowKind* rowKindOf(int entityType) {
    auto found = std::ranges::find(kinds, Kind::inPlay(entityType), &RowKind::entityType);
    return found == std::end(kinds) ? nullptr : found;
}

} // namespace server
