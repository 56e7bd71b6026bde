#include "play/entities/entity_display.h"

#include "case/model/help_topic.h"
#include "case/model/item.h"
#include "case/model/map/location.h"
#include "case/model/person.h"
#include "case/state/carrying.h"
#include "case/state/in_game_script.h"
#include "case/state/item_instance.h"
#include "case/state/person_instance.h"
#include "case/state/player_notes.h"
#include "core/global.h"
#include "core/report.h"
#include "core/utility_functions.h"
#include "play/conversation/relation_wheel.h"
#include "play/entities/context/contextual_dynamic_control.h"
#include "play/entities/entity_history.h"
#include "play/entities/entity_list.h"
#include "play/entities/full_description.h"
#include "play/entities/hint_panel.h"
#include "play/entities/note_tree.h"
#include "play/entities/texts.h"
#include "play/journal/event_timeline.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/framed_panel.h"
#include "play/ui/story_pages.h"
#include "play/ui/texts.h"
#include "script/commands.h"
#include "script/game_time.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/common_texts.h"
#include "ui/controls/arrow.h"
#include "ui/controls/server_picture.h"
#include "ui/services/audio_controller.h"

using namespace PlayUI;

namespace {

constexpr auto ARROW = "arrow", HINTS = "hintPanel", NOTE_BUTTON = "noteButton", RELATIONS = "relations";
constexpr double GAP = 5, BELOW_TITLE = 20, BUTTON = UIThemeController::CloseButtonSize;

// The entities that the player has seen in an EntityDisplay. All these windows share one history, because a
// click on a link usually opens a new window.
OfPlay<EntityHistory> history;

Text statusOf(const PersonInstance& person) {
    if (person.isHidden == Person::IS_MISSING) return TextIDs::getText(TextIDs::Missing);
    if (person.isHidden == Person::IS_DEAD) return TextIDs::getText(TextIDs::Dead);
    if (person.isHidden == Person::IS_HIDDEN) return TextIDs::getText(TextIDs::Unknown);
    if (Global::sleuthToPlayAs->hideTalkLocation) return "";
    return Location::getLocationNameByID(person.currentLocationID);
}

Text statusOf(const ItemInstance& item) {
    if (item.ishidden == Item::IS_MISSING) return TextIDs::getText(TextIDs::Missing);
    if (item.ishidden == Item::IS_DESTROYED) return TextIDs::getText(TextIDs::Destroyed);
    if (Carrying::isCarried(item)) return TextIDs::getText(TextIDs::InInventory);
    if (item.ishidden == Item::IS_HIDDEN) return TextIDs::getText(TextIDs::Unknown);
    return Location::getLocationNameByID(item.currentlocationid);
}

Text statusOf(int kind, const Text& id) {
    if (auto person = PersonInstance::getPersonInstanceById(id); person && kind == TextEntity::PERSON)
        return statusOf(*person);
    if (kind != TextEntity::ITEM && kind != TextEntity::TOPIC) return "";
    const auto item = ItemInstance::getItemInstanceByID(id);
    // The status of an item says where the item is, or that it is missing, for example. Topics are stored as
    // items, too, but they have no status, because they are at no location.
    return item && !Item::getItemById(id)->topicFlag ? statusOf(*item) : "";
}

Text textOf(int kind, const Text& id) {
    if (kind == TextEntity::NOTES) return NoteTree::textOf(id);
    return fullDescription(kind, id, EntityKinds::descriptionOf(kind, id).linked, DescribedIn::window);
}

} // namespace

double EntityDisplay::leftEdgeFor(double width) {
    const double spare = Global::stage->stageWidth - width;
    const auto list = EntityList::currentInstance();
    // Put the window in the middle if no list is open. Do the same if the list is only a column of a wider
    // screen, such as the inventory: a window beside the column could cover the buttons of that screen.
    if (!list || list->name != MainOverlayDynamic::SUB_DISPLAY) return std::round(spare / 2);
    return std::round(std::clamp(list->rightEdge() + GAP, spare / 2, std::max(spare / 2, spare)));
}

EntityDisplay::EntityDisplay() = default;
EntityDisplay::~EntityDisplay() = default;

void EntityDisplay::build(double width, double height, const Text& id, int kind) {
    name = MainOverlayDynamic::ENTITY_WINDOW;
    ContextualDynamicControl::closeNotepad();
    after(0, {this, &EntityDisplay::seen});
    setEntity(kind, id);
    bounds(width, height);
}

void EntityDisplay::bounds(double width, double height) {
    const auto hints = as<HintPanel>(childNamed(HINTS));
    removeChildNamed(HINTS);
    frameWidth = std::round(std::max(0.5 * width, MIN_WIDTH));
    frameHeight = std::round(std::max(0.45 * height, MIN_HEIGHT));
    const double top = Global::mainScreenDynamic->navBarHeight();
    moveTo(leftEdgeFor(frameWidth), std::round((Global::stage->stageHeight - frameHeight) / 2 - top));
    createInterface();
    if (hints) addHints(hints->noteID);
}

void EntityDisplay::moveBesideList() {
    const auto hints = as<HintPanel>(childNamed(HINTS));
    removeChildNamed(HINTS);
    setX(leftEdgeFor(frameWidth));
    if (hints) addHints(hints->noteID);
}

void EntityDisplay::setEntity(int kind, const Text& id) {
    EntityType = kind;
    EntityID = id;
    history.add(kind, id);
    LuaScriptUtility::revealLinks(textOf(kind, id));
}

Ref<EntityDisplay> EntityDisplay::shown() {
    auto screen = MainScreenDynamic::shown();
    return screen ? as<EntityDisplay>(screen->mainOverlay->childNamed(MainOverlayDynamic::ENTITY_WINDOW))
                  : nullptr;
}

// --- drawing ---

void EntityDisplay::createInterface() {
    removeChildNamed(ARROW);
    if (frame) frame->removeFromParent();
    frame =
        make<FramedPanel>(frameWidth, frameHeight, Ground{theme().tutorialBackgroundImage, 0x333333, 0.05});
    frame->name = "frame";
    addChildAt(frame, 0);
    frame->castShadow();
    guarded(REPORTER, "createInterface", [&] {
        addHistoryButtons();
        addTitle();
        if (EntityType == TextEntity::NOTES) {
            frame->addChild(make<NoteTree>(*this, EntityID, Point{frameWidth, frameHeight}, titleBox,
                                           bottomOf(frame->childNamed("backButton"))));
            return;
        }
        const double pictureEnd = addPicture();
        const auto button = addRelationsOrTimelineButton();
        addDescription(std::max(pictureEnd, button ? rightOf(button) : 0));
    });
    auto close = closeButton({this, &EntityDisplay::closeClicked});
    put(*frame, close, frameWidth - contentInset() - close->width(), contentInset());
    drawNoteButton();
}

void EntityDisplay::drawNoteButton() {
    using Panel = ContextualDynamicControl;
    frame->removeChildNamed(NOTE_BUTTON);
    const SleuthInstance& sleuth = *Global::sleuthToPlayAs;
    // Players can't write about neighbourhoods, for example.
    const bool canBeNoted = EntityType <= TextEntity::PERSONRELATION || EntityType == TextEntity::NOTES;
    if (sleuth.hideMainNoteButton || !canBeNoted) return;
    // The list of topics also shows items. Open the same note there as in the inventory.
    const auto item = EntityType == TextEntity::TOPIC ? Item::getItemById(EntityID) : nullptr;
    const int kind = item && !item->topicFlag ? TextEntity::ITEM : EntityType;
    const auto note = Notes::about(kind, EntityID, sleuth.sleuthInstanceId);
    const bool isWritten = note && !note->playerText.empty();
    auto button =
        pictureButton(isWritten ? theme().notesImageActive : theme().notesImage, theme().notesImageActive,
                      BUTTON, {&Panel::open, Panel::NOTES, kind, EntityID, false},
                      {TextIDs::getText(isWritten ? TextIDs::EditNote : TextIDs::CreateNewNote)});
    button->name = NOTE_BUTTON;
    put(*frame, button, frameWidth - contentInset() - 2 * BUTTON - GAP, contentInset());
}

double EntityDisplay::contentInset() const { return frameThickness() + GAP; }

void EntityDisplay::addHistoryButtons() {
    double x = contentInset();
    for (int direction : {EntityHistory::BACK, EntityHistory::FORWARD}) {
        auto button = history.button(direction, {this, &EntityDisplay::historyClicked, direction});
        x = rightOf(put(*frame, button, x, frameThickness() + 10)) + GAP;
    }
    titleBox.x = x;
}

// Adds the entity's name. Beside the name of a person or an item can be their location, or a word such as
// "Missing". Below the name of an event is its time. Texts that would reach the buttons in the upper right
// corner are cut.
void EntityDisplay::addTitle() {
    constexpr double BEFORE_STATUS = 15, HINT_BUTTON = 42;
    const Text words = EntityKinds::nameOf(EntityType, EntityID), status = statusOf(EntityType, EntityID);
    const auto statusFont = font(TextLibrary::NORMAL, 0xFFFFFF, 180 / 255.0);
    const double room = frameWidth - contentInset() - 2 * (BUTTON + GAP) - titleBox.x;
    const double beside = EntityType == TextEntity::NOTES ? HINT_BUTTON
                          : status.empty()                ? 0
                                           : BEFORE_STATUS + statusFont->getTextBoundaries(status).width;
    auto titleFont = font(TextLibrary::XLARGE, EntityKinds::inkOf(EntityType));
    if (titleFont->getTextBoundaries(words).width + beside > room)
        titleFont = font(TextLibrary::LARGE, EntityKinds::inkOf(EntityType));

    auto title =
        put(*frame, printedLine(words, titleFont, room - std::min(beside, room / 3)), titleBox.x, 10);
    title->name = "title";
    title->setShadows({TITLE_SHADOW});
    // Leave as much height for a small title as for a large one. Otherwise the content below would move up
    // against the buttons for back and forward.
    const double band = font(TextLibrary::XLARGE, 0)->lineHeight();
    title->setY(10 + std::round((band - titleFont->lineHeight()) / 2));
    titleBox = {titleBox.x, 10, title->width(), band};

    if (!status.empty()) {
        auto line = printedLine(status, statusFont, room - titleBox.width - BEFORE_STATUS);
        line->name = "status";
        put(*frame, line, titleBox.right() + BEFORE_STATUS,
            titleBox.bottom() - GAP - statusFont->lineHeight());
    }
    if (EntityType == TextEntity::EVENT) {
        auto timeFont = font(TextLibrary::NORMAL, EntityKinds::inkOf(EntityType));
        // The time is below the buttons, so it may use their room, too.
        put(*frame,
            printedLine(GameTime::getDateStringForEvent(EntityID, 1, 1), timeFont, room + 2 * (BUTTON + GAP)),
            titleBox.x, titleBox.bottom())
            ->name = "time";
    }
}

// Adds the picture and returns its right edge, or 0 if the entity has no picture.
double EntityDisplay::addPicture() {
    const Text path = EntityKinds::largePictureOf(EntityType, EntityID);
    if (!path.isSet()) return 0;
    // In a high and narrow window, the width limits the picture, so that the text beside it has enough room.
    const double side =
        std::round(std::min((EntityType == TextEntity::EVENT ? 0.55 : 0.6) * frameHeight, 0.45 * frameWidth));
    auto picture =
        put(*frame, make<ServerPicture>(path, side, side), contentInset(), titleBox.bottom() + BELOW_TITLE);
    picture->name = "picture";
    picture->drawRect({0, 0, side, side},
                      {.fill = int(theme().personBkgrdColour), .opacity = theme().personBkgrdOpacity});
    picture->addButtonsOf(EntityType, EntityID);
    return contentInset() + side;
}

// Adds the button that leads from a person to their relations, or from an event to the timeline. Returns an
// empty reference if there is no such button.
Ref<Display> EntityDisplay::addRelationsOrTimelineButton() {
    if (Global::mainScreenDynamic->mainOverlay->areButtonsDisabled()) return {};
    const SleuthInstance& sleuth = *Global::sleuthToPlayAs;
    Ref<Button> button;
    if (EntityType == TextEntity::PERSON && !sleuth.hidePersonRelationButton) {
        button = pictureButton(theme().peopleRelationsButtonActive, theme().peopleRelationsButton, 50,
                               {this, &EntityDisplay::peopleRelationOnClick},
                               {TextIDs::getText(TextIDs::PersonRelations), ToolTipData::RIGHT});
        button->name = "relationsButton";
    } else if (EntityType == TextEntity::EVENT && !sleuth.hideSubNoteTimeButton) {
        button = pictureButton(theme().eventImage, theme().eventImageActive, 64,
                               {this, &EntityDisplay::eventButtonOnClick},
                               {TextIDs::getText(TextIDs::Events), ToolTipData::RIGHT});
        button->name = "timelineButton";
    } else {
        return {};
    }
    put(*frame, button, contentInset(), frameHeight - contentInset() - button->height());
    if (EntityType == TextEntity::PERSON && Switches::arrows.entityWindow.contains(RELATIONS))
        put(*this, make<Arrow>(int(button->x() + button->width() / 2), int(button->y()), Arrow::ABOVE), 0, 0)
            ->name = ARROW;
    return button;
}

// Adds the description. It begins to the right of `left`, which is the right edge of the picture or button,
// or 0 if there is neither.
void EntityDisplay::addDescription(double left) {
    const Text text = textOf(EntityType, EntityID);
    if (!UtilityFunctions::parseDefaultText(text)) return;
    const double x = left > 0 ? left + GAP : frameThickness() + 10, y = titleBox.bottom() + BELOW_TITLE;
    const Rect box{x, y, frameWidth - frameThickness() - 10 - x, frameHeight - contentInset() - y};
    frame->addChild(
        pagesIn(box, EntityKinds::descriptionOf(EntityType, EntityID).textID, text, {.opacity = 0.95}));
}

// --- hints ---

void EntityDisplay::openHintControl(const Text& noteID) {
    const bool isHintOpen = bool(childNamed(HINTS));
    removeChildNamed(HINTS);
    const auto panel = addHints(noteID);
    if (!isHintOpen) panel->slideIn();
}

Ref<HintPanel> EntityDisplay::addHints(const Text& noteID) {
    auto panel = put(*this, make<HintPanel>(noteID, frameWidth, frameHeight), frameWidth, 0);
    panel->name = HINTS;
    // Move the window to the left if there is no room for the hint panel beside it, and move it back when
    // this panel is closed.
    panel->on("removedFromStage", {this, &Display::setX, x()});
    setX(std::min(x(), Global::stage->stageWidth - frameWidth - panel->panelWidth));
    return panel;
}

void EntityDisplay::showNewHint(const Text& noteID) {
    for (const auto& child : frame->children())
        if (auto tree = as<NoteTree>(child)) tree->updateHintCount(noteID);
    if (auto panel = as<HintPanel>(childNamed(HINTS)); panel && panel->noteID == noteID)
        openHintControl(noteID);
}

// --- buttons ---

void EntityDisplay::historyClicked(int direction) {
    if (!history.go(direction)) return;
    setEntity(history.at()->kind, history.at()->id);
    createInterface();
}

void EntityDisplay::peopleRelationOnClick() { RelationWheel::open(EntityID); }

void EntityDisplay::eventButtonOnClick() {
    const auto screen = Global::mainScreenDynamic;
    // If a script has ended the story while this window was open, close the window and don't open the
    // timeline.
    if (!MainScreenDynamic::shownUnlessEnded()) return screen->removeEntityDisplay();
    auto list = make<EntityList>(TextEntity::EVENT);
    screen->clearAboveSlot();
    EventTimeline::currentEvent = CaseEvents::getEventById(EntityID);
    list->selectItemInList(EntityID);
    screen->addNewSubDisplayToOverlay(list);
}

void EntityDisplay::closeIfSeen() {
    if (isSeen) Global::mainScreenDynamic->removeEntityDisplay();
}

void EntityDisplay::closeClicked() {
    AudioController::StopSound("voice");
    Switches::arrows.entityWindow.erase(RELATIONS);
    Global::mainScreenDynamic->removeEntityDisplay();
}
