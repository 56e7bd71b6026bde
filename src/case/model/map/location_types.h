// Kinds of places, such as bars: the map can show all places of one kind.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class LocationTypes : public EntityWithLooks {
public:
    Text locationTypeID;
    Text nameID, descriptionID;
    Text graphicPath; // also marks its places on the map

    static inline OfPlay<Registry<LocationTypes, Repeated::listedTwice>> locationTypesDictionary;
    static Ref<LocationTypes> getLocationTypeByID(const Text& id) { return locationTypesDictionary.find(id); }

    // A line with a link for each of its places.
    Text locationEntityText() const;

private:
    const Text& baseName() const override { return nameID; }
    const Text& baseDescription() const override { return descriptionID; }
    const Text& baseGraphic() const override { return graphicPath; }
};

// That a location is of a type. It can be of several.
class LocationAssignedTypes : public Object {
public:
    Text locationTypeID;
    Text locationID;

    // By location.
    static inline OfPlay<Registry<LocationAssignedTypes, Repeated::listedTwice>>
        locationAssignedTypesDictionary;

    static bool areTypesForLocation(const Text& locationID) {
        return locationAssignedTypesDictionary.has(locationID);
    }
    static bool isLocationOfTypeID(const Text& locationID, const Text& typeID);
    // Links to the types of a location, with commas between them.
    static Text getTypeEntityTextForLocation(const Text& locationID);
};
