/*
 * Answers which locations have a type, and which types a location has, by scanning the assignment
 * records and turning the matches into links.
 */
#include "case/model/map/location_types.h"

#include "case/model/map/location.h"

Text LocationTypes::locationEntityText() const {
    std::vector<std::pair<Text, Text>> locations;
    // A record whose location isn't in the story still adds an entry, with an empty name;
    // `linkList` later drops only the hidden ones.
    for (const auto& row : LocationAssignedTypes::locationAssignedTypesDictionary)
        if (row->locationTypeID == locationTypeID)
            locations.emplace_back(Location::getLocationNameByID(row->locationID), row->locationID);
    return Location::linkList(std::move(locations));
}

bool LocationAssignedTypes::isLocationOfTypeID(const Text& locationID, const Text& typeID) {
    return std::ranges::any_of(locationAssignedTypesDictionary, [&](const auto& row) {
        return row->locationID == locationID && row->locationTypeID == typeID;
    });
}

Text LocationAssignedTypes::getTypeEntityTextForLocation(const Text& locationID) {
    Text links = "";
    for (const auto& row : locationAssignedTypesDictionary) {
        auto type = LocationTypes::getLocationTypeByID(row->locationTypeID);
        // Skips unknown types before the comma is added, so they leave no gap: two valid types
        // around an unknown one give "A, B".
        if (row->locationID != locationID || !type) continue;
        if (!links.empty()) links += ", ";
        links += TextEntity::returnFormattedEntityName(type->locationTypeID, TextEntity::LOCATIONTYPE,
                                                       type->name());
    }
    return links;
}
