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
    Text locationCodeName;     // name in scripts; without a name, the location has no marker on the map
    Text displayImageFilePath; // path of the picture; another name for this field is LocImageFilePath
    Text cityNeighbourhoodID;  // "0" if the location is in no neighbourhood
    bool hiddenState = false;  // hidden when a play starts

    // The map with this location, and the position there in pixels of the map's picture.
    Text parentMapID;
    int x = 0, y = 0;
    bool isRoomLocation = false;   // a room with an outline; its marker shows only while the sleuth is there
    bool isNestedLocation = false; // leads into another map: see NestedLocation

    // Id of the location that this one is part of; "0" for none. The two count as one place, so people and
    // items at both are together.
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

    // Returns the last location in the chain of `sharedLocationID`s that begins at `id`, which is often `id`
    // itself. Use it to compare places, and to store where things lie.
    static Text resolveForGroupedLocations(const Text& id);

    // Returns a list of links to these locations, one on each line, sorted by name. Leaves out locations that
    // the play hides. `locations` has the name and the id of each.
    static Text linkList(std::vector<std::pair<Text, Text>> locations);

private:
    const Text& baseName() const override { return locationNameID; }
    const Text& baseDescription() const override { return locationDescriptionID; }
    const Text& baseGraphic() const override { return displayImageFilePath; }
};

// How a location that leads into another map is drawn: as a box around its place, or as an icon.
class NestedLocation : public Object {
public:
    Text locationID;
    Text startLocationID; // where the sleuth arrives on the other map
    double width = NAN, height = NAN;

    bool useGraphic = false;                       // true: the icons below, false: a box
    Text graphicFilePath, selectedGraphicFilePath; // normal icon, and icon under the mouse pointer
    unsigned fillColour = 0, borderColour = 0;     // 0xRRGGBB
    double borderThickness = NAN, roundedCornerDiameter = NAN;

    static inline OfPlay<Registry<NestedLocation>> nestedLocationDict;
    static Ref<NestedLocation> getNestedLocDictByID(const Text& locationID) {
        return nestedLocationDict.find(locationID);
    }

    // Returns the map that this location leads into. Unset if the start location is unknown.
    Text theNestedContainedMapId() const {
        auto start = Location::getLocationByID(startLocationID);
        return start ? start->parentMapID : Text();
    }
};

namespace Global {

// Returns the length of the move that is under way, in pixels of the map's picture. -1 if the two locations
// aren't on the same map, or if there is no move.
double LocationDistance();

} // namespace Global
