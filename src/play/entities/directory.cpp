// The directory: the EntityList that shows locations. A click on a location usually shows where it is on the
// map, but the sleuth doesn't move. If the player chooses a type of location, the map marks the locations of
// this type.
#include "case/model/map/location.h"
#include "case/model/map/location_types.h"
#include "case/model/map/map_data.h"
#include "core/async_asset_loader.h"
#include "core/control_event.h"
#include "play/entities/entity_list.h"
#include "play/entities/texts.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/ui/texts.h"
#include "ui/services/manage_message_box.h"

using ListedRows::ALL_LOCATIONS;

// Adds the box in which the player chooses a type of location. When the directory opens, no type is chosen.
// After a redraw, the list and the map still show the type that the player has chosen.
void EntityList::addLocationFilter() {
    if (currentLoadingLocationTypeID.isSet())
        showRows(ListedRows::locations(currentLoadingLocationTypeID));
    else
        selectedLocationTypeID(ALL_LOCATIONS);
    std::vector<std::pair<Text, Text>> options{{TextIDs::getText(TextIDs::AllLocation), ALL_LOCATIONS}};
    for (const auto& type : LocationTypes::locationTypesDictionary)
        options.emplace_back(type->name(), type->locationTypeID);
    addChoice(TextIDs::ChooseLocationType, options, currentLoadingLocationTypeID,
              {this, &EntityList::locationTypeSelected});
}

void EntityList::locationTypeSelected(ControlEvent& event) {
    removeChildNamed(ARROW);
    selectedLocationTypeID(event.selected);
}

void EntityList::selectedLocationTypeID(const Text& choice) {
    if (choice == currentLoadingLocationTypeID && locationImageLoaded) return;
    currentLoadingLocationTypeID = choice;
    locationImageLoaded = false;
    showRows(ListedRows::locations(choice));

    const auto map = GameMap::shown();
    if (!map) return;
    const auto type = LocationTypes::getLocationTypeByID(choice);
    map->locationsTypeID = type ? choice : "all";
    if (type) {
        AsyncAssetLoader::fastLoadAsset(type->graphicPath, 0, 0,
                                        {this, &EntityList::loadLocationTypeImage, choice});
    } else {
        map->displayByLocationType = false;
        currentLocationTypeID = choice;
    }
    map->removeAnyDirectoryTooltips();
    // Redraw the map, unless the picture for the new markers is still being loaded: `loadLocationTypeImage`
    // draws the markers when the picture is there.
    if (currentLocationTypeID == choice) map->clearAndDrawEverything(map->MapPositionX, map->MapPositionY);
    map->clearPlayerMarker();
}

void EntityList::loadLocationTypeImage(const Text& typeID, Picture& picture) {
    const auto map = GameMap::shown();
    if (typeID != currentLoadingLocationTypeID || !map) return;
    locationImageLoaded = true;
    currentLocationTypeID = map->locationsTypeID = typeID;
    map->displayByLocationType = true;
    map->locationTypeImage = picture.bitmap;
    map->drawMapLocationMarkers();
}

void EntityList::selectLocationID(const Text& locationID) {
    const auto location = Location::getLocationByID(locationID);
    const auto before = GameMap::shown();
    if (location->parentMapID != before->currentMapID) {
        if (MapData::getMapDictionary(before->currentMapID)->isDungeonMap)
            return ManageMessageBox::addMsgBoxToStage(
                TextIDs::getText(TextIDs::CantGoToParentMap),
                TextIDs::getText(TextIDs::ItAppearsYouCantLeaveThisArea));
        Global::mainScreenDynamic->displayGameMap(location->parentMapID);
    }
    Global::mainScreenDynamic->clearAboveSlot(); // close what would cover the location on the map
    const auto map = GameMap::shown();
    map->centerMapOnPoint({double(location->x), double(location->y)});
    map->clearPlayerMarker();
    map->refreshMap();
    map->locDirectoryToolTip(locationID);
}

void EntityList::endLocationType() {
    const auto map = GameMap::shown();
    if (!map) return;
    map->displayByLocationType = false;
    map->refreshMap();
    map->removeAnyDirectoryTooltips();
}
