#include "play/entities/entity_list.h"

#include "analytics/analytic_data.h"
#include "case/state/in_game_script.h"
#include "core/control_event.h"
#include "core/global.h"
#include "core/report.h"
#include "platform/fingertip.h"
#include "platform/tween.h"
#include "play/entities/context/contextual_dynamic_control.h"
#include "play/entities/entity_display.h"
#include "play/entities/texts.h"
#include "play/journal/event_timeline.h"
#include "play/journal/events_screen.h"
#include "play/main_screen_dynamic.h"
#include "play/map/location_display_module.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "script/switches.h"
#include "text/common_texts.h"
#include "ui/controls/arrow.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/list_box.h"
#include "ui/store/redraw.h"

using namespace PlayUI;

namespace {

constexpr double CORNER = 1.5, CHOICE_LINE = 25;
double choiceHeight() { return Fingertip::widened(CHOICE_LINE); }

OfPlay<Weak<EntityList>> latestList;

double inset() { return Global::mainScreenDynamic->getBorderPlusMainButtonWidth(); }

// Returns whether black letters are easier to read on this colour than white ones.
bool isLight(int colour) {
    return 0.3 * (colour >> 16 & 0xFF) + 0.59 * (colour >> 8 & 0xFF) + 0.11 * (colour & 0xFF) > 0xA0;
}

// Returns whether a list of this kind opens together with the timeline, the inventory or the screen for
// talking to people. These screens hide the panel with the location's name, so the list needn't leave room
// for that panel.
bool hasScreenBeside(int kind) {
    return kind == TextEntity::EVENT || kind == TextEntity::ITEM || kind == TextEntity::PEOPLEINLOCATION;
}

void sendReport(const ListKind::Report& report, AnalyticValue value) {
    if (report.node) sendAnalytics(*report.node, value, report.text);
}

} // namespace

EntityList::EntityList() = default;
EntityList::~EntityList() = default;

void EntityList::build(int entityType, std::optional<int> notesEntityType) {
    listKind = &ListKind::of(entityType);
    CurrentEntityType = entityType;
    isNotesDisplay = notesEntityType.has_value();
    notesKind = notesEntityType.value_or(TextEntity::NONE);
    latestList = this;
}

Ref<EntityList> EntityList::currentInstance() {
    return latestList && latestList->stage && MainScreenDynamic::shown() ? latestList.get() : nullptr;
}

void EntityList::resetEntityList(int kind) {
    if (auto list = currentInstance(); list && list->CurrentEntityType == kind) list->drawAgain();
}

// --- drawing ---

void EntityList::bounds(double width, double height) {
    parentSizeWidth = width;
    parentSizeHeight = height;
    showInformation();
}

void EntityList::showInformation(double width, double height) {
    askedWidth = width;
    askedHeight = height;
    guarded(REPORTER, "showInformation", [&] {
        removeChildren();
        panelBox.width = std::round(width > 0 ? width : WIDTH_SHARE * parentSizeWidth);
        panelBox.height = std::round(height > 0 ? height : HEIGHT_SHARE * parentSizeHeight);
        panelBox.x = X == -1 ? inset() : X;
        panelBox.y = Y == -1 ? std::round((parentSizeHeight - panelBox.height) / 2) : Y;
        // On a low stage, end the list above the panel with the location's name, so that they don't overlap.
        if (LocationDisplayModule::isFlat() && height <= 0 && !hasScreenBeside(CurrentEntityType))
            panelBox.height = std::min(panelBox.height, parentSizeHeight - panelBox.y - 8 -
                                                            LocationDisplayModule::FLAT_HEIGHT);
        panel = put(*this, make<Display>(), panelBox.x, panelBox.y);
        panel->name = "entityList";
        panel->drawRoundRect({0, 0, panelBox.width, panelBox.height}, CORNER,
                             {.fill = int(theme().entityListBodyColour),
                              .opacity = theme().entityListBodyOpacity,
                              .line = int(theme().entityListBorderColour),
                              .lineWidth = 2,
                              .lineOpacity = theme().entityListBorderOpacity});
        addTitleBar();

        const bool hasChoice =
            CurrentEntityType == TextEntity::CLUE || CurrentEntityType == TextEntity::LOCATION;
        const double top = barHeight + (hasChoice ? CHOICE_LINE + choiceHeight() + 2 : 0);
        listBox = make<ListBox>(0.0, top, panelBox.width, panelBox.height - top);
        listBox->on(ControlEvent::OPTION_CHANGE, {this, &EntityList::selectIndexChanged});
        if (CurrentEntityType == TextEntity::EVENT) addTimeline();
        fill();
        sendReport(listKind->built, CurrentEntityType);
        if (currentEntityID != "0") highlight(currentEntityID);
        if (CurrentEntityType == TextEntity::EVENT) highlightCurrentEvent();
        panel->addChildAt(listBox, 0);
        repositionArrows();
    });
}

void EntityList::drawAgain() {
    redrawKeepingInputs(*this, [&] { showInformation(askedWidth, askedHeight); });
}

void EntityList::addTitleBar() {
    const auto ofNotes = ListedRows::titleOfPlayerNotes(notesKind);
    const int colour = EntityKinds::colourOf(ofNotes ? notesKind : listKind->colouredAs);
    auto bar = put(*panel, make<Display>(), 0, 0);
    bar->name = "title";

    const Text title = TextIDs::getText(ofNotes.value_or(listKind->title));
    auto titleFont = font(TextLibrary::NORMAL, isLight(colour) ? 0 : 0xFFFFFF);
    Rect room{0, 0, panelBox.width, 0};
    if (listKind->hasCloseButton) {
        auto close = closeButton({this, &EntityList::closeEntityList});
        put(*panel, close, panelBox.width - close->width(), 0);
        // If a long title would reach the close button, centre it in the space to the left of the button.
        if (titleFont->getTextBoundaries(title).width > room.width - 2 * close->width())
            room.width = close->x();
    }
    const Text lines = titleFont->wrapText(title, room.width - 10);
    barHeight = std::round(std::max(0.1 * panelBox.height, titleFont->getTextBoundaries(lines).height + 6));
    bar->drawRoundRect({0, 0, panelBox.width, barHeight}, CORNER, {.fill = colour, .opacity = 0.8});
    titleFont->printCentered(bar, lines, room.width, barHeight);
}

void EntityList::addChoice(const TextID& label, const std::vector<std::pair<Text, Text>>& options,
                           const Text& chosen, const Callback& onChoice) {
    auto labelFont = font(TextLibrary::NORMAL, theme().entityListTextColour, theme().entityListTextOpacity);
    put(*panel, printedLine(TextIDs::getText(label) + ":", labelFont, panelBox.width - 6), 3, barHeight + 3);
    auto box = make<ComboBox>(0.0, barHeight + CHOICE_LINE, panelBox.width, choiceHeight());
    box->name = "listChoice";
    for (const auto& [words, value] : options) box->addOption(words, value);
    box->setSelectedByValue(chosen);
    box->on(ControlEvent::OPTION_CHANGE, onChoice);
    panel->addChild(box);
}

void EntityList::addTimeline() {
    sendAnalytics(
        AnalyticsConstants::Dellbrine_Case_Map_Screen_Entity_List_Event_Entity_List_View_Event_Screen,
        currentEntityID, "EVENTgoto");
    auto area = put(*this, make<Display>(), panelBox.right(), panelBox.y);
    area->name = "timelineArea";
    const Rect size{0, 0, parentSizeWidth - panelBox.width - 2.25 * inset(), panelBox.height};
    area->drawRect(size, UNSEEN);
    timeline = put(*area, make<EventTimeline>(), 0, 0);
    timeline->bounds(size.width, size.height);
    Global::stage->on("currentEventChange", {this, &EntityList::highlightCurrentEvent});
}

void EntityList::highlightCurrentEvent() {
    if (EventTimeline::currentEvent) highlight(EventTimeline::currentEvent->eventId);
}

void EntityList::entered() {
    if (auto window = EntityDisplay::shown()) window->moveBesideList();
    ContextualDynamicControl::moveBesideList();
    if (CurrentEntityType != TextEntity::EVENT) return;
    keepLocationPanelAway();
    EventsScreen::reveal(EventTimeline::currentEvent);
}

void EntityList::left() {
    Global::stage->off("currentEventChange", {this, &EntityList::highlightCurrentEvent});
    if (CurrentEntityType == TextEntity::LOCATION) endLocationType();
}

void EntityList::fill() {
    switch (CurrentEntityType) {
    case TextEntity::LOCATION:
        return addLocationFilter();
    case TextEntity::INTRODUCTION:
        return fillForBriefing();
    case TextEntity::PLAYERNOTE:
        return showRows(ListedRows::playerNotes(notesKind));
    case TextEntity::CLUE:
        addChoice(TextIDs::SortBy,
                  {{TextIDs::getText(TextIDs::MostRecent), "found"},
                   {TextIDs::getText(TextIDs::Alphabetical), "alph"}},
                  "found", {this, &EntityList::setEntitySortOrder});
        return showRows(ListedRows::clues(false));
    default:
        showRows(listKind->rows());
    }
}

// Fills the list for the briefing, the screen that introduces the story. The rows are sorted by name. Then
// selects the entity that the story introduces first, and shows its details beside the list. If this is a
// relation, selects and shows nothing, because relations have neither a row nor details.
void EntityList::fillForBriefing() {
    const ListRows all = ListedRows::introduced();
    ListRows labelled = all;
    std::erase_if(labelled, [](const ListRow& row) { return !row.label.isSet(); });
    showRows(ListedRows::byLabel(std::move(labelled)));
    if (all.empty()) return;
    highlight(all.front().id, all.front().kind);
    listKind->pick(all.front());
}

void EntityList::showRows(ListRows newRows) {
    rows = std::move(newRows);
    listBox->clearOptions();
    // Clear the selection: the list box remembers it as a place in `rows`, and another row is there now.
    listBox->selectNothing();
    for (int place = 0; const ListRow& row : rows) listBox->addOption(row.label, textOf(place++));
    if (rows.empty() && CurrentEntityType != TextEntity::INTRODUCTION)
        listBox->addOption(TextIDs::getText(TextIDs::NoInformation), {});
}

void EntityList::selectItemInList(const Text& id) {
    currentEntityID = id;
    highlight(id);
}

void EntityList::highlight(const Text& id, int kind) {
    auto row =
        std::ranges::find_if(rows, [&](const ListRow& each) { return each.id == id && each.kind == kind; });
    if (row == rows.end()) return;
    listBox->setSelectedByIndex(size_t(row - rows.begin()));
    listBox->revealSelection();
}

// Adds the arrow with which a tutorial points at the list. The arrow is to the left of the list, at a height
// where it covers no menu button. If there is no room, it is to the right of the list.
void EntityList::repositionArrows() {
    constexpr double LENGTH = 90, HALF_WIDTH = 30;
    if (!Switches::arrows.entityList) return;
    const bool hasRoom = panelBox.x >= LENGTH;
    const double first = panelBox.y + listBox->y() + 20, highest = inset() + HALF_WIDTH;
    const double y =
        hasRoom ? std::clamp(first, highest, std::max(highest, parentSizeHeight - highest)) : first;
    auto arrow = make<Arrow>(int(hasRoom ? panelBox.x : panelBox.right()), int(y),
                             hasRoom ? Arrow::LEFT_OF : Arrow::RIGHT_OF);
    arrow->name = ARROW;
    addChild(arrow);
}

void EntityList::animationCompleted() {
    Global::stage->off("animationCompleted", {this, &EntityList::animationCompleted});
    if (auto tip = Global::stage->childNamed("toolTip")) {
        tip->setVisible(true);
        tween(tip, Property::opacity, 0, 1, 0.75, Easing::strongOut);
    }
}

// --- what the player does ---

void EntityList::selectIndexChanged(ControlEvent& event) {
    if (!event.selected.isSet() || numberOf(event.selected) >= double(rows.size())) return;
    const ListRow row = rows[size_t(numberOf(event.selected))];
    if (isNotesDisplay || (CurrentEntityType == TextEntity::NOTES && row.kind)) return selectNoteID(row);
    if (CurrentEntityType == TextEntity::INTRODUCTION) return listKind->pick(row);
    removeChildNamed(ARROW);
    currentEntityID = row.id;
    if (CurrentEntityType == TextEntity::LOCATION) return selectLocationID(row.id);
    // For a note that the player has written, report no id, but the kind of entity that the note is about.
    sendReport(listKind->picked, CurrentEntityType == TextEntity::PLAYERNOTE ? textOf(row.kind) : row.id);
    listKind->pick(row);
}

void EntityList::selectNoteID(const ListRow& row) {
    ContextualDynamicControl::open(ContextualDynamicControl::NOTES, row.kind, row.id);
}

void EntityList::setEntitySortOrder(ControlEvent& event) {
    showRows(ListedRows::clues(event.selected == "alph"));
    highlight(currentEntityID);
}

void EntityList::closeEntityList() {
    const Ref<EntityList> kept = this;
    Switches::arrows.entityList = false;
    Global::mainScreenDynamic->closeAfterLookUp();
    if (listKind->closeHook < CASE_STATE_MAX) InGameScript::triggerCaseScript(listKind->closeHook);
}
