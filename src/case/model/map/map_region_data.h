// The outlines of neighbourhoods, rooms, hover spots and doors on maps. The server sends each corner of an
// outline as a row of its own.
//
// Each time a map is drawn from scratch, the functions Fill...RegionData() join the corners of each outline
// into a region. Rooms are drawn only on dark maps, which show only visited rooms (see `MapData::isDarkMap`).
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"
#include "platform/display.h"

// A corner of an outline, in pixels of the map's picture. Each subclass adds the id of the thing that has the
// outline.
class RegionCorner : public Object {
public:
    Text regionID;       // id of this corner, not of the whole outline
    int pointNumber = 0; // the outline goes from the highest number to the lowest, and back to the highest
    double x = 0, y = 0;
};

class NeighbourhoodRegion : public RegionCorner {
public:
    Text neighbourhoodID;
    static inline OfPlay<Registry<NeighbourhoodRegion>> neighbourhoodRegionDicitonary;
    // Removes the corners of all neighbourhoods. Call this before you add the corners from a new download of
    // the story.
    //
    // Also empties `MapRegionData::regionDictionary`, which has the outlines that the game has made from the
    // corners of the old download. The game makes new outlines when it next draws a map from scratch.
    static void clearNeighbourhoodRegionCollections();
};

// A location that isn't a room can have an outline too: see `LocationMarker::area`.
class RoomRegion : public RegionCorner {
public:
    Text roomID; // id of the location
    static inline OfPlay<Registry<RoomRegion>> roomRegionDictionary;
};

class HoverRegion : public RegionCorner {
public:
    Text roomHoverID;
    static inline OfPlay<Registry<HoverRegion>> hoverRegionDicitonary;
};

class DoorRegion : public RegionCorner {
public:
    Text roomDoorID;
    static inline OfPlay<Registry<DoorRegion>> doorRegionDictionary;
};

class MapRegionSprite;

// A region: the whole outline of a neighbourhood, a door, a room or a hover spot.
class MapRegionData : public Object {
public:
    static constexpr int NEIGHBOURHOOD_REGION = 0, DOOR_REGION = 1, ROOM_REGION = 2, ROOM_HOVER_REGION = 3;

    int regionType = NEIGHBOURHOOD_REGION;
    Text regionID;                  // id of the thing that has the outline
    Text parentMapID;               // id of the map on which the region lies
    std::vector<Point> regionArray; // the corners in their order; a region without corners isn't drawn
    Text sourcePoint, targetPoint;  // for a door: the locations at its ends
    Text roomHoverLocation;         // for a hover spot: the room that it is in

    // The keys consist of type and id: "1:12" is the outline of the door 12.
    static inline OfPlay<Registry<MapRegionData>> regionDictionary;
    static Ref<MapRegionData> getRegionByID(const Text& key) { return regionDictionary.find(key); }

    // Add the outlines of one kind of thing to `regionDictionary`. The corners of the rooms' outlines, for
    // example, come from `RoomRegion::roomRegionDictionary`. The first function adds only the neighbourhoods
    // of one map, the others add the things on all maps.
    static void FillNeighbourhoodRegionData(const Text& mapID);
    static void FillRoomRegionData();
    static void FillRoomHoverRegionData();
    static void FillDoorRegionData();

    // These functions return a new shape of the region each time. The shape of a hover spot is transparent at
    // first. The map usually makes it visible while the mouse pointer is over it.
    Ref<Display> drawNeighbourhoodRegion() const;
    Ref<Display> drawRoomRegion() const;
    Ref<MapRegionSprite> drawRoomHoverRegion();
    Ref<MapRegionSprite> drawDoorRegion(double doorColour, double doorOpacity);

private:
    static Ref<MapRegionData> add(int type, const Text& owner, const Text& mapID,
                                  const std::vector<Point>& corners);
};

// The shape of a door, a hover spot or a room on the map. `doorDataVar` is the region that has this shape,
// even if the region isn't a door.
class MapRegionSprite : public Display {
public:
    void build(const Ref<MapRegionData>& region) { doorDataVar = region; }
    Ref<MapRegionData> doorDataVar;
};
