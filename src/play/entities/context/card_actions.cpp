// What the player can do from the card of a location, a person or an item:
//     - go to a location, or to the location of a person or an item
//     - talk to people
//     - take things
//     - open a person's relations
// So far, only tests open these cards. The game opens only the cards of events and notes.
#include "case/model/item.h"
#include "case/model/person.h"
#include "case/state/arrival.h"
#include "case/state/item_instance.h"
#include "case/state/location_instance.h"
#include "case/state/person_instance.h"
#include "core/current_play.h"
#include "play/conversation/people_screen.h"
#include "play/conversation/relation_wheel.h"
#include "play/entities/context/entity_card.h"
#include "play/entities/context/pick_list.h"
#include "play/entities/texts.h"
#include "play/inventory/inventory_screen.h"
#include "play/main_screen_dynamic.h"
#include "play/map/location_marker.h"
#include "play/map/moves.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "play/ui/texts.h"
#include "script/commands/upper_layers.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/controls/arrow.h"

using namespace PlayUI;

namespace {

using PickList = ContextualMenuDynamicControl;
constexpr auto TALK_BUTTON = "titlePersonButton", TAKE_BUTTON = "titleItemButton";

MainScreenDynamic& screen() { return *Global::mainScreenDynamic; }
int peopleHere() { return int(PickList::peopleAtHand().size()); }
int itemsHere() { return LocationMarker::numOfItemsAtLocation(Moves::here()); }
bool isThing(int kind) { return kind == TextEntity::ITEM || kind == TextEntity::TOPIC; }

Text whereIs(int kind, const Text& id) {
    if (kind == TextEntity::LOCATION) return id;
    if (auto item = ItemInstance::getItemInstanceByID(id); item && isThing(kind))
        if (item->ishidden == Item::IS_IN_WORLD && item->knownToSleuths && item->currentlocationid != "0")
            return item->currentlocationid;
    const auto person = PersonInstance::getPersonInstanceById(id);
    if (kind != TextEntity::PERSON || !person || person->isHidden != Person::IS_IN_WORLD ||
        !person->knownToSleuths)
        return {};
    if (PeopleScreen::isHere(id)) return Moves::here();
    const auto place = LocationInstance::getLocationInstanceById(person->currentLocationID);
    return place && !place->isHidden && place->knownToSleuths ? place->locationID : Text();
}

Text statusOf(int kind, const Text& id, bool areMenusOn) {
    if (auto item = ItemInstance::getItemInstanceByID(id); item && isThing(kind))
        return item->ishidden == Item::IS_MISSING     ? TextIDs::getText(TextIDs::ItemIsMissing)
               : item->ishidden == Item::IS_DESTROYED ? TextIDs::getText(TextIDs::ItemIsDestroyed)
                                                      : "";
    const auto person = PersonInstance::getPersonInstanceById(id);
    if (kind != TextEntity::PERSON || !person || !areMenusOn) return "";
    return person->isHidden == Person::IS_MISSING ? TextIDs::getText(TextIDs::PersonIsMissing)
           : person->isHidden == Person::IS_DEAD  ? TextIDs::getText(TextIDs::PersonIsDead)
                                                  : "";
}

} // namespace

// Adds the controls with which the player can go somewhere, talk to people or take things. Adds none of them
// while the menus in the corners of the screen are switched off. Returns where the space for the card's name
// ends.
//
// If the card's person is missing or dead, or if its item is missing or destroyed, also adds a short text
// that says so, such as "MISSING". While the menus are switched off, the card of a person doesn't get this
// text.
double EntityCard::addActions() {
    entityLocation = whereIs(kind(), id());
    const bool areMenusOn = screen().mainOverlay->areButtonsEnabled(),
               isHere = entityLocation == Moves::here();
    double right = panel->topBarEnd() - 0.028 * panel->size.x;
    auto addLine = [&](const Text& words, const Ref<TextFont>& lineFont) {
        auto line = printed(words, lineFont);
        line->name = "locationLine";
        right = putInBar(line, right - line->width())->x();
        return line;
    };
    if (const Text status = statusOf(kind(), id(), areMenusOn); !status.empty())
        addLine(status, typewriterFont(TextLibrary::NORMAL, 0xFFFFFF));
    if (!areMenusOn) return right;

    const bool isLocation = kind() == TextEntity::LOCATION;
    if (const Text words = locationLine(); !words.empty()) {
        auto line = addLine(words, isLocation ? font(TextLibrary::NORMAL, 0xFFFFFF) : titleFont());
        line->mouseEnabled = true;
        line->on("enter", {this, &EntityCard::locationTextHovered, line});
        line->on("leave", {this, &EntityCard::locationTextOffHover, line});
        line->on("click", {this, &EntityCard::entityImageClick});
    }
    if (kind() == TextEntity::PERSON) addRelationButton();
    return !isLocation ? right : isHere ? addTitleButtons(right) : addCounters(right);
}

Text EntityCard::locationLine() {
    if (!entityLocation.isSet() || kind() == TextEntity::TOPIC) return "";
    if (entityLocation == Moves::here())
        return kind() == TextEntity::PERSON ? TextIDs::getText(TextIDs::Talk)
               : kind() == TextEntity::ITEM ? TextIDs::getText(TextIDs::Take)
                                            : "";
    return kind() == TextEntity::LOCATION && PickList::isSleuthInScene() ? ""
                                                                         : TextIDs::getText(TextIDs::Goto);
}

// Opens the people panel or the inventory, and selects the card's person or item there. Does nothing if
// `entityLocation` isn't the sleuth's location, or while the menus in the corners of the screen are switched
// off.
void EntityCard::openScreenOfPlace() {
    if (entityLocation != Moves::here() || screen().mainOverlay->areButtonsDisabled()) return;
    if (kind() == TextEntity::PERSON) {
        auto people = make<PeopleScreen>();
        people->setSelectedPerson(id());
        screen().addNewSubDisplayToOverlay(people);
    } else if (kind() == TextEntity::ITEM) {
        auto inventory = make<InventoryScreen>();
        inventory->setSelectedItem(id());
        screen().addNewSubDisplayToOverlay(inventory);
    }
}

double EntityCard::addCounters(double right) {
    for (const auto& [counted, count] :
         {std::pair(TextEntity::PERSON, LocationMarker::numOfPeopleAtLocation(id())),
          {TextEntity::ITEM, LocationMarker::numOfItemsAtLocation(id())}}) {
        if (count == 0) continue;
        auto box = make<Display>();
        auto number = printed(textOf(count), font(TextLibrary::NORMAL, EntityKinds::colourOf(counted)));
        const Rect size{0, 0, 1.5 * number->width(), number->height()};
        box->drawRect(size, {.fill = 0x333333, .line = 0});
        putInMiddle(*box, number, size);
        right = putInBar(box, right - 1.5 * size.width)->x();
    }
    return right;
}

double EntityCard::addTitleButtons(double right) {
    auto add = [&](const char* buttonName, const char* arrow, const Ref<Button>& button) {
        button->name = buttonName;
        right = putInBar(button, right - button->width())->x() - 4;
        if (Switches::arrows.contextPanel.contains(arrow))
            put(*this, make<Arrow>(int(button->x() + button->width() / 2), 0, -135), 0, 0)->name = "arrow";
    };
    const auto& t = theme();
    const double size = isFull() ? 64 : 32;
    if (peopleHere() > 0)
        add(TALK_BUTTON, "talk",
            pictureButton(isFull() ? t.talkImage : t.miniTalkButton,
                          isFull() ? t.talkImageActive : t.miniTalkButtonActive, size,
                          {this, &EntityCard::talkToPeople}, {TextIDs::getText(TextIDs::TalkToPeople)}));
    if (itemsHere() > 0)
        add(TAKE_BUTTON, "take",
            pictureButton(isFull() ? t.takeImage : t.miniTakeButton,
                          isFull() ? t.takeImageActive : t.miniTakeButtonActive, size,
                          {this, &EntityCard::showItems}, {TextIDs::getText(TextIDs::PickUpItem)}));
    return right;
}

void EntityCard::addRelationButton() {
    auto button = pictureButton(theme().peopleRelationsButtonActive, theme().peopleRelationsButton,
                                isFull() ? 50 : 40, {this, &EntityCard::peopleRelationOnClick},
                                {TextIDs::getText(TextIDs::PersonRelations), ToolTipData::RIGHT});
    put(*this, button, panel->size.x - 10 - button->width(), panel->topBarHeight() + 10)->name =
        "relationsButton";
}

// --- the location line ---

void EntityCard::locationTextHovered(Display* line) {
    const int colour = EntityKinds::colourOf(entityLocation == Moves::here() ? kind() : TextEntity::LOCATION);
    line->setShadows({{.colour = colour, .opacity = 0.75, .blurX = 2, .blurY = 2, .strength = 2}});
}

void EntityCard::locationTextOffHover(Display* line) { line->setShadows({}); }

void EntityCard::entityImageClick() {
    if (entityLocation == Moves::here()) {
        if (kind() == TextEntity::PERSON) PickList::open(TextEntity::PERSON, peopleHere(), id());
    } else if (kind() == TextEntity::ITEM) {
        goToItem();
    } else if (auto place = LocationInstance::getLocationInstanceById(entityLocation);
               place && !place->isHidden) {
        PickList::open(TextEntity::LOCATION, 1, entityLocation);
    }
}

// Moves the sleuth to the item's location. No script of the story runs for this move.
void EntityCard::goToItem() {
    arriveAt(*Global::sleuthToPlayAs, entityLocation);
    screen().removeSubDisplayOfOverlay();
    make<ContextualDynamicControl>(ContextualDynamicControl::ENTITY, TextEntity::LOCATION, entityLocation)
        ->show();
}

// --- the buttons ---

// Opens a list of people at the sleuth's location, unless the talk script of the first person in this list
// cancels the talk. So this script runs before the player has chosen anybody. It can run a second time if the
// player then chooses this person.
void EntityCard::talkToPeople() {
    const auto people = PickList::peopleAtHand();
    if (people.empty()) return;
    PeopleScreen::runTalkScript(*PersonInstance::getPersonInstanceById(people.front()),
                                {this, &EntityCard::postTalkConditions});
}

void EntityCard::postTalkConditions() {
    if (Switches::action.stopTalkConversation || Switches::action.cancelTalkMessageBox) return;
    PickList::open(TextEntity::PERSON, peopleHere());
}

void EntityCard::showItems() {
    if (itemsHere() > 0) PickList::open(TextEntity::ITEM, itemsHere());
}

void EntityCard::entityHovered(Display* button) {
    entityOffHover(button);
    auto badge = put(*button, make<Display>(), 0, 0);
    badge->name = "count";
    badge->drawCircle({10, 10}, 10, {.fill = 0x333333, .opacity = 0.9, .line = 0xFFFFFF, .lineOpacity = 0.5});
    const int count = button->name == TALK_BUTTON ? peopleHere() : itemsHere();
    putInMiddle(*badge, printed(textOf(count), font(TextLibrary::SMALL, 0xFFFFFF)), {0, 0, 20, 20});
}

void EntityCard::peopleRelationOnClick() { RelationWheel::open(id()); }

void EntityCard::haveConversation() {
    screen().clearControlsFromOverlay();
    UpperLayers::openConversation(id());
}
