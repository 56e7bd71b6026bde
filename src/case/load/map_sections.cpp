// Reads the maps of a story, and everything that is on them.
#include "case/load/link_spans.h"
#include "case/load/sections.h"
#include "case/model/map/door_data.h"
#include "case/model/map/location.h"
#include "case/model/map/location_types.h"
#include "case/model/map/map_data.h"
#include "case/model/map/map_region_data.h"
#include "case/model/map/neighbourhood.h"
#include "case/model/map/room_hover.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

// True only for a value that reads as 1. Other numbers, such as 0 or 2, give false, so a location
// counts as nested or as a room only if its row says so with a 1.
void isOne(const Json& value, bool& field) { field = value.number() == 1; }
// `unlessZero` and `unlessTextZero` read 0 as false, and a missing value as true. They differ for an empty
// text: `unlessZero` reads it as false, and `unlessTextZero` reads it as true.
void unlessZero(const Json& value, bool& field) { field = value.isNull() || value.number() != 0; }
// Compares the text itself and not its numeric value, so a text such as "00" still gives true.
void unlessTextZero(const Json& value, bool& field) { field = value.text() != "0"; }

// Reads a colour such as "C29D0F". The text must be hexadecimal digits without a prefix: "0xC29D0F" and
// "#C29D0F" give black.
void asHexColour(const Json& value, unsigned& field) {
    // The added "0x" makes the digits count as hexadecimal: "C29D0F" becomes "0xC29D0F", which is
    // 12754191. If the text had its own prefix, the result would be "0x0xC29D0F", where the digits
    // already end after the first 0.
    const double colour = leadingInteger("0x" + value.text());
    // The range check must come before the cast, because C++ leaves the conversion undefined for a
    // double that doesn't fit. Nine digits such as "1FFFFFFFF" make 8589934591, which is above
    // 4294967295, so the field becomes 0. A NaN fails the comparison as well and also ends up as
    // 0.
    field = colour <= UINT32_MAX ? unsigned(colour) : 0;
}

// Gives a door without its own picture the standard silhouette, so the path is never empty after
// this conversion.
void orSilhouette(const Json& value, Text& field) {
    field = value.text().empty() ? "/assets/system/doorSilhouette.png" : value.text();
}

// Each entry pairs the name of a column in the server's rows with the field that receives its
// value. A third part, where there is one, names the function that converts the value. The names
// are part of the server's format, so they must stay exactly as they are, even where the field is
// called something else.
constexpr Column<MapData> mapColumns[] = {
    {"mapID", &MapData::mapID},
    {"nameID", &MapData::mapNameID},
    {"internalName", &MapData::mapInternalName},
    {"attribution", &MapData::attribution, keepsOnNull},
    {"attributionurl", &MapData::attributionURL, keepsOnNull},
    {"filePath", &MapData::mapImageFilePath},
    {"isDarkMap", &MapData::isDarkMap},
    {"isDungeonMap", &MapData::isDungeonMap},
    {"isOpenStreetMap", &MapData::isOpenStreetMap},
    {"isGoogleMap", &MapData::isGoogleMap},
    {"isPointOfView", &MapData::isPointOfView},
    {"parentMapID", &MapData::parentMapID},
    {"parentMapTop", &MapData::mapTopRelativeToParent},
    {"parentMapLeft", &MapData::mapLeftRelativeToParent},
    {"parentMapWidth", &MapData::widthRelToParent},
    {"parentMapHeight", &MapData::heightRelToParent},
};

// The id column is spelt "neibourhoodID" in these rows, but "neighbourhoodID" in the rows for
// corners and link spans. Correcting the spelling here would leave the neighbourhoods without ids.
constexpr Column<Neighbourhood> neighbourhoodColumns[] = {
    {"neibourhoodID", &Neighbourhood::neighbourhoodID},
    {"nameID", &Neighbourhood::nameID},
    {"descriptionID", &Neighbourhood::descriptionID},
    {"parentMapID", &Neighbourhood::parentMapID},
    {"attribution", &Neighbourhood::attribution, keepsOnNull},
    {"attributionurl", &Neighbourhood::attributionURL, keepsOnNull},
    {"graphicFilePath", &Neighbourhood::graphicFilePath},
    {"colour", &Neighbourhood::colour},
    {"codeName", &Neighbourhood::codeName},
};

// `readLocations` uses two of these fields while it is still reading: `locationID` decides whether
// the row is kept, and `isNestedLocation` decides whether the same row is read again with
// `nestedLocationColumns`.
constexpr Column<Location> locationColumns[] = {
    {"locationID", &Location::locationID},
    {"nameID", &Location::locationNameID},
    {"internalText", &Location::locationCodeName},
    {"descriptionID", &Location::locationDescriptionID},
    {"attribution", &Location::attribution, keepsOnNull},
    {"attributionurl", &Location::attributionURL, keepsOnNull},
    {"graphicFilePath", &Location::displayImageFilePath},
    {"cityNeighbourhoodID", &Location::cityNeighbourhoodID},
    {"locationState", &Location::hiddenState},
    {"isNestedLocation", &Location::isNestedLocation, isOne},
    {"isRoomLocation", &Location::isRoomLocation, isOne},
    {"parentMapID", &Location::parentMapID},
    {"x", &Location::x},
    {"y", &Location::y},
    {"sharedlocationID", &Location::sharedLocationID},
};
// More columns in the rows of locations. Only locations that lead into another map use them.
constexpr Column<NestedLocation> nestedLocationColumns[] = {
    {"locationID", &NestedLocation::locationID},
    {"nestedBorder", &NestedLocation::borderThickness},
    {"nestedStartLocationID", &NestedLocation::startLocationID},
    {"nestedLocIcon", &NestedLocation::graphicFilePath},
    {"selectednestedLocIcon", &NestedLocation::selectedGraphicFilePath},
    {"useGraphic", &NestedLocation::useGraphic, unlessTextZero},
    {"nestedHeight", &NestedLocation::height},
    {"nestedRoundedCornerDiameter", &NestedLocation::roundedCornerDiameter},
    {"nestedWidth", &NestedLocation::width},
    {"fillColour", &NestedLocation::fillColour, asHexColour},
    {"borderColour", &NestedLocation::borderColour, asHexColour},
};

// `isHiddenHover` goes through `unlessZero`, so a hover area is hidden unless its row says 0. A
// row that lacks the column gives a hidden area.
constexpr Column<RoomHover> hoverColumns[] = {
    {"roomHoverID", &RoomHover::roomHoverID},
    {"nameID", &RoomHover::nameID},
    {"descriptionID", &RoomHover::descriptionID},
    {"attribution", &RoomHover::attribution, keepsOnNull},
    {"attributionurl", &RoomHover::attributionURL, keepsOnNull},
    {"graphicFilePath", &RoomHover::graphicFilePath},
    {"locationID", &RoomHover::locationID},
    {"visibleFlagID", &RoomHover::visibleFlagID},
    {"invertVisibleFlag", &RoomHover::invertVisibleFlag},
    {"usableFlagID", &RoomHover::useableFlagID},
    {"invertUsableFlag", &RoomHover::invertUsableFlag},
    {"hoverCodeName", &RoomHover::codename},
    {"color", &RoomHover::color},
    {"isHiddenHover", &RoomHover::isHiddenHover, unlessZero},
    {"onHoverCursorID", &RoomHover::onHoverCursorID},
};

// `isOneWayDoor` and `isHiddenDoor` are both true if their column is missing. A door that is
// visible and works in both directions therefore needs an explicit 0 in both columns.
constexpr Column<DoorData> doorColumns[] = {
    {"roomDoorID", &DoorData::doorID},
    {"doorCodeName", &DoorData::codeName},
    {"nameID", &DoorData::nameID},
    {"descriptionID", &DoorData::descriptionID},
    {"attribution", &DoorData::attribution, keepsOnNull},
    {"attributionurl", &DoorData::attributionURL, keepsOnNull},
    {"graphicPath", &DoorData::graphicFilePath, orSilhouette},
    {"visibleFlagID", &DoorData::visibleFlagID},
    {"invertVisibleFlag", &DoorData::invertVisibleFlag},
    {"usableFlagID", &DoorData::useableFlagID},
    {"invertUsableFlag", &DoorData::invertUsableFlag},
    {"sourceLocationID", &DoorData::sourceLocationID},
    {"targetLocationID", &DoorData::targetLocationID},
    {"onHoverCursorID", &DoorData::onHoverCursorID},
    {"isOneWayDoor", &DoorData::isOneWayDoor, unlessZero},
    {"isHiddenDoor", &DoorData::isHiddenDoor, unlessZero},
};

// Connects locations with types. A row holds nothing but the two ids; the name, description and
// picture of the type come from `typeColumns`.
constexpr Column<LocationAssignedTypes> assignedTypeColumns[] = {
    {"locationTypeID", &LocationAssignedTypes::locationTypeID},
    {"locationID", &LocationAssignedTypes::locationID},
};
constexpr Column<LocationTypes> typeColumns[] = {
    {"locationTypeID", &LocationTypes::locationTypeID},
    {"nameID", &LocationTypes::nameID},
    {"descriptionID", &LocationTypes::descriptionID},
    {"attribution", &LocationTypes::attribution, keepsOnNull},
    {"attributionurl", &LocationTypes::attributionURL, keepsOnNull},
    {"graphicPath", &LocationTypes::graphicPath},
};

// The names of the columns for the corners of an outline. They differ between neighbourhoods, rooms, doors
// and hover areas.
struct CornerKeys {
    // `owner` has no default, so each caller must name it. The members are filled by position:
    // {"neighbourhoodID"} sets only `owner` and keeps "regionID", "x" and "y", while rooms give
    // all four names. If the members change their order, the calls of `readCorners` must change
    // too.
    const char *owner, *id = "regionID", *x = "x", *y = "y";
};
// Reads outlines, one corner per row. `owner` is the field for the id of the thing that the
// outline surrounds, and `keys.owner` is the column it comes from. `Corner` can be any type that
// has `regionID`, `pointNumber`, `x` and `y`.
template <class Corner>
void readCorners(Registry<Corner>& corners, const Json& rows, Text Corner::*owner, const CornerKeys& keys) {
    // This table is built on each call, unlike the constant tables above, because the column names
    // come from the caller. Only "pointNumber" has the same name for all outlines.
    const Column<Corner> columns[] = {{keys.owner, owner},
                                      {keys.id, &Corner::regionID},
                                      {"pointNumber", &Corner::pointNumber},
                                      {keys.x, &Corner::x},
                                      {keys.y, &Corner::y}};
    // The key is the id of the single corner and not that of its owner, since all corners of one
    // outline share the same owner.
    fill(corners, rows, columns, &Corner::regionID);
}

// When the player points at a place, a hover card shows the description of the place. All hover cards cut off
// a description after the same number of characters. If the description of `place` is longer, this function
// raises that number to make room for it, but never above `MAX_TOOLTIP_LENGTH`.
void fitHoverCardsTo(const EntityWithLooks& place) {
    // Call this only after the description of `place` has its texts and links. The functions below
    // therefore link first and measure afterwards. `Global::UIController` must already be set when
    // the sections are read.
    Global::UIController->checkTooltipLimitSize(place.currentEntityDescription());
}

// Adds a map whose picture shows that the story has no map. At present, players never see this map, because a
// play can't start without a real map.
void addStandInMap() {
    auto map = make<MapData>();
    map->mapNameID = "No Map";
    map->mapImageFilePath = "/assets/system/mapfail.png";
    map->isPointOfView = "0";
    map->parentMapID = "1";
    MapData::addMapToDictionary(map);
}

} // namespace

// Reads the maps, and makes sure that an empty list still leaves one map in the dictionary.
void sections::readMaps(const Json& rows) {
    MapData::mapDictionary.clear();
    if (rows.isText()) return;
    for (const auto& map : recordsOf(rows, mapColumns, &MapData::mapID)) MapData::addMapToDictionary(map);
    if (MapData::mapDictionary.empty()) addStandInMap();
}

// Works in three steps: the neighbourhoods, the corners of their outlines, then the links in their
// descriptions. The last step goes through the finished dictionary, so it has to follow `fill`.
void sections::readNeighbourhoods(const Json& section) {
    fill(Neighbourhood::neighbourhoodDict, section["NeighbourhoodArray"], neighbourhoodColumns,
         &Neighbourhood::neighbourhoodID);
    // This must come before `readCorners`, or it would throw away the corners that were just read.
    NeighbourhoodRegion::clearNeighbourhoodRegionCollections();
    readCorners(NeighbourhoodRegion::neighbourhoodRegionDicitonary, section["NeighbourhoodRegionArray"],
                &NeighbourhoodRegion::neighbourhoodID, {"neighbourhoodID"});
    // Makes the rows for links available by the id of their neighbourhood, so that the loop can
    // pick out those that belong to each one.
    const LinkSpans spans(section["NeighbourhoodTextEntityArray"], "neighbourhoodID");
    for (const auto& neighbourhood : Neighbourhood::neighbourhoodDict) {
        spans.link(*neighbourhood, neighbourhood->neighbourhoodID, neighbourhood->descriptionID);
        fitHoverCardsTo(*neighbourhood);
    }
}

// Reads the locations. Also adds a `NestedLocation` for each location that leads into another map. Each
// `NestedLocation` from an earlier download in the same play stays, unless a new one has the same id.
void sections::readLocations(const Json& section) {
    Location::locationDictionary.clear();
    const LinkSpans spans(section["locationTextEntities"], "locationID");
    // The loop handles the raw rows itself, because a nested location needs its row twice: once
    // for the `Location` and once for the `NestedLocation`.
    for (const Json& row : section["caseLocations"]) {
        auto location = recordOf(row, locationColumns);
        // Without an id, a location can't be found or linked. The check comes before anything is
        // stored, so such a row doesn't leave a `NestedLocation` behind either.
        if (!location->locationID.isSet()) continue;
        // Both records get the same key. A row with locationID 12 and isNestedLocation 1 gives a
        // `Location` and a `NestedLocation` that are both found under 12.
        if (location->isNestedLocation)
            NestedLocation::nestedLocationDict.add(location->locationID,
                                                   recordOf(row, nestedLocationColumns));
        Location::addLocationToCollections(location);
        spans.link(*location, location->locationID, location->locationDescriptionID);
        fitHoverCardsTo(*location);
    }
}

// Reads only the outlines of rooms; the rooms themselves are locations and come from
// `readLocations`. The rows use their own names for all four columns, so none of the defaults in
// `CornerKeys` apply.
void sections::readRoomRegions(const Json& rows) {
    readCorners(RoomRegion::roomRegionDictionary, rows, &RoomRegion::roomID,
                {"roomID", "regionPointID", "roomX", "roomY"});
}

void sections::readRoomHovers(const Json& section) {
    RoomHover::roomHoverDict.clear();
    readCorners(HoverRegion::hoverRegionDicitonary, section["HoverRegionArray"], &HoverRegion::roomHoverID,
                {"roomHoverID"});
    const LinkSpans spans(section["RoomHoversTextEntityArray"], "roomHoverID");
    // `linkedRecordsOf` takes the spans and the field with the description's id, so the hover
    // areas arrive with their links. That is why this loop has no `spans.link`, unlike those for
    // neighbourhoods and locations.
    for (const auto& hover : linkedRecordsOf(section["RoomHoversArray"], hoverColumns,
                                             &RoomHover::roomHoverID, spans, &RoomHover::descriptionID)) {
        RoomHover::addRoomHoverToCollections(hover);
        fitHoverCardsTo(*hover);
    }
}

void sections::readRoomDoors(const Json& section) {
    DoorData::doorDictionary.clear();
    readCorners(DoorRegion::doorRegionDictionary, section["DoorRegionArray"], &DoorRegion::roomDoorID,
                {"roomDoorID"});
    // The rows for links name their door in "doorID", but the doors and their corners use
    // "roomDoorID". The values are the same ids, so don't make the names alike on one side only.
    const LinkSpans spans(section["RoomDoorsTextEntityArray"], "doorID");
    for (const auto& door : linkedRecordsOf(section["RoomDoorsArray"], doorColumns, &DoorData::doorID, spans,
                                            &DoorData::descriptionID)) {
        DoorData::addDoorsToCollections(door);
        fitHoverCardsTo(*door);
    }
}

void sections::readLocationTypes(const Json& section) {
    // The assignments are keyed by location and not by type, whereas the types below are keyed by
    // their own id.
    fill(LocationAssignedTypes::locationAssignedTypesDictionary, section["locationAssignedTypesArray"],
         assignedTypeColumns, &LocationAssignedTypes::locationID);
    fill(LocationTypes::locationTypesDictionary, section["locationTypesArray"], typeColumns,
         &LocationTypes::locationTypeID);
    // Types have no list of link spans, so their descriptions are set up from the id of the text
    // alone.
    for (const auto& type : LocationTypes::locationTypesDictionary)
        type->setupTextEntityDescription(type->descriptionID);
}
