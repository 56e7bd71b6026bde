// A place in the story where a sleuth can be. What the player knows about it is stored in the play's
// `LocationInstance`.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

#include <cmath>

class Location : public EntityWithLooks {
public:
    Text locationID;
    Text locationNameID, locationDescriptionID;
    Text locationCodeName; // name in scripts; without a name, the location has no marker on the map
    Text displayImageFilePath;
    Text cityNeighbourhoodID; // "0" if the location is in no neighbourhood
    bool hiddenState = false; // hidden when a play starts

    // The map with this location, and the position there in pixels of the map's picture.
    Text parentMapID;
    int x = 0, y = 0;
    // Whether this is a room. The map marks a room only while the sleuth is there, or while the player
    // filters the list of locations by the room's type.
    bool isRoomLocation = false;
    bool isNestedLocation = false; // leads into another map: see NestedLocation

    // Id of the larger location that this location is part of, or "0". The two share their people and items:
    // at either of them, the sleuth meets the people and finds the items of both.
    Text sharedLocationID;

    static inline OfPlay<Registry<Location, Repeated::listedTwice>> locationDictionary;
    static void addLocationToCollections(const Ref<Location>& location);

    // These functions return an empty reference or text if the story has no such location.
    static Ref<Location> getLocationByID(const Text& id) { return locationDictionary.find(id); }
    static Ref<Location> getLocationByScriptName(const Text& scriptName) {
        return locationDictionary.named(scriptName);
    }
    static Ref<Location> getLocationByName(const Text& name) {
        return locationDictionary.first(&Location::name, name);
    }
    static Text getLocationNameByID(const Text& id) { return shownNameOf(getLocationByID(id)); }
    static Text getLocationDescriptionByID(const Text& id) { return shownDescriptionOf(getLocationByID(id)); }

    // Returns the id of the largest location that this location is part of, or `id` if there is none.
    // Locations with the same result share their people and items. Dropped items are stored under this id.
    static Text resolveForGroupedLocations(const Text& id);

    // Returns a text with a link to each of these locations, one on each line. Leaves out locations that the
    // play hides. `locations` contains the name and the id of each location.
    static Text linkList(std::vector<std::pair<Text, Text>> locations);

private:
    const Text& baseName() const override { return locationNameID; }
    const Text& baseDescription() const override { return locationDescriptionID; }
    const Text& baseGraphic() const override { return displayImageFilePath; }
};

// A location that leads into another map, such as a house. The location is drawn as a box or as an icon.
class NestedLocation : public Object {
public:
    Text locationID;
    Text startLocationID; // where the sleuth arrives on the other map
    double width = NAN, height = NAN;

    bool useGraphic = false;                       // true: drawn as an icon, false: as a box
    Text graphicFilePath, selectedGraphicFilePath; // normal icon, and icon under the mouse pointer
    unsigned fillColour = 0, borderColour = 0;     // 0xRRGGBB
    double borderThickness = NAN, roundedCornerDiameter = NAN;

    static inline OfPlay<Registry<NestedLocation>> nestedLocationDict;
    static Ref<NestedLocation> getNestedLocDictByID(const Text& locationID) {
        return nestedLocationDict.find(locationID);
    }

    // Returns the id of the map that this location leads into. This is the map with the location
    // `startLocationID`, where the sleuth arrives. Unset if the story has no such location.
    Text theNestedContainedMapId() const {
        auto start = Location::getLocationByID(startLocationID);
        return start ? start->parentMapID : Text();
    }
};

namespace Global {

// Returns the distance between the start and the destination of the latest move of any sleuth, in pixels of
// the map's picture. Returns -1 if the two are on different maps, or if no move has begun since the play was
// opened. If the player clicks an entrance to another map, the entrance counts as the destination.
double LocationDistance();

} // namespace Global
