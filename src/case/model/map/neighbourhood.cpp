/*
 * Collects the name and id of each location whose `cityNeighbourhoodID` matches and lets
 * `Location::linkList` make the list; the loop itself doesn't check for hidden locations.
 */
#include "case/model/map/neighbourhood.h"

#include "case/model/map/location.h"

Text Neighbourhood::locationEntityText() const {
    std::vector<std::pair<Text, Text>> locations;
    for (const auto& location : Location::locationDictionary)
        if (location->cityNeighbourhoodID == neighbourhoodID)
            locations.emplace_back(location->name(), location->locationID);
    return Location::linkList(std::move(locations));
}
