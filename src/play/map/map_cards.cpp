// The hover cards of the map, and the card of a location that the player picks in the directory. At most one
// hover card of each kind is open.
#include "case/model/map/map_region_data.h"
#include "case/model/text_entity.h"
#include "core/global.h"
#include "platform/fingertip.h"
#include "platform/tween.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/location_marker.h"
#include "play/map/moves.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/ui/hover_card.h"
#include "ui/controls/cursor_control.h"

namespace {

constexpr auto DIRECTORY_CARD = "toolTipDirectory";
constexpr double GLOW = 1.25; // width of the glow behind the marker of the directory's card, in marker sizes

// Place a hover card. `placeBesideMarker` is for the card of a location, `placeByItself` lets the card choose
// its place near the pointer. `marker` is the part of the stage that the location's marker and the pointer
// cover.
void placeBesideMarker(ContextualEntityToolTip& card, const Rect& marker) {
    constexpr double GAP = 20;
    const double left = marker.x - GAP - card.width(), right = marker.right() + GAP;
    const double room = Global::stage->stageWidth;
    // If a large house leaves no room on either side, keep the card away from the pointer at least.
    const bool isPointerLeft = Global::stage->pointerPlace().x < room / 2;
    card.moveTo(right + card.width() <= room || (left < 0 && isPointerLeft) ? right : left,
                marker.y + (marker.height - card.height()) / 2);
}

void placeByItself(ContextualEntityToolTip& card, const Rect&) {
    card.repositionX();
    card.setY(card.repositionY());
}

// How the hover cards of each kind look, and where they appear. The table has a row for each CardKind, in the
// same order.
struct KindOfCard {
    int entityKind;
    const char* name;
    double width;
    void (*place)(ContextualEntityToolTip& card, const Rect& marker);
};
constexpr KindOfCard kindsOfCards[] = {
    {TextEntity::LOCATION, "toolTip", 300, placeBesideMarker},
    {TextEntity::NEIGHBOURHOOD, "nToolTip", 300, placeByItself},
    {TextEntity::ROOMDOOR, "dToolTip", 300, placeByItself},
    {TextEntity::ROOMHOVER, "hToolTip", 200, placeByItself},
};

Ref<ContextualEntityToolTip> cardOf(const KindOfCard& kind, const Text& id) {
    return make<ContextualEntityToolTip>(kind.entityKind, id,
                                         CardOptions{.width = kind.width, .hasLargeTitle = false});
}

void keepWithin(Display& card, double width, double height) {
    card.moveTo(std::round(std::max(0.0, std::min(card.x(), width - card.width()))),
                std::round(std::max(0.0, std::min(card.y(), height - card.height()))));
}

} // namespace

void GameMap::showCard(CardKind kind, const Text& entityID) {
    if (Fingertip::isTouch) dragStop(); // the finger rests to show this card, not to drag the map
    // Show no card while a corner menu is open, because the card could cover the menu's buttons.
    if (const auto screen = MainScreenDynamic::shown(); screen && screen->mainOverlay->isMenuOpen()) return;
    const KindOfCard& row = kindsOfCards[kind];
    auto card = cardOf(row, entityID);
    card->name = row.name;
    // Measure the location's marker, so that the card doesn't hide it: the marker can be as large as a house.
    Extent covered;
    covered.add(Global::stage->pointerPlace());
    if (kind == LOCATION_CARD && showsMarkerOf(entityID))
        covered.add(mapLocationToDisplayDictionary[entityID]->measuredOnStage());
    row.place(*card, covered.box());
    keepWithin(*card, Global::stage->stageWidth, Global::stage->stageHeight);
    card->setVisible(!drag);
    if (auto before = std::exchange(cards[kind], card)) before->removeFromParent();
    Global::stage->addChild(card);
}

void GameMap::refreshCard(CardKind kind) {
    if (auto card = as<ContextualEntityToolTip>(cards[kind])) showCard(kind, card->getCurrentEntityID());
}

void GameMap::refreshCards() {
    for (CardKind kind : {LOCATION_CARD, NEIGHBOURHOOD_CARD, DOOR_CARD, SPOT_CARD}) refreshCard(kind);
}

void GameMap::clearAllTooltips() {
    for (auto& card : cards)
        if (card) std::exchange(card, {})->removeFromParent();
}

// --- the pointer comes and goes ---

void GameMap::locationOnHover(LocationMarker* marker) {
    showCard(LOCATION_CARD, marker->locationID);
    removeAnyDirectoryTooltips();
}

void GameMap::addNHover(const Text& neighbourhoodID) {
    showCard(NEIGHBOURHOOD_CARD, neighbourhoodID);
    removeAnyDirectoryTooltips();
}

void GameMap::addDoorHover(MapRegionSprite* door) {
    if (isDark() && !hasLitEnd(*door->doorDataVar)) return;
    showCard(DOOR_CARD, door->doorDataVar->regionID);
    removeAnyDirectoryTooltips();
}

void GameMap::RoomHoverHover(MapRegionSprite* spot) {
    if (const Text& room = spot->doorDataVar->roomHoverLocation; room != Moves::here()) {
        if (const auto door = doorTo(room)) addDoorHover(door.get()); // a click on the spot leads there
        return;
    }
    spot->setOpacity(0.5);
    hoveredSpot = spot;
    showCard(SPOT_CARD, spot->doorDataVar->regionID);
}

void GameMap::locationOffHover(PointerEvent& event) {
    clearAllTooltips();
    if (hoveredSpot && hoveredSpot.get() == event.target.get()) hoveredSpot->setOpacity(0);
    CursorControl::resetCursorToDefault();
}

// --- the directory's card ---

void GameMap::locDirectoryToolTip(const Text& locationID) {
    removeAnyDirectoryTooltips();
    auto card = cardOf(kindsOfCards[LOCATION_CARD], locationID);
    card->name = DIRECTORY_CARD;
    // The location will be in the middle of the view, and its marker to the right of the middle. Put the card
    // to the right of the marker, so that the player sees both.
    const double marker = GLOW * markerSize() * MapScaleX;
    card->moveTo(stageDisplayWidth / 2 + marker, stageDisplayHeight / 2 - 1.1 * card->height());
    keepWithin(*card, stageDisplayWidth, stageDisplayHeight);
    card->setVisible(false);
    // On a phone, let a tap close the card instead of reaching a location behind it. With a mouse, the player
    // can reach that location: its own card opens when the mouse points at it, and replaces this one.
    card->mouseEnabled = Fingertip::isTouch;
    card->on("press", {this, &GameMap::dragMap});
    mapMask->addChild(card);
    toolTipShowing = true;
    if (!displayByLocationType && showsMarkerOf(locationID))
        mapLocationToDisplayDictionary[locationID]->addGlow(GLOW);
}

void GameMap::fadeInDirectoryCard() {
    auto card = mapMask->childNamed(DIRECTORY_CARD);
    if (!card) return;
    card->setVisible(true);
    tween(card, Property::opacity, 0, 1, 0.75, Easing::strongOut);
}

void GameMap::removeAnyDirectoryTooltips() {
    if (mapMask) mapMask->removeChildNamed(DIRECTORY_CARD);
    toolTipShowing = false;
}
