/*
 * Builds hover cards and shows them while the pointer is over a display. `showCardOnHover` stores
 * the request in a `Hover` that both listeners share. When the pointer arrives, `showCard` makes a
 * card: `build` collects the texts with `contentOf`, and `draw` lays them out. The card is placed
 * after that, because its position depends on its finished size, and then it goes on the stage.
 * `hideCard` takes it away again.
 */
#include "play/ui/hover_card.h"

#include "case/model/case_relations.h"
#include "case/model/map/door_data.h"
#include "case/model/map/room_hover.h"
#include "case/state/relation_instances.h"
#include "core/global.h"
#include "core/report.h"
#include "core/utility_functions.h"
#include "platform/fingertip.h"
#include "play/main_navigation_dynamic.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/moves.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "play/ui/texts.h"
#include "script/game_time.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;

// Everything that `draw` needs to know about the entity. `contentOf` fills it in completely before
// anything is drawn, so the layout doesn't have to look at kinds.
struct ContextualEntityToolTip::Content {
    Text name; // unset if the entity has no card
    int colour = 0;
    Text picture = {}, description = "", hint = "";
    std::vector<Text> times = {};
};

namespace {

constexpr double MARGIN = 13, PICTURE = 75, GAP = 10;

// Says what happens when an entity has no picture of its own: with `ownPicture` the card has no
// picture column, and with `ownOrStandIn` it shows the icon of the kind.
enum class Shows { noPicture, ownPicture, ownOrStandIn };

// The kinds of entities that have a card. Relations have a card too, but `contentOfRelation` builds it.
constexpr struct CardKind {
    int kind, colouredAs; // the name of the entity has the colour of the kind `colouredAs`
    Shows picture;
} cardKinds[] = {
    {TextEntity::PERSON, TextEntity::PERSON, Shows::ownOrStandIn},
    {TextEntity::LOCATION, TextEntity::LOCATION, Shows::ownOrStandIn},
    {TextEntity::ITEM, TextEntity::ITEM, Shows::ownOrStandIn},
    {TextEntity::TOPIC, TextEntity::ITEM, Shows::ownOrStandIn},
    {TextEntity::EVENT, TextEntity::EVENT, Shows::ownOrStandIn},
    {TextEntity::CLUE, TextEntity::CLUE, Shows::noPicture},
    {TextEntity::ROOMDOOR, TextEntity::LOCATION, Shows::ownPicture},
    {TextEntity::ROOMHOVER, TextEntity::LOCATION, Shows::ownPicture},
    {TextEntity::NEIGHBOURHOOD, TextEntity::NEIGHBOURHOOD, Shows::ownPicture},
    {TextEntity::LOCATIONTYPE, TextEntity::LOCATIONTYPE, Shows::ownPicture},
};

// The pointer changes only for doors and hover spots that name a cursor. For everything else
// `cursor` stays unset, and the present pointer is kept.
void showCursorOf(int kind, const Text& id) {
    Text cursor;
    if (auto door = DoorData::getDoorByID(id); door && kind == TextEntity::ROOMDOOR)
        cursor = door->onHoverCursorID;
    if (auto spot = RoomHover::getRoomHoverByID(id); spot && kind == TextEntity::ROOMHOVER)
        cursor = spot->onHoverCursorID;
    if (cursor.isSet()) CursorControl::changeCursorType(CursorControl::getMouseByID(cursor));
}

// A description of exactly `TOOLTIP_LENGTH` units stays whole. If the limit is 100, a text of 101
// units becomes its first 100 units and "...", so the result can be three units longer than the
// limit.
Text startOf(const Text& description) {
    const size_t most = size_t(theme().TOOLTIP_LENGTH);
    return unitLength(description) > most ? cut(description, 0, most) + "..." : description;
}

// What `showCardOnHover` remembers for a display: which card to show, and the card itself while it is open.
// The event listeners of the display keep this object alive.
class Hover : public Object {
public:
    int kind = 0;
    Text id;
    CardOptions options;
    Ref<ContextualEntityToolTip> card;
};

void hideCard(const Ref<Hover>& hover) {
    // `hover->card` is emptied before the card leaves its parent, so the `Hover` never refers to a
    // card that is being removed. Calling this without an open card does nothing.
    if (hover->card) std::exchange(hover->card, {})->removeFromParent();
}

void showCard(const Ref<Hover>& hover) {
    // A hover event can come while a card is still open. Without this line, the old card would
    // stay on the stage with nothing left that refers to it.
    hideCard(hover);
    const auto card = hover->card = make<ContextualEntityToolTip>(hover->kind, hover->id, hover->options);
    if (hover->options.isAbovePointer)
        card->moveTo(std::round(card->repositionX()), std::round(std::max(0.0, card->repositionY())));
    else
        card->placeBesidePointer();
    Global::stage->addChild(card);
}

} // namespace

void ContextualEntityToolTip::build(int kind, const Text& id, const CardOptions& options) {
    entityID = id;
    name = "hoverCard";
    mouseEnabled = mouseChildren = false;
    // This place is provisional, because nothing is drawn yet. It still matters: `repositionX` and
    // `repositionY` decide by the card's present position, so a later call with the finished size
    // starts from here.
    repositionX();
    setY(repositionY());
    guarded("UI.ContextualEntityToolTip", "discernEntity", [&] {
        const Content content = contentOf(kind, options);
        // Stopping here leaves the card without children, and also leaves the mouse pointer as it
        // was.
        if (!content.name.isSet()) return;
        showCursorOf(kind, id);
        draw(content, options);
    });
}

auto ContextualEntityToolTip::contentOfRelation() const -> Content {
    const int ink = EntityKinds::inkOf(TextEntity::PERSONRELATION);
    const Text nothing = TextIDs::getText(TextIDs::NoDescription);
    const auto known = RelationInstances::getRelationById(entityID);
    // The relation itself must be known before its people or its description are shown. Each
    // person can still be unknown after that, and then appears as question marks.
    if (!known || !known->relationKnown)
        return {TextIDs::getText(TextIDs::RelationUnknown), ink, {}, nothing};
    const Text description = EntityKinds::descriptionOf(TextEntity::PERSONRELATION, entityID).plain;
    // A relation that still has the text "New Relation Description" counts as having no
    // description, so the player doesn't see that text.
    return {EntityKinds::peopleOfRelation(entityID, TextIDs::getText(TextIDs::And), "??????"),
            ink,
            {},
            description == "New Relation Description" ? nothing : description};
}

auto ContextualEntityToolTip::contentOf(int kind, const CardOptions& options) const -> Content {
    // Relations must be handled before the search in `cardKinds`. They have no row there, so they
    // would end up without a card.
    if (kind == TextEntity::PERSONRELATION && CaseRelations::getRelationById(entityID))
        return contentOfRelation();
    auto row = std::ranges::find(cardKinds, kind, &CardKind::kind);
    auto entity = TextEntity::getEntity(kind, entityID);
    if (row == std::end(cardKinds) || !entity) return {};

    const bool isType = kind == TextEntity::LOCATIONTYPE;
    // A location type shows its own name, even if it has another look. This matches
    // `descriptionOf`, which ignores the looks of types.
    Content content{(isType ? entity->name() : entity->shownName()).str(),
                    EntityKinds::inkOf(row->colouredAs)};
    content.description = isType || kind == TextEntity::ROOMHOVER
                              ? entity->shownDescription()
                              : EntityKinds::descriptionOf(kind, entityID).plain;
    if (row->picture == Shows::ownPicture) content.picture = EntityKinds::pictureOf(kind, entityID);
    if (row->picture == Shows::ownOrStandIn)
        content.picture = EntityKinds::pictureOrStandInOf(kind, entityID);
    if (kind == TextEntity::PERSON || kind == TextEntity::ITEM) content.hint = options.hint;
    // An event has up to two lines of time, one for each part. A part without a date gives an
    // empty text and takes up no line.
    if (kind == TextEntity::EVENT)
        for (int part : {1, 2})
            if (Text time = GameTime::getDateStringForEvent(entityID, 2, part); !time.empty())
                content.times.push_back(time);
    return content;
}

void ContextualEntityToolTip::draw(const Content& content, const CardOptions& options) {
    auto card = make<Display>();
    const double wrap = options.width + 3;
    // Texts beside the picture start at 13 + 75 + 13 = 101. Without a picture they start at the
    // margin, 13.
    double left = MARGIN;
    if (content.picture.isSet()) {
        put(*card, make<ServerPicture>(content.picture, PICTURE, PICTURE, ServerPicture::Meanwhile::nothing),
            MARGIN, MARGIN);
        left += PICTURE + MARGIN;
    }
    auto titleFont = font(options.hasLargeTitle ? TextLibrary::LARGE : TextLibrary::NORMAL, content.colour);
    double y = bottomOf(put(*card, printed(content.name, titleFont, wrap), left, MARGIN)) + 5;
    for (const Text& time : content.times)
        y = bottomOf(put(*card, printed(time, font(TextLibrary::SMALL, TIP_WORDS), wrap), left, y));

    // Measures the card anew on each call, so the text goes below whichever is lower, the picture
    // or the texts beside it. If the lowest point so far is 88, the text starts at y = 101. The
    // hint comes below the description for the same reason.
    auto addBelow = [&](const Text& text, double colour, double opacity) {
        put(*card, printed(text, font(TextLibrary::SMALL, colour, opacity), wrap), MARGIN,
            card->measured().bottom() + MARGIN);
    };
    if (UtilityFunctions::parseDefaultText(content.description))
        addBelow(startOf(content.description), theme().tooltipDescriptionColour,
                 theme().tooltipDescriptionOpacity);
    if (!content.hint.empty())
        addBelow(content.hint, theme().tooltipExtraTextColour, theme().tooltipExtraTextOpacity);

    // The measuring has to come before the box and the frame are drawn, or they would count as
    // content.
    const Rect drawn = card->measured();
    const bool hasPicture = content.picture.isSet();
    // Make the card larger than its content. The second value in each `std::max` makes sure that the frame
    // doesn't cover the text.
    const double width =
        std::max(hasPicture ? 1.2 * drawn.width : drawn.width + 50, drawn.right() + MARGIN) + 3;
    const double height =
        std::max(hasPicture ? 1.15 * drawn.height : 0, drawn.bottom() + 3) + 3 + theme().borderWidth;
    const Rect box{0, 0, std::round(width), std::round(height)};
    // The box is drawn on the card itself, so it lies behind the card's children. The frame is
    // added last and lies over them.
    card->drawRect(
        box, {.fill = int(theme().tooltipBackgroundColour), .opacity = theme().tooltipBackgroundOpacity});
    card->addChild(frame(box.width, box.height));
    card->setShadows({{.distance = 5, .angle = 45, .opacity = 0.8}});
    addChild(card);
}

// Tests whether the card fits at its present x, so it should already be beside the pointer. On a
// stage 1000 wide with the pointer at 900, `build` puts the card at 910. If it turns out 200 wide,
// it would end at 1110, so it moves to 900 - 210 = 690.
double ContextualEntityToolTip::repositionX() {
    const double pointer = Global::stage->pointerPlace().x;
    setX(x() + width() > Global::stage->stageWidth ? pointer - (width() + GAP) : pointer + GAP);
    return x();
}

// The present y chooses the case. A card that would reach into the navigation bar goes above the
// pointer without a lower limit, which is why `showCard` adds its own limit of 0. With the pointer
// at 600, a card 100 high that fits and isn't near the top gets y = 480.
double ContextualEntityToolTip::repositionY() const {
    constexpr double HIGHEST = 80;
    const double pointer = Global::stage->pointerPlace().y, above = pointer - 1.2 * height();
    if (y() + height() > Global::stage->stageHeight - MainNavigationDynamic::HEIGHT) return above;
    return y() < HIGHEST ? (pointer + height()) / 3 : std::max(HIGHEST, above);
}

// On a stage of 1000 by 700, take a card of 200 by 200. With the pointer at x = 700 it goes to
// 730, and at 800 it would end at 1030, so it goes to 590. If it doesn't fit below the pointer,
// its y is 700 - 220 = 480.
void ContextualEntityToolTip::placeBesidePointer() {
    const Stage& room = *Global::stage;
    const Point pointer = room.pointerPlace();
    const double right = pointer.x + 0.15 * width();
    moveTo(std::round(right + width() > room.stageWidth ? std::max(0.0, pointer.x - width() - GAP) : right),
           std::round(pointer.y + height() > room.stageHeight
                          ? std::max(0.0, room.stageHeight - 1.1 * height())
                          : pointer.y));
}

void ContextualEntityToolTip::goToLocation() {
    const Text locationID = entityID; // a copy, because the next line may destroy this card
    // The tooltips of the map disappear even if the script then stops the move.
    if (auto map = GameMap::shown()) map->removeAnyDirectoryTooltips();
    if (MainScreenDynamic::runHook(CASE_PREDYNGO)) Moves::goAndCentre(locationID);
}

void showCardOnHover(const Ref<Display>& over, int kind, const Text& id, const CardOptions& options) {
    // The card isn't built here but at each hover event, so it shows the entity's look and what
    // the player knows at that moment.
    auto hover = make<Hover>();
    hover->kind = kind;
    hover->id = id;
    hover->options = options;
    over->on(Fingertip::hoverEvent(), {&showCard, hover});
    over->on("leave", {&hideCard, hover});
}
