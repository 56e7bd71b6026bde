/*
 * Lays out a row with the map's name, the location's name and the buttons, and carries out the
 * clicks on them. The buttons are made first, because the names share the width that they leave;
 * the background and the frame come last, when the row's size is known. The row and the details go
 * by the stored locationID, but the actions for items and people go by where the sleuth is at the
 * time of the click. Those actions need no panel, so a click on the map's marker can start them,
 * too.
 */
#include "play/map/location_display_module.h"

#include "case/model/map/location.h"
#include "case/model/map/map_data.h"
#include "core/global.h"
#include "core/report.h"
#include "platform/fingertip.h"
#include "platform/tween.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/conversation/people_screen.h"
#include "play/entities/context/pick_list.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/location_marker.h"
#include "play/map/moves.h"
#include "play/map/texts.h"
#include "play/ui/hover_card.h"
#include "play/ui/play_ui.h"
#include "play/ui/texts.h"
#include "ui/controls/cursor_control.h"

using namespace PlayUI;

namespace {

constexpr auto REPORTER = "UI.LocationDisplayModule";
constexpr double MARGIN = 10, BUTTON_SIZE = 32, FLAT_BUTTON_SIZE = 44;
constexpr Shadow NAME_SHADOW{.distance = 1, .angle = 45, .blurX = 2, .blurY = 2};

Ref<Display> nameLine(const Text& text, const Ref<TextFont>& textFont, double mostWidth) {
    auto line = make<Display>();
    line->addChild(printedLine(text, textFont, mostWidth));
    line->setShadows({NAME_SHADOW});
    return line;
}

} // namespace

// The width must be stored first, because displayNewLocation() shares it out among the names.
void LocationDisplayModule::build(const Text& shownLocationID, double width) {
    mostWidth = width;
    displayNewLocation(shownLocationID);
}

bool LocationDisplayModule::isFlat() { return Global::stage->stageHeight <= 600; }

// Can be called again for another location. The old content is removed before the lookup, so an
// unknown ID leaves the panel empty.
void LocationDisplayModule::displayNewLocation(const Text& shownLocationID) {
    locationID = shownLocationID;
    removeChildren();
    clearDrawing();
    guarded(REPORTER, "displayNewLocation", [&] {
        const auto location = Location::getLocationByID(locationID);
        if (!location) throw Error("Location Specified Does Not Exist");
        const auto map = MapData::getMapDictionary(location->parentMapID);
        const auto buttons = buttonRow();
        // Of these 50 units, the gaps between three pieces take 10 + 3 * 5 + 5 = 30, which leaves
        // 20 for both sides of the frame.
        double room = mostWidth - buttons->width() - 5 * MARGIN;

        std::vector<Ref<Display>> pieces;
        // The map's name gets at most half of the room, and the location's name gets what is
        // really left. If 400 units are free and the map's name takes 120, the location's name can
        // have 280.
        if (map && map->isPointOfView != "1") {
            pieces.push_back(
                nameLine(map->shownName() + ": ", font(TextLibrary::NORMAL, 0xC390D4), room / 2));
            room -= pieces.back()->width();
        }
        auto place = nameLine(location->shownName(), typewriterFont(TextLibrary::NORMAL, 0x90C3D4), room);
        place->name = "locationName";
        place->on("click", {this, &LocationDisplayModule::showDetails});
        showButtonCursor(place);
        pieces.insert(pieces.end(), {place, buttons});

        const double height = isFlat() ? FLAT_HEIGHT : place->height() + 5 * MARGIN;
        double x = frameThickness() + MARGIN;
        for (const auto& piece : pieces)
            x += put(*this, piece, x, std::round((height - piece->height()) / 2))->width() + MARGIN / 2;
        const double width = x + MARGIN / 2 + frameThickness();
        drawRect({0, 0, width, height}, {.fill = SLATE});
        addChild(frame(width, height));
    });
}

Ref<Display> LocationDisplayModule::buttonRow() {
    // In the flat panel, a button of 44 units in a height of 56 leaves 6 above and below.
    const double size = isFlat() ? FLAT_BUTTON_SIZE : Fingertip::widened(BUTTON_SIZE);
    auto row = make<Display>();
    auto add = [&](const char* buttonName, const Ref<Display>& button) {
        button->name = buttonName;
        // The row's children are counted before the new button joins them, so flat buttons start
        // at 0, 49 and 98.
        return put(*row, button, double(row->children().size()) * (size + MARGIN / 2), 0);
    };
    auto info = add("infoButton", pictureButton(theme().miniInfoButton, theme().miniInfoButtonActive, size,
                                                {this, &LocationDisplayModule::showDetails}));
    showCardOnHover(info, TextEntity::LOCATION, locationID, {.isAbovePointer = true});
    if (LocationMarker::checkForItemEntity(locationID))
        add("takeButton", pulsing(pictureButton(theme().miniTakeButton, theme().miniTakeButtonActive, size,
                                                {&LocationDisplayModule::launchItemScreen},
                                                {TextIDs::getText(TextIDs::TakeItems)}),
                                  theme().entityItemsColour));
    if (LocationMarker::checkForPeopleEntity(locationID))
        add("talkButton", pulsing(pictureButton(theme().miniTalkButton, theme().miniTalkButtonActive, size,
                                                {&LocationDisplayModule::launchPersonScreen},
                                                {TextIDs::getText(TextIDs::Talk)}),
                                  theme().entityPeopleColour));
    return row;
}

// Makes a button glow, and puts it into a holder that pulses. Only the holder's opacity changes, so the glow
// doesn't have to be computed again for each frame.
Ref<Display> LocationDisplayModule::pulsing(const Ref<Display>& button, double glowColour) {
    button->setShadows(
        {{.colour = int(glowColour), .opacity = 0.8, .blurX = 20, .blurY = 20, .strength = 2, .passes = 3}});
    auto holder = make<Display>();
    holder->addChild(button);
    // The pulse runs only while the holder is on the stage. Without the stop on removal, it would
    // restart itself forever, because each round starts the next.
    holder->on("addedToStage", {this, &LocationDisplayModule::pulse, holder});
    holder->on("removedFromStage", {&stopTweens, holder});
    return holder;
}

// Each round fades from 0.8 to 0.5 and then calls this method again, which starts over at 0.8.
void LocationDisplayModule::pulse(const Ref<Display>& display) {
    tween(display, Property::opacity, 0.8, 0.5, 2, Easing::elasticInOut,
          {this, &LocationDisplayModule::pulse, display});
}

void LocationDisplayModule::showDetails() {
    guarded(REPORTER, "showDetails", [&] {
        const Ref<MainScreenDynamic> screen = Global::mainScreenDynamic;
        // Centring on the sleuth needs the map where the sleuth is, so switch to it first if the
        // player is looking at another one.
        if (screen->currentGameMap()->currentMapID != Moves::mapOf(Moves::here())) screen->displayGameMap();
        screen->currentGameMap()->centerOnSleuth();
        screen->addEntityDisplay(locationID, TextEntity::LOCATION);
    });
}

// People come before items: if both are here, this starts the conversation. On false, the marker's
// click goes on to an ordinary move.
bool LocationDisplayModule::useGlowingButton() {
    const bool isSomebodyHere = !ContextualMenuDynamicControl::peopleAtHand().empty();
    if (!isSomebodyHere && !LocationMarker::checkForItemEntity(Moves::here())) return false;
    isSomebodyHere ? launchPersonScreen() : launchItemScreen();
    return true;
}

void LocationDisplayModule::launchItemScreen() {
    if (!LocationMarker::checkForItemEntity(Moves::here())) return;
    // The check above also counts unknown items and those in the rest of the group, but this
    // number counts only known items at exactly this location. It can therefore be 0, for example
    // if the only item is an unknown one in the inn's yard.
    ContextualMenuDynamicControl::open(TextEntity::ITEM, LocationMarker::numOfItemsAtLocation(Moves::here()));
}

void LocationDisplayModule::launchPersonScreen() {
    const auto people = ContextualMenuDynamicControl::peopleAtHand();
    if (people.empty()) return;
    // A single person with small talk to offer is addressed directly. With several people, without
    // small talk, or if guarded() returns false, the screen with the people opens instead.
    if (people.size() == 1 && ConversationDynamic::randomlyGetStartingSmallTalkBaseTalk(people[0]).isSet() &&
        guarded(REPORTER, "launchPersonScreen", [&] { PeopleScreen::talkByButton(people[0]); }))
        return;
    if (auto screen = MainScreenDynamic::shownUnlessEnded()) {
        screen->clearAboveSlot();
        screen->addNewSubDisplayToOverlay(make<PeopleScreen>());
    }
}
