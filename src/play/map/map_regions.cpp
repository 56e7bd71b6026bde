// The regions that are outlined on the map:
// - neighbourhoods
// - smaller maps inside this one
// - doors, and hover spots, which are things to look at in a room
// - the rooms of a dark map, on which the player sees only visited rooms and their doors
#include "case/model/map/door_data.h"
#include "case/model/map/map_data.h"
#include "case/model/map/map_region_data.h"
#include "case/model/map/room_hover.h"
#include "case/state/in_game_script.h"
#include "case/state/map_instance.h"
#include "core/report.h"
#include "platform/fingertip.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/moves.h"
#include "play/ui/play_ui.h"
#include "ui/controls/cursor_control.h"

namespace {

constexpr auto LABEL = "mapTooltip";
// On a dark map, the player usually sees a whole door, even the part that reaches into an unvisited room. But
// if a door has this id, that part stays dark. A story on another story server relies on this. The built-in
// server never gives this id to a door.
constexpr auto UNREVEALED_DOOR = "5512";

// A listener that does nothing, but keeps a short tap on a touch screen from opening a neighbourhood's card.
// A short tap never opens the card of a display that listens for clicks or presses. The card still opens when
// a finger rests on the neighbourhood.
void ignorePress() {}

const MapRegionData& regionOf(const Ref<Display>& shape) { return *as<MapRegionSprite>(shape)->doorDataVar; }

} // namespace

// --- making the shapes ---

void GameMap::makeRegions() {
    MapRegionData::FillNeighbourhoodRegionData(currentMapID);
    MapRegionData::FillRoomRegionData();
    MapRegionData::FillRoomHoverRegionData();
    MapRegionData::FillDoorRegionData();
    for (const auto& region : MapRegionData::regionDictionary)
        if (region->parentMapID == currentMapID && !region->regionArray.empty())
            guarded("Data.GameMap", "addRegion", [&] { addRegion(*region); });
    for (const auto& map : MapData::mapDictionary)
        if (map->parentMapID == currentMapID) addChildMap(*map);
}

void GameMap::addRegion(MapRegionData& region) {
    auto listen = [&](const Ref<Display>& shape, const Callback& entered, const Callback& clicked = {}) {
        shape->name = region.regionID;
        shape->on(Fingertip::hoverEvent(), entered);
        shape->on("leave", {this, &GameMap::locationOffHover});
        clicked ? shape->on("click", clicked) : shape->on("press", {&ignorePress});
        shape->clicksOnce = true; // or a double click would lead through a door and back again
        return shape;
    };
    const Ref<MapRegionData> record = &region;
    if (region.regionType == MapRegionData::NEIGHBOURHOOD_REGION) {
        layers.neighbourhoods->addChildAt(
            listen(region.drawNeighbourhoodRegion(), {this, &GameMap::addNHover, region.regionID}), 0);
    } else if (region.regionType == MapRegionData::ROOM_HOVER_REGION) {
        auto spot = region.drawRoomHoverRegion();
        layers.spots->addChild(
            listen(spot, {this, &GameMap::RoomHoverHover, spot}, {this, &GameMap::RoomHoverClicked, record}));
    } else if (region.regionType == MapRegionData::DOOR_REGION) {
        auto door =
            region.drawDoorRegion(Global::UIController->doorColour, Global::UIController->doorOpacity);
        layers.doors->addChild(
            listen(door, {this, &GameMap::addDoorHover, door}, {this, &GameMap::beginDoorMovement, record}));
    } else if (isDark()) {
        // This shape darkens a room that the sleuth has left. Draw it without an outline, so that it ends
        // where the room ends and doesn't darken the rooms beside it.
        auto veil = make<MapRegionSprite>(record);
        veil->drawPolygon(region.regionArray, {.fill = 0x000000, .opacity = 0.5});
        layers.veils->addChild(veil);
    }
}

void GameMap::addChildMap(const MapData& child) {
    const auto box = child.boxOnParent();
    if (!box) return;
    auto rectangle = make<Display>();
    rectangle->name = child.mapID;
    rectangle->drawRoundRect({0, 0, box->width, box->height}, 2.5,
                             {.fill = 0x000000, .opacity = 0.2, .line = 0x000000, .lineOpacity = 0.6});
    rectangle->setOpacity(0); // visible only while the pointer is on it
    rectangle->moveTo(box->x, box->y);
    rectangle->on("enter", {this, &GameMap::childMapHovered, rectangle});
    rectangle->on("leave", {this, &GameMap::childMapOffHovered, rectangle});
    rectangle->on("click", {this, &GameMap::childMapClicked, child.mapID});
    layers.childMaps->addChild(rectangle);
}

// --- showing and hiding the shapes ---

void GameMap::drawRegions() {
    darkMapShadow->clearDrawing();
    layers.neighbourhoods->setVisible(displayNeighbourhoods);
    for (const auto& rectangle : layers.childMaps->children()) {
        auto instance = MapInstance::getMapInstance(rectangle->name);
        rectangle->setVisible(!instance || !instance->ishidden);
    }
    drawRoomRegions();
    for (const auto& shape : layers.spots->children()) {
        auto spot = RoomHover::getRoomHoverByID(regionOf(shape).regionID);
        shape->setVisible(Moves::flagAllows(spot->visibleFlagID, spot->invertVisibleFlag).value_or(true));
    }
    guarded("Data.GameMap", "drawDoorRegions", [&] { drawDoorRegions(); });
}

void GameMap::reveal(const MapRegionData& region) {
    if (isDark()) darkMapShadow->drawPolygon(region.regionArray, {.fill = 0x000000});
}

void GameMap::drawRoomRegions() {
    for (const auto& veil : layers.veils->children()) {
        const MapRegionData& room = regionOf(veil);
        const bool isLit = Moves::isLit(room.regionID);
        if (isLit) reveal(room);
        veil->setVisible(isLit && room.regionID != Moves::here());
    }
}

void GameMap::drawDoorRegions() {
    for (const auto& shape : layers.doors->children()) {
        const MapRegionData& region = regionOf(shape);
        auto door = DoorData::getDoorByID(region.regionID);
        const bool isNear = Moves::here() == region.sourcePoint || Moves::here() == region.targetPoint;
        shape->setVisible(Moves::flagAllows(door->visibleFlagID, door->invertVisibleFlag).value_or(isNear));
        if (shape->isVisible() && region.regionID != UNREVEALED_DOOR && hasLitEnd(region)) reveal(region);
    }
}

bool GameMap::hasLitEnd(const MapRegionData& door) {
    return Moves::isLit(door.sourcePoint) || Moves::isLit(door.targetPoint);
}

// --- the maps within this one ---

void GameMap::childMapHovered(Display* rectangle) {
    using namespace PlayUI;
    CursorControl::changeCursorType("button");
    rectangle->setOpacity(1);
    auto words = printedWithLinks(MapData::getMapDictionary(rectangle->name)->name(),
                                  font(TextLibrary::LARGE, 0xFFFFFF), 0.8 * stageDisplayWidth);
    const Rect box{0, 0, std::round(1.15 * words->width()), std::round(1.5 * words->height())};
    auto label = make<Display>();
    label->name = LABEL;
    label->mouseEnabled = label->mouseChildren = false;
    label->drawRect(box, {.fill = SLATE, .line = DULL_BRASS});
    putInMiddle(*label, words, box);
    mapMask->removeChildNamed(LABEL);
    put(*mapMask, label,
        std::min(pointer().x + box.width / 2, stageDisplayWidth - box.width - frameThickness()),
        std::max(pointer().y - 3 * box.height, frameThickness()));
}

void GameMap::childMapOffHovered(Display* rectangle) {
    CursorControl::resetCursorToDefault();
    rectangle->setOpacity(0);
    mapMask->removeChildNamed(LABEL);
}

void GameMap::childMapClicked(const Text& mapID) {
    Global::mainScreenDynamic->displayGameMap(mapID);
    auto instance = MapInstance::getMapInstance(mapID);
    InGameScript::trigger(TextEntity::MAP, mapID, InGameScript::MAP_OPEN,
                          instance ? instance->currentOpenState : "0", {&GameMap::postChildMapClick});
}

void GameMap::postChildMapClick() {
    const auto opened = shown();
    if (opened && Moves::mapOf(Moves::here()) != opened->currentMapID) opened->centerOnMap(false);
}
