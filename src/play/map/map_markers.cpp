// The markers of the map's locations, the sleuth beside one of them, and a tutorial's arrow.
#include "case/model/map/location.h"
#include "case/model/map/location_types.h"
#include "case/model/map/map_data.h"
#include "case/model/map/map_region_data.h"
#include "case/state/location_instance.h"
#include "core/user_dellbrine_settings.h"
#include "platform/fingertip.h"
#include "play/map/game_map.h"
#include "play/map/location_marker.h"
#include "play/map/moves.h"
#include "play/ui/play_ui.h"
#include "ui/controls/arrow.h"

#include <numbers>

namespace {

// The usual size of a marker, in pixels of the map's picture. It depends on the zoom. For example, {2, 14}
// means that a marker is 14 pixels large at zooms from 2 to 2.5. The zoom enlarges the markers together with
// the map, so a larger zoom needs a smaller size.
struct Band {
    double leastScale, size;
};
constexpr Band bands[] = {{3, 6}, {2.5, 10}, {2, 14}, {1.5, 18}, {1, 22}, {0.75, 28}, {0.5, 36}, {0.25, 48}};
constexpr double SIZE_BELOW_BANDS = 56;

double manualMarkerSize(int setting) {
    constexpr double sizes[] = {12, 18, 24, 32, 48};
    return setting >= 1 && setting <= 5 ? sizes[setting - 1] : 0;
}

// Returns the position of the first location that leads into a map. Empty if there is none.
std::optional<Point> entranceOf(const Text& mapID) {
    for (const auto& nested : NestedLocation::nestedLocationDict)
        if (nested->theNestedContainedMapId() == mapID)
            if (const auto point = Moves::pointOf(nested->locationID)) return point;
    return {};
}

// Returns where a point of `map` is on the larger map. `ground` is the area of the picture of `map`. If
// `point` is empty, returns the middle of the rectangle that `map` has on the larger map. Empty if there is
// none.
std::optional<Point> onLargerMap(const MapData& map, const Rect& ground, const std::optional<Point>& point) {
    const auto box = map.boxOnParent();
    if (!box) return {};
    const Point share = point ? Point{point->x / ground.width, point->y / ground.height} : Point{0.5, 0.5};
    return Point{box->x + box->width * share.x, box->y + box->height * share.y};
}

} // namespace

double GameMap::markerSize() const {
    const auto& settings = Global::currentUserSettings;
    if (settings && settings->locMarkerSize != 0) return manualMarkerSize(settings->locMarkerSize);
    for (const Band& band : bands)
        if (MapScaleX >= band.leastScale) return band.size;
    return SIZE_BELOW_BANDS;
}

// Returns where the sleuth is on this map's picture. If the sleuth is on a smaller map inside this one,
// returns the entrance of the smaller map, or else a place in its rectangle on this map. Empty if the smaller
// map has neither, because players get there only through doors. Also empty if the sleuth is on any other
// map.
std::optional<Point> GameMap::placeOfSleuth() const {
    constexpr int MOST_LEVELS = 100; // ends the loop if maps are each other's parents
    // The sleuth's place on `map`. Go on if it is empty: there can still be a place on a larger map.
    auto place = Moves::pointOf(Moves::here());
    auto map = MapData::getMapDictionary(Moves::mapOf(Moves::here()));
    for (int level = 0; map && level <= MOST_LEVELS; ++level) {
        if (map->mapID == currentMapID) return place;
        const auto entrance = entranceOf(map->mapID);
        place = entrance ? entrance : onLargerMap(*map, groundOf(*map), place);
        map = MapData::getMapDictionary(map->parentMapID);
    }
    return {};
}

void GameMap::makeMarkers() {
    mapLocationToDisplayDictionary.clear();
    for (const auto& location : Location::locationDictionary) {
        const Text& id = location->locationID;
        if (location->parentMapID == currentMapID && location->locationCodeName.isSet() &&
            location == Location::getLocationByID(id))
            mapLocationToDisplayDictionary[id] = addMarker(id, *Moves::pointOf(id));
    }
    // If the sleuth is on a smaller map inside this one, `sleuthBelow` marks the place that leads there. Put
    // this marker behind the others. Otherwise it could cover the marker of the location at that place, and
    // the player couldn't click the location any more.
    sleuthBelow = addMarker("0", {});
    layers.markers->addChildAt(Ref<LocationMarker>(sleuthBelow), 0);
}

Ref<LocationMarker> GameMap::addMarker(const Text& locationID, Point point) {
    auto marker = make<LocationMarker>(locationID, point);
    // Leave a room's outline out: players click what is in the room, and enter it through doors. And where
    // there are doors or hover spots, an outline could cover them.
    const auto location = Location::getLocationByID(locationID);
    if (location && !location->isRoomLocation && !hasThings())
        marker->area =
            MapRegionData::getRegionByID(textOf(MapRegionData::ROOM_REGION) + ":" + locationID)->regionArray;
    marker->on(Fingertip::hoverEvent(), {this, &GameMap::locationOnHover, marker});
    marker->on("leave", {this, &GameMap::locationOffHover});
    layers.markers->addChild(marker);
    return marker;
}

bool GameMap::hasThings() const {
    return !layers.doors->children().empty() || !layers.spots->children().empty();
}

void GameMap::drawMarkers() {
    clearPlayerMarker();
    for (const auto& [id, marker] : mapLocationToDisplayDictionary) {
        auto instance = LocationInstance::getLocationInstanceById(id);
        marker->setVisible(!instance || !instance->isHidden || id == Moves::here());
        if (marker->isVisible()) placeLocationMarker(*marker, NestedLocation::getNestedLocDictByID(id).get());
    }
    const auto below = Moves::mapOf(Moves::here()) != currentMapID ? placeOfSleuth() : std::nullopt;
    sleuthBelow->setVisible(below.has_value());
    if (below) {
        sleuthBelow->locationID = Moves::here();
        sleuthBelow->markerLocation = *below;
        placeLocationMarker(*sleuthBelow, nullptr);
    }
    layers.arrow->removeChildren();
    if (arrow) layers.arrow->addChild(arrow);
}

void GameMap::placeLocationMarker(LocationMarker& marker, const NestedLocation* nested) {
    const double size = markerSize();
    const auto location = Location::getLocationByID(marker.locationID);
    const bool isHere = marker.locationID == Moves::here(), isEntrance = nested && location->isNestedLocation;
    // Let the pointer reach the doors and hover spots that may be behind the marker of the sleuth's own
    // location. But if people or items are there, keep the marker clickable, because a click shows them. If
    // the sleuth is on a smaller map inside this one, always let the pointer through.
    marker.mouseEnabled =
        !isHere || isEntrance || !hasThings() ||
        (location->parentMapID == currentMapID && (LocationMarker::checkForPeopleEntity(marker.locationID) ||
                                                   LocationMarker::checkForItemEntity(marker.locationID)));
    if (displayByLocationType && locationsTypeID != "all") {
        const bool isOfType = LocationAssignedTypes::isLocationOfTypeID(marker.locationID, locationsTypeID);
        return isOfType ? marker.showTypeIcon(locationTypeImage, size) : marker.showNothing();
    }
    if (currentMapData->isPointOfView == "1" || (location->isRoomLocation && !isHere))
        return marker.showNothing();
    isEntrance ? marker.showNested(*nested) : marker.showFlags(size);
    if (!isHere) return;
    const double width = 3.3 * size, height = 1.75 * size;
    auto sleuth = PlayUI::stretched(PlayUI::theme().sleuthLocationMarker, width, height);
    sleuth->name = "playerSprite";
    const double beside = width / 10 + (isEntrance ? nested->width / 2 : 0);
    PlayUI::put(*layers.sleuth, sleuth, marker.markerLocation.x + beside,
                marker.markerLocation.y - 1.05 * height);
}

bool GameMap::showsMarkerOf(const Text& locationID) const {
    auto found = mapLocationToDisplayDictionary.find(locationID);
    return found != mapLocationToDisplayDictionary.end() && found->second && found->second->isVisible();
}

void GameMap::clearPlayerMarker() {
    if (layers.sleuth) layers.sleuth->removeChildren();
}

void GameMap::addMapArrow(const Text& locationID, double angle) {
    constexpr double DISTANCE = 20;
    const auto location = Location::getLocationByID(locationID);
    const double radians = angle * std::numbers::pi / 180, half = markerSize() / 2;
    arrow = make<Arrow>(int(location->x + half + DISTANCE * std::cos(radians)),
                        int(location->y + half + DISTANCE * std::sin(radians)), int(angle));
}

void GameMap::deleteMapArrow() {
    if (arrow) std::exchange(arrow, {})->removeFromParent();
}
