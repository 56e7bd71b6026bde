// Finds out who and what is at a location. This is needed for the location's marker on the map, for the list
// of locations, and for the buttons of panels.
#include "case/model/item.h"
#include "case/model/map/location.h"
#include "case/model/person.h"
#include "case/state/event_instances.h"
#include "case/state/item_instance.h"
#include "case/state/person_instance.h"
#include "play/map/location_marker.h"
#include "play/map/texts.h"
#include "text/common_texts.h"

namespace {

// Where to count people and items: only at the location itself, or at all locations of its group. For
// example, an inn and its yard can be a group. With `group`, people in the yard then count for the inn, too,
// and items count even if the player doesn't know them yet.
enum class Reach { location, group };

Text placeOf(const Text& locationID, Reach reach) {
    return reach == Reach::group ? Location::resolveForGroupedLocations(locationID) : locationID;
}

int peopleAt(const Text& locationID, Reach reach) {
    const Text place = placeOf(locationID, reach);
    return int(std::ranges::count_if(PersonInstance::InstancePeopleDict, [&](const auto& person) {
        return person->knownToSleuths && person->isHidden == Person::IS_IN_WORLD &&
               placeOf(person->currentLocationID, reach) == place;
    }));
}

int itemsAt(const Text& locationID, Reach reach) {
    const Text place = placeOf(locationID, reach);
    return int(std::ranges::count_if(ItemInstance::itemInstanceDictionary, [&](const auto& item) {
        return (item->knownToSleuths || reach == Reach::group) && item->ishidden == Item::IS_IN_WORLD &&
               placeOf(item->currentlocationid, reach) == place;
    }));
}

} // namespace

int LocationMarker::numOfPeopleAtLocation(const Text& id) { return peopleAt(id, Reach::location); }
int LocationMarker::numOfItemsAtLocation(const Text& id) { return itemsAt(id, Reach::location); }
int LocationMarker::numOfEventsAtLocation(const Text& id) {
    const double place = leadingInteger(id);
    return int(std::ranges::count_if(EventInstances::InstanceEventsDict, [&](const auto& event) {
        return event->knownToSleuths && event->currentLocationID == place;
    }));
}

bool LocationMarker::checkForPeopleEntity(const Text& id) { return peopleAt(id, Reach::group) > 0; }
bool LocationMarker::checkForItemEntity(const Text& id) { return itemsAt(id, Reach::group) > 0; }
bool LocationMarker::checkForEventEntity(const Text& id) { return numOfEventsAtLocation(id) > 0; }

Text LocationMarker::entitiesAtLocationTextCode(const Text& id) {
    Text initials = "";
    for (const auto& [count, word] : {std::pair(numOfEventsAtLocation(id), TextIDs::Event),
                                      std::pair(numOfPeopleAtLocation(id), TextIDs::People),
                                      std::pair(numOfItemsAtLocation(id), TextIDs::ItemsKnown)})
        if (count > 0) initials += (initials.empty() ? "" : ",") + cut(TextIDs::getText(word), 0, 1);
    return initials.empty() ? initials : " [" + initials + "]";
}
