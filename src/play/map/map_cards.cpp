// The hover cards of the map, and the card of a location that the player picks in the directory. At most one
// hover card of each kind is open.
#include "case/model/map/map_region_data.h"
#include "case/model/text_entity.h"
#include "core/global.h"
#include "platform/fingertip.h"
#include "platform/tween.h"
#include "play/map/game_map.h"
#include "play/map/location_marker.h"
#include "play/map/moves.h"
#include "play/ui/hover_card.h"
#include "ui/controls/cursor_control.h"

namespace {

constexpr auto DIRECTORY_CARD = "toolTipDirectory";
constexpr double GLOW = 1.25; // width of the glow behind the marker of the directory's card, in marker sizes

// Place a hover card near the pointer. `placeBesideMarker` is for the card of a location, `placeByItself`
// lets the card choose its place. `pointer` is the pointer's position in the map's view.
void placeBesideMarker(ContextualEntityToolTip& card, Point pointer) {
    constexpr double GAP = 20, NEAR_TOP = 80;
    const bool fitsRight = pointer.x + card.width() <= Global::stage->stageWidth;
    card.moveTo(fitsRight ? pointer.x + GAP : pointer.x - GAP - card.width(),
                pointer.y < NEAR_TOP ? pointer.y + card.height() / 2 : pointer.y - 10 - card.height() / 2);
}

void placeByItself(ContextualEntityToolTip& card, Point) {
    card.repositionX();
    card.setY(card.repositionY());
}

// How the hover cards of each kind look, and where they appear. The table has a row for each CardKind, in the
// same order.
struct KindOfCard {
    int entityKind;
    const char* name;
    double width;
    void (*place)(ContextualEntityToolTip& card, Point pointer);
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
    const KindOfCard& row = kindsOfCards[kind];
    auto card = cardOf(row, entityID);
    card->name = row.name;
    row.place(*card, pointer());
    keepWithin(*card, Global::stage->stageWidth, Global::stage->stageHeight);
    card->setVisible(!drag);
    if (auto before = std::exchange(cards[kind], card)) before->removeFromParent();
    Global::stage->addChild(card);
}

void GameMap::refreshCard(CardKind kind) {
    if (auto card = as<ContextualEntityToolTip>(cards[kind])) showCard(kind, card->getCurrentEntityID());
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
    if (spot->doorDataVar->roomHoverLocation != Moves::here()) return;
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
