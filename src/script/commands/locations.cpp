// Script commands for the story's locations, and for who and what is there.
//
// For these commands, a person or an item is in one location only. For example, a story can define a yard as
// a part of an inn. A person in the yard then isn't in the inn, although a player in the inn can talk to
// them.
#include "case/model/item.h"
#include "case/model/map/location.h"
#include "case/model/person.h"
#include "case/state/arrival.h"
#include "case/state/item_instance.h"
#include "case/state/location_instance.h"
#include "case/state/person_instance.h"
#include "script/commands/command.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/upper_layers.h"

namespace {

auto locationOf(const Text& id) {
    return both(Location::getLocationByID(id), LocationInstance::getLocationInstanceById(id), "location");
}

// Returns whether the location is hidden. A location that the story doesn't have counts as hidden.
int isLocationHidden(const Text& id) {
    auto location = locationOf(id);
    if (!location) return !location.definition;
    const bool isHidden = location.instance->isHidden;
    TRACE("Location: ", location.definition->shownName(), isHidden ? " is hidden." : " is not hidden.");
    return isHidden;
}

int isLocationKnown(const Text& id) {
    auto location = locationOf(id);
    if (!location) return 0;
    TRACE("Returned: ", int(location.instance->knownToSleuths), " for location ",
          location.definition->shownName(), ".");
    return location.instance->knownToSleuths;
}

int isCurrentLocation(const Text& id) {
    if (id.empty()) {
        TRACE("Returned: ", id, " location.");
        return 0;
    }
    const bool isHere = id == Global::sleuthToPlayAs->locationId;
    TRACE(isHere ? "This is the right location." : "This is not the right location.");
    return isHere;
}

int isAt(const char* kind, const Text& name, const Text& placeID, const Location& location) {
    const bool isThere = placeID == location.locationID;
    TRACE(kind, name, isThere ? " is in " : " is not in ", location.shownName(), " location.");
    return isThere;
}

int isPersonInLocation(const Text& id, const Text& locationID) {
    auto location = locationOf(locationID);
    if (!location) return 0;
    auto person = both(Person::GetPersonbyPersonID(id), PersonInstance::getPersonInstanceById(id), "person");
    return person && isAt("Person: ", person.definition->InternalName, person.instance->currentLocationID,
                          *location.definition);
}

int isItemInLocation(const Text& id, const Text& locationID) {
    auto location = locationOf(locationID);
    if (!location) return 0;
    auto item = both(Item::getItemById(id), ItemInstance::getItemInstanceByID(id), "item");
    return item && isAt("Item: ", item.definition->itemInternalName, item.instance->currentlocationid,
                        *location.definition);
}

// Hides a location, or shows it again. Its marker changes when the map is next drawn.
void setHidden(bool isHidden, const Text& id) {
    auto location = locationOf(id);
    if (!location) return;
    TRACE("Made: ", location.definition->shownName(), isHidden ? " hidden." : " unhidden.");
    location.instance->isHidden = isHidden;
    make<UserLocationInstanceUpdate>(*location.instance)->runServerCall();
}

void makeLocationVisited(const Text& id) {
    auto location = LocationInstance::getLocationInstanceById(id);
    if (id == "0" || !location) return TRACE("Returned: ", id, " entity.");
    if (location->sleuthVisited) return;
    TRACE("Making: ", Location::getLocationNameByID(id), " location visited.");
    countAsVisited(id, *Global::sleuthToPlayAs);
    UpperLayers::refreshMap();
}

} // namespace

Commands locationCommands() {
    return {
        {"isLocationHidden", isLocationHidden, errorEndsScript},
        {"isLocationKnown", isLocationKnown},
        {"isThisTheRightLocation", isCurrentLocation, errorEndsScript},
        {"isCurrentLocation", isCurrentLocation,
         errorEndsScript.titled("Running isThisTheRightLocation Script")},
        {"isPersonInLocation", isPersonInLocation, errorEndsScript},
        {"isItemInLocation", isItemInLocation, errorEndsScript},
        {"hideLocation", {setHidden, true}},
        {"unhideLocation", {setHidden, false}},
        {"makeLocationVisited", makeLocationVisited, quietOutsideScripts},
    };
}
