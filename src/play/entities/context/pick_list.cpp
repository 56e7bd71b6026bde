/*
 * Builds a small box of rows, one for each person or location, with a button that starts a
 * conversation or goes to the place. `open` hands a new list to the main screen; `build` stacks
 * the rows with `addRow`, which passes on the lower edge reached so far, and then wraps them with
 * `boxAroundRows`. The rows must come first, because their total height decides whether the box
 * gets a scroll bar. The button of a row leads to `haveConversation` or `goToLocation`.
 */
#include "play/entities/context/pick_list.h"

#include "case/model/map/location.h"
#include "case/model/map/map_data.h"
#include "case/model/person.h"
#include "case/state/person_instance.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/report.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/conversation/people_screen.h"
#include "play/entities/texts.h"
#include "play/inventory/inventory_screen.h"
#include "play/main_screen_dynamic.h"
#include "play/map/moves.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "play/ui/texts.h"
#include "text/common_texts.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;

namespace {

using PickList = ContextualMenuDynamicControl;
constexpr auto REPORTER = "UI.ContextualMenuDynamicControl";
constexpr double WIDTH = 275, ROW = 50, PICTURE = 48, MARGIN = 10;
// A list that is higher than this has a scroll bar, because a phone has no room for more. The last visible
// row is usually cut in half, so that the player sees that there are more rows.
constexpr double LONGEST = 7.5 * ROW;

} // namespace

void PickList::open(int kind, int entityCount, const Text& onlyID) {
    if (auto screen = MainScreenDynamic::shown())
        screen->addNewContextMenuControl(make<PickList>(kind, onlyID), entityCount);
}

std::vector<Text> PickList::peopleAtHand() {
    std::vector<Text> ids;
    for (const auto& person : PersonInstance::InstancePeopleDict)
        if (PeopleScreen::isHere(person->personID) && person->isHidden == Person::IS_IN_WORLD)
            ids.push_back(person->personID);
    return ids;
}

bool PickList::isSleuthInScene() {
    // If there is no map for the place, the answer is false, so `addRow` still gives a location
    // its button.
    const auto map = MapData::getMapDictionary(Moves::mapOf(Moves::here()));
    return map && (map->isPointOfView == "1" || map->isPointOfView == "2");
}

void PickList::build(int kind, const Text& onlyID) {
    guarded(REPORTER, "drawContents", [&] {
        if (kind == TextEntity::ITEM) {
            Global::mainScreenDynamic->clearAboveSlot();
            Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<InventoryScreen>());
        }
        // For ITEM the inventory is open by now, and this list stays empty, as it does for any
        // other kind without rows.
        if (kind != TextEntity::PERSON && kind != TextEntity::LOCATION) return;
        rows = make<Display>();
        double length = 0;
        // `length` is the lower edge of the last row, and so also the y of the next one. If no row
        // could be added it stays 0, and the box holds just the close button.
        if (onlyID.isSet())
            length = addRow(kind, onlyID, length);
        else if (kind == TextEntity::PERSON)
            for (const Text& id : peopleAtHand()) length = addRow(kind, id, length);
        addChild(boxAroundRows(length));
    });
}

Ref<Display> PickList::boxAroundRows(double length) {
    // If there is a scroll bar, put the close button above the rows, so that the button doesn't cover the
    // bar. On a phone, always put the button there, because it is larger.
    const bool scrolls = length > LONGEST;
    const double closeSize = Global::isMobile ? UIThemeController::CloseButtonSize : 16,
                 top = Global::isMobile || scrolls ? closeSize : MARGIN,
                 width = WIDTH + (scrolls ? Scrollbar::SCROLLBAR_WIDTH : 0);
    auto box = make<Display>();
    box->drawRect({0, 0, width, top + std::min(length, LONGEST) + MARGIN},
                  {.fill = SLATE, .line = DULL_BRASS, .lineWidth = 2});
    if (scrolls)
        put(*box, make<ScrolledList>(width, LONGEST), 0, top)->addRow(rows, length);
    else
        put(*box, rows, 0, top);
    auto close = pictureButton(theme().closeButton, theme().closeButtonActive, closeSize,
                               {this, &PickList::closeMainSprite}, {TextIDs::getText(TextIDs::Close)});
    close->closesWindow = true;
    // The button is added after the rows, so that it lies on top where they overlap.
    put(*box, close, width - closeSize, 0)->name = "closeButton";
    return box;
}

// Adds the row for a person or a location, and returns its lower edge. The row has the entity's own name and
// picture, even if a script has given the entity another look.
double PickList::addRow(int kind, const Text& id, double y) {
    const auto entity = TextEntity::getEntity(kind, id);
    // An unknown id takes no room: the next row starts at the same y, without a gap.
    if (!entity) return y;
    const Text path = EntityKinds::pathOrStandIn(kind, kind == TextEntity::PERSON
                                                           ? as<Person>(entity)->graphicFilePath
                                                           : as<Location>(entity)->displayImageFilePath);
    put(*rows, make<ServerPicture>(path, PICTURE, PICTURE, ServerPicture::Meanwhile::nothing), 2, y);
    // A long name wraps at 123.75, so it ends before x = 182, left of the button, which is 77 wide
    // and starts at 188. A name that wraps to more than 50 in height makes the whole row higher.
    auto title = printed(entity->name(), font(TextLibrary::SMALL, EntityKinds::inkOf(kind)), 0.45 * WIDTH);
    const double height = std::max(ROW, title->height());
    put(*rows, title, PICTURE + MARGIN, std::round(y + (height - title->height()) / 2));
    // People can be talked to anywhere, but a location in a scene gets a row without a button.
    if (kind == TextEntity::PERSON || !isSleuthInScene()) {
        // On a phone the button is 40 high whatever the row; elsewhere it is half the row, so 25
        // for a plain one.
        auto button = actionButton(kind, id, Global::isMobile ? 0.8 * ROW : height / 2);
        put(*rows, button, WIDTH - MARGIN - button->width(), std::round(y + (height - button->height()) / 2))
            ->name = id;
    }
    return y + height;
}

Ref<Display> PickList::actionButton(int kind, const Text& id, double height) {
    const bool isTalk = kind == TextEntity::PERSON;
    const Tip tip{TextIDs::getText(isTalk ? TextIDs::HaveConversation : TextIDs::GoToLocation) + ".",
                  ToolTipData::RIGHT};
    auto button = textButton(TextIDs::getText(isTalk ? TextIDs::Talk : TextIDs::Goto), 0.28 * WIDTH, height,
                             {this, isTalk ? &PickList::haveConversation : &PickList::goToLocation, id}, tip,
                             TextLibrary::SMALL);
    // A person without any small talk to start with keeps the row, but the button can't be
    // pressed. The test of `isTalk` comes first, so that the id of a location is never looked up
    // as a person's.
    if (isTalk && !ConversationDynamic::randomlyGetStartingSmallTalkBaseTalk(id).isSet())
        button->disableButton();
    return button;
}

void PickList::haveConversation(const Text& personID) {
    PeopleScreen::talkByButton(personID);
    removeFromParent();
}

void PickList::goToLocation(const Text& locationID) {
    // The script hook runs before anything is closed. If it returns no screen, the sleuth stays
    // where they are. Otherwise the overlay is emptied first, and then the move begins.
    const auto screen = MainScreenDynamic::runHook(CASE_PREDYNGO);
    if (!screen) return;
    screen->removeSubDisplayOfOverlay();
    screen->clearControlsFromOverlay();
    Moves::goAndCentre(locationID);
}

void PickList::takeItem(const Text& itemID) {
    // The script runs while the item hasn't been taken yet.
    InGameScript::triggerCaseScript(CASE_PREDYNTAKE);
    InventoryScreen::takeItem(itemID);
    removeFromParent();
}
