#include "case/model/map/location.h"

#include "case/model/upper_layers.h"
#include "core/current_play.h"
#include "core/text_utility.h"

void Location::addLocationToCollections(const Ref<Location>& location) {
    location->takeOffLook();
    locationDictionary.add(location->locationID, location);
    if (location->locationCodeName.isSet())
        locationDictionary.addName(TextUtility::processConstantString(location->locationCodeName), location);
}

Text Location::resolveForGroupedLocations(const Text& id) {
    constexpr int MOST_LINKS = 11; // ends the loop below if the locations form a circle
    Text place = id;
    for (int i = 0; i < MOST_LINKS; ++i) {
        auto location = getLocationByID(place);
        if (!location || location->sharedLocationID.empty() || location->sharedLocationID == "0") break;
        place = location->sharedLocationID;
    }
    return place;
}

Text Location::linkList(std::vector<std::pair<Text, Text>> locations) {
    std::erase_if(locations,
                  [](const auto& location) { return UpperLayers::isLocationHidden(location.second); });
    // Sort by name and id, joined with "<" into one text. This keeps the order that these lists have always
    // had: "Bar Room<2" comes before "Bar<1", because a space comes before "<".
    std::ranges::sort(locations, {},
                      [](const auto& location) { return unitsOf(location.first + "<" + location.second); });
    Text list = "";
    for (const auto& [name, id] : locations)
        list += " - " + TextEntity::returnFormattedEntityName(id, TextEntity::LOCATION, name) + "\n";
    return list;
}

double Global::LocationDistance() {
    auto from = Location::getLocationByID(PrevLocationID), to = Location::getLocationByID(NextLocationID);
    if (!from || !to || from->parentMapID != to->parentMapID) return -1;
    return std::hypot(to->x - from->x, to->y - from->y);
}
