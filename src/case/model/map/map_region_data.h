// The outlines on maps: of neighbourhoods, rooms, hover spots and doors. The story gives a row for each
// corner. Whenever a map is drawn anew, the corners are gathered into regions, and the map draws those that
// it shows.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"
#include "platform/display.h"

// A corner, in pixels of the map's picture. Below, each with the id of what it outlines.
class RegionCorner : public Object {
public:
    Text regionID;       // of the row
    int pointNumber = 0; // an outline runs from the highest number down, and back to it
    double x = 0, y = 0;
};

class NeighbourhoodRegion : public RegionCorner {
public:
    Text neighbourhoodID;
    static inline OfPlay<Registry<NeighbourhoodRegion>> neighbourhoodRegionDicitonary;
    // Another story begins: the regions of the one before go as well.
    static void clearNeighbourhoodRegionCollections();
};

class RoomRegion : public RegionCorner {
public:
    Text roomID; // a location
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

// An outline as a whole.
class MapRegionData : public Object {
public:
    static constexpr int NEIGHBOURHOOD_REGION = 0, DOOR_REGION = 1, ROOM_REGION = 2, ROOM_HOVER_REGION = 3;

    int regionType = NEIGHBOURHOOD_REGION;
    Text regionID;                  // of what it outlines
    Text parentMapID;               // the map that it lies on
    std::vector<Point> regionArray; // its corners in their order; without any there is nothing to show
    Text sourcePoint, targetPoint;  // a door's two locations
    Text roomHoverLocation;         // a hover spot's room

    // By type and id: "1:12" is the outline of door 12.
    static inline OfPlay<Registry<MapRegionData>> regionDictionary;
    static Ref<MapRegionData> getRegionByID(const Text& key) { return regionDictionary.find(key); }

    // Build the regions anew: the neighbourhoods of one map, all others of every map.
    static void FillNeighbourhoodRegionData(const Text& mapID);
    static void FillRoomRegionData();
    static void FillRoomHoverRegionData();
    static void FillDoorRegionData();

    // Each time a new shape for the map's picture. A hover spot's is transparent until the map shows it.
    Ref<Display> drawNeighbourhoodRegion() const;
    Ref<Display> drawRoomRegion() const;
    Ref<MapRegionSprite> drawRoomHoverRegion();
    Ref<MapRegionSprite> drawDoorRegion(double doorColour, double doorOpacity);

private:
    static Ref<MapRegionData> add(int type, const Text& owner, const Text& mapID,
                                  const std::vector<Point>& corners);
};

// The shape of a hover spot or a door, from which the map's handlers learn what the player points at.
class MapRegionSprite : public Display {
public:
    void build(const Ref<MapRegionData>& region) { doorDataVar = region; }
    Ref<MapRegionData> doorDataVar;
};
