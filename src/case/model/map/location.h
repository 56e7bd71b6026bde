// A place of the story where a sleuth can stand. What the player knows of it belongs to the play, not here.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

#include <cmath>

class Location : public EntityWithLooks {
public:
    Text locationID;
    Text locationNameID, locationDescriptionID;
    Text locationCodeName;     // for scripts; without one it gets no marker either
    Text displayImageFilePath; // "LocImageFilePath" is the same
    Text cityNeighbourhoodID;  // "0": it lies in none
    bool hiddenState = false;  // hidden when a play starts

    // The map that it lies on, and where on that map's picture.
    Text parentMapID;
    int x = 0, y = 0;
    bool isRoomLocation = false;   // an outlined room, marked only while the sleuth is in it
    bool isNestedLocation = false; // leads into another map: see NestedLocation

    // Several locations can stand for one place: this names the next of them, "0" none.
    Text sharedLocationID;

    static inline OfPlay<Registry<Location, Repeated::listedTwice>> locationDictionary;
    static void addLocationToCollections(const Ref<Location>& location);

    // Empty when there is none.
    static Ref<Location> getLocationByID(const Text& id) { return locationDictionary.find(id); }
    static Ref<Location> getLocationByScriptName(const Text& scriptName) {
        return locationDictionary.named(scriptName);
    }
    static Ref<Location> getLocationByName(const Text& name) {
        return locationDictionary.first(&Location::name, name);
    }
    static Text getLocationNameByID(const Text& id) { return shownNameOf(getLocationByID(id)); }
    static Text getLocationDescriptionByID(const Text& id) { return shownDescriptionOf(getLocationByID(id)); }

    // The id that stands for the whole place: what is at any of its locations is kept and compared by it.
    static Text resolveForGroupedLocations(const Text& id);

    // A line with a link for each, by name. They come as names and ids.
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
    Text startLocationID; // where the sleuth comes out
    double width = NAN, height = NAN;

    bool useGraphic = false;                       // the icons
    Text graphicFilePath, selectedGraphicFilePath; // the second while the pointer is over it
    unsigned fillColour = 0, borderColour = 0;     // 0xRRGGBB
    double borderThickness = NAN, roundedCornerDiameter = NAN;

    static inline OfPlay<Registry<NestedLocation>> nestedLocationDict;
    static Ref<NestedLocation> getNestedLocDictByID(const Text& locationID) {
        return nestedLocationDict.find(locationID);
    }

    // The map that it leads into; unset when the start location is unknown.
    Text theNestedContainedMapId() const {
        auto start = Location::getLocationByID(startLocationID);
        return start ? start->parentMapID : Text();
    }
};

namespace Global {

// Of the move under way, in pixels of the map's picture; -1 when its two places don't lie on one map.
double LocationDistance();

} // namespace Global
