/*
 * Joins loose corner rows into outlines and turns the outlines into shapes for the map. The Fill
 * functions group the corners by owner, go through the registry of the owners and store a region
 * for each suitable one with `add`. The draw functions take the corners from the region, but all
 * except `drawRoomRegion` look up its owner again by `regionID` for a colour or a hidden flag. So
 * corners and owners must be registered before a Fill function runs, and the owners must still be
 * there when their regions are drawn.
 */
#include "case/model/map/map_region_data.h"

#include "case/model/map/door_data.h"
#include "case/model/map/location.h"
#include "case/model/map/neighbourhood.h"
#include "case/model/map/room_hover.h"

namespace {

// Returns the corners of each outline, from the highest `pointNumber` to the lowest. The keys are the ids of
// the things that have the outlines, such as doors.
template <class Row>
std::unordered_map<Text, std::vector<Point>> cornersByOwner(const Registry<Row>& rows, Text Row::*owner) {
    // Sorts the corners of all owners together. The loop below keeps that order within each owner,
    // so a door with the corners 1, 2 and 3 gets them as 3, 2, 1.
    auto corners = rows.all();
    std::ranges::stable_sort(corners, std::greater(), [](const auto& corner) { return corner->pointNumber; });
    std::unordered_map<Text, std::vector<Point>> byOwner;
    for (const auto& corner : corners) byOwner[(*corner).*owner].push_back({corner->x, corner->y});
    return byOwner;
}

// Returns the number as a colour 0xRRGGBB, or black if the number isn't a valid colour.
int colourOf(double number) { return number > 0 && number < 0x1000000 ? int(number) : 0; }

// `otherwise` stands in only for an unset text. A text that is set but out of range, such as
// "16777216" (0x1000000), gives black instead.
int colourOf(const Text& text, int otherwise) { return text.isSet() ? colourOf(numberOf(text)) : otherwise; }

} // namespace

void NeighbourhoodRegion::clearNeighbourhoodRegionCollections() {
    neighbourhoodRegionDicitonary.clear();
    MapRegionData::regionDictionary.clear();
}

Ref<MapRegionData> MapRegionData::add(int type, const Text& owner, const Text& mapID,
                                      const std::vector<Point>& corners) {
    auto region = make<MapRegionData>();
    region->regionType = type;
    region->regionID = owner;
    region->parentMapID = mapID;
    region->regionArray = corners;
    // The type in the key keeps things of different kinds with the same id apart: door 12 is
    // "1:12", room 12 is "2:12".
    regionDictionary.add(textOf(type) + ":" + owner, region);
    return region;
}

void MapRegionData::FillNeighbourhoodRegionData(const Text& mapID) {
    auto corners = cornersByOwner(NeighbourhoodRegion::neighbourhoodRegionDicitonary,
                                  &NeighbourhoodRegion::neighbourhoodID);
    // For an owner without corners, `corners[...]` creates an empty list, so it still gets a
    // region, with an empty `regionArray`. The other Fill functions do the same.
    for (const auto& neighbourhood : Neighbourhood::neighbourhoodDict)
        if (neighbourhood->parentMapID == mapID)
            add(NEIGHBOURHOOD_REGION, neighbourhood->neighbourhoodID, mapID,
                corners[neighbourhood->neighbourhoodID]);
}

void MapRegionData::FillRoomRegionData() {
    auto corners = cornersByOwner(RoomRegion::roomRegionDictionary, &RoomRegion::roomID);
    for (const auto& room : Location::locationDictionary)
        add(ROOM_REGION, room->locationID, room->parentMapID, corners[room->locationID]);
}

void MapRegionData::FillRoomHoverRegionData() {
    auto corners = cornersByOwner(HoverRegion::hoverRegionDicitonary, &HoverRegion::roomHoverID);
    for (const auto& hover : RoomHover::roomHoverDict) {
        auto room = Location::getLocationByID(hover->locationID);
        // A hover spot has no map id of its own. Its map comes from its room, so a spot without a
        // known room gets no region.
        if (!room) continue;
        auto region =
            add(ROOM_HOVER_REGION, hover->roomHoverID, room->parentMapID, corners[hover->roomHoverID]);
        region->roomHoverLocation = hover->locationID;
    }
}

void MapRegionData::FillDoorRegionData() {
    auto corners = cornersByOwner(DoorRegion::doorRegionDictionary, &DoorRegion::roomDoorID);
    for (const auto& door : DoorData::doorDictionary) {
        auto source = Location::getLocationByID(door->sourceLocationID);
        // Both ends must exist, but only the source decides on which map the door lies.
        if (!source || !Location::getLocationByID(door->targetLocationID)) continue;
        auto region = add(DOOR_REGION, door->doorID, source->parentMapID, corners[door->doorID]);
        region->sourcePoint = door->sourceLocationID;
        region->targetPoint = door->targetLocationID;
    }
}

Ref<Display> MapRegionData::drawNeighbourhoodRegion() const {
    int colour = colourOf(Neighbourhood::getNeighbourhoodByID(regionID)->colour, 0xFFFFFF);
    auto shape = make<Display>();
    shape->drawPolygon(regionArray,
                       {.fill = colour, .opacity = 0.3, .line = colour, .lineWidth = 3, .lineOpacity = 0.5});
    return shape;
}

Ref<Display> MapRegionData::drawRoomRegion() const {
    auto shape = make<Display>();
    shape->drawPolygon(regionArray, {.fill = 0x000000, .line = 0x000000, .lineWidth = 3});
    return shape;
}

Ref<MapRegionSprite> MapRegionData::drawRoomHoverRegion() {
    auto hover = RoomHover::getRoomHoverByID(regionID);
    int colour = colourOf(hover->color, 0x00FFFF);
    auto shape = make<MapRegionSprite>(Ref(this));
    shape->drawPolygon(
        regionArray,
        {.fill = colour, .opacity = hover->isHiddenHover ? 0 : 0.8, .line = colour, .lineOpacity = 0});
    // This opacity is separate from that of the fill. Raising it later reveals a fill of 0.8,
    // while a hidden spot has a fill of 0 and stays transparent.
    shape->setOpacity(0);
    return shape;
}

Ref<MapRegionSprite> MapRegionData::drawDoorRegion(double doorColour, double doorOpacity) {
    const int colour = colourOf(doorColour);
    // A hidden door still gets a shape that holds its region, but both fill and line are fully
    // transparent.
    const double opacity = DoorData::getDoorByID(regionID)->isHiddenDoor ? 0 : doorOpacity;
    auto shape = make<MapRegionSprite>(Ref(this));
    shape->drawPolygon(regionArray,
                       {.fill = colour, .opacity = opacity, .line = colour, .lineOpacity = opacity});
    return shape;
}
