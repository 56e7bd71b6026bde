// A type of locations, such as bars. The map can show all locations of one type.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class LocationTypes : public EntityWithLooks {
public:
    Text locationTypeID;
    Text nameID, descriptionID;
    // Path of the type's picture. While the player filters the list of locations by this type, the picture
    // also marks these locations on the map.
    Text graphicPath;

    static inline OfPlay<Registry<LocationTypes, Repeated::listedTwice>> locationTypesDictionary;
    static Ref<LocationTypes> getLocationTypeByID(const Text& id) { return locationTypesDictionary.find(id); }

    // Returns a list of links to the locations of this type, without those that the play hides.
    Text locationEntityText() const;

private:
    const Text& baseName() const override { return nameID; }
    const Text& baseDescription() const override { return descriptionID; }
    const Text& baseGraphic() const override { return graphicPath; }
};

// Says that a location has a certain type. A location can have several, with one record for each.
class LocationAssignedTypes : public Object {
public:
    Text locationTypeID;
    Text locationID;

    // The key is the id of the location. If a location has several types, find() returns only the last one.
    // To get all of them, loop over the registry.
    static inline OfPlay<Registry<LocationAssignedTypes, Repeated::listedTwice>>
        locationAssignedTypesDictionary;

    static bool areTypesForLocation(const Text& locationID) {
        return locationAssignedTypesDictionary.has(locationID);
    }
    static bool isLocationOfTypeID(const Text& locationID, const Text& typeID);
    // Returns links to all types of a location, with commas between them.
    static Text getTypeEntityTextForLocation(const Text& locationID);
};
