#include "play/entities/context/notepad.h"

#include "analytics/analytic_data.h"
#include "case/model/journal_action.h"
#include "case/model/texts.h"
#include "case/state/journal_entry.h"
#include "case/state/player_notes.h"
#include "core/control_event.h"
#include "core/global.h"
#include "platform/text_field.h"
#include "play/entities/entity_display.h"
#include "play/entities/entity_list.h"
#include "play/entities/texts.h"
#include "play/main_screen_dynamic.h"
#include "play/map/moves.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "play/ui/texts.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/common_texts.h"
#include "text/reading_size.h"
#include "ui/controls/combo_box.h"

using namespace PlayUI;

namespace {

using Kind = TextEntity;

constexpr std::pair<int, TextID> kindWords[] = {
    {Kind::STORY, TextIDs::Story}, {Kind::PERSON, TextIDs::Person},
    {Kind::EVENT, TextIDs::Event}, {Kind::LOCATION, TextIDs::Location},
    {Kind::ITEM, TextIDs::Item},   {Kind::CLUE, TextIDs::Clue},
    {Kind::TOPIC, TextIDs::Topic}, {Kind::PERSONRELATION, TextIDs::Relation},
    {Kind::NOTES, TextIDs::Note},
};

constexpr std::pair<int, TextID> lists[] = {
    {Kind::NONE, TextIDs::AllNotes},          {Kind::STORY, TextIDs::CaseNotes},
    {Kind::PERSON, TextIDs::PeopleNotes},     {Kind::CLUE, TextIDs::ClueNotes},
    {Kind::ITEM, TextIDs::ItemNotes},         {Kind::TOPIC, TextIDs::TopicNotes},
    {Kind::EVENT, TextIDs::EventNotes},       {Kind::PERSONRELATION, TextIDs::PeopleRelationNotes},
    {Kind::LOCATION, TextIDs::LocationNotes},
};

Text titleOf(int kind, const Text& id) {
    if (kind == Kind::PERSONRELATION)
        return EntityKinds::peopleOfRelation(id, " " + TextIDs::getText(TextIDs::Relationshipto) + " ");
    return kind == Kind::STORY ? EntityKinds::nameOf(kind, id) : Kind::getEntityName(kind, id);
}

} // namespace

Notepad::Notepad() = default;
Notepad::~Notepad() = default;

void Notepad::build(int kind, const Text& id) {
    entityType = kind;
    currentEntityID = id;
    writerID = Global::sleuthToPlayAs->sleuthInstanceId;
    area = make<TextField>(true);
    area->name = "writingArea";
    area->maxLength = 20'000; // at most 60,000 bytes; the server refuses texts of more than 64 KB
    area->on("change", {this, &Notepad::textChanged});
    if (Global::isMobile)
        area->on("click", {this, &Notepad::makeRoomForKeyboard});
    else
        area->on("keyDown", {this, &Notepad::closeAtEscape});
}

void Notepad::draw() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Map_Screen_Context_Display_Note_Context_Display,
                  currentEntityID, "CNTXTnote");
    addHeading();
    const double margin = std::round(0.01 * panel->size.x), top = addKindSelector() + margin;
    const Rect paper{margin, top, panel->size.x - 2 * margin, panel->size.y - margin - top};
    clearDrawing();
    drawRect(paper, {.fill = 0xFFFFFF, .line = 0});
    // Make the letters as large as those of the font NORMAL, or LARGE if the player has chosen large text.
    area->setStyle({.size = readingSize(TextLibrary::NORMAL) == TextLibrary::NORMAL ? 17.0 : 24.0});
    area->resize(paper.width, paper.height);
    put(*this, area, paper.x, paper.y);
    if (!Global::isMobile) Global::stage->setFocus(area);
}

void Notepad::addHeading() {
    Text heading = TextIDs::getText(TextIDs::Notepadfor);
    for (const auto& [kind, word] : kindWords)
        if (kind == entityType)
            heading += " " + TextIDs::getText(word) + ": " + titleOf(kind, currentEntityID);
    const double x = std::round(0.03 * panel->size.x);
    const double room = panel->topBarEnd() - 2 * x;
    const bool fits = font(TextLibrary::LARGE, 0xFFFFFF)->getTextBoundaries(heading).width <= room;
    auto line = printedLine(heading, font(fits ? TextLibrary::LARGE : TextLibrary::NORMAL, 0xFFFFFF), room);
    put(*this, line, x, std::round((panel->topBarHeight() - line->height()) / 2))->name = "title";
}

// Adds a box with kinds of notes, such as notes about people. When the player chooses a kind, the list of
// these notes opens. Returns the lower edge of the box.
//
// While the menus in the corners of the screen are switched off, there is no box, because the list would
// close the conversation, for example.
double Notepad::addKindSelector() {
    const double y = panel->topBarHeight() + 4, height = std::round(1.5 * TextLibrary::font()->lineHeight());
    if (Global::mainScreenDynamic->mainOverlay->areButtonsDisabled()) return y;
    auto box = make<ComboBox>(std::round(0.01 * panel->size.x), y, std::max(0.3 * panel->size.x, 230.0),
                              height, nullptr, std::min(275.0, panel->size.y - y - height));
    box->name = "notesKind";
    for (const auto& [kind, words] : lists) box->addOption(TextIDs::getText(words), textOf(kind));
    box->on(ControlEvent::OPTION_CHANGE, {this, &Notepad::selectEntityChanged});
    // Let the player go on typing. On a phone, this would open the keyboard.
    if (!Global::isMobile) box->on("listClosed", {Global::stage, &Stage::setFocus, area});
    addChild(box);
    return y + height;
}

void Notepad::selectEntityChanged(ControlEvent& event) {
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(
        make<EntityList>(Kind::PLAYERNOTE, int(numberOf(event.selected))));
}

// Moves the panel to the top of a phone's screen, and lets the writing area end above the phone's keyboard,
// which covers the lower half.
void Notepad::makeRoomForKeyboard() {
    panel->setY(panel->size.y - Global::mainScreenDynamic->navBarHeight());
    area->resize(area->width(), stage->stageHeight / 2 - area->y());
}

// Closes the notepad when the player presses Escape while typing. Cancels the event, or the stage would also
// react to it.
void Notepad::closeAtEscape(KeyEvent& event) {
    if (event.keyCode != Key::ESCAPE) return;
    event.cancel();
    panel->closeContextControl();
}

// --- the note ---

Ref<Notes> Notepad::note() const { return Notes::about(entityType, currentEntityID, writerID); }

// Saves the text when the player pauses, because a phone can end the game without warning.
void Notepad::textChanged() {
    constexpr double PAUSE = 1000;
    if (saveTimer) saveTimer->stop();
    saveTimer = after(PAUSE, {this, &Notepad::saveChanges});
}

// Saves the text if it has changed.
void Notepad::saveChanges() {
    const Text before = std::exchange(savedText, area->text());
    if (savedText == before) return;
    sendAnalytics(
        AnalyticsConstants::Dellbrine_Case_Map_Screen_Context_Display_Note_Context_Display_Update_Note,
        currentEntityID, "CNTXTnote");
    if (!note()) Global::logAction(JournalAction::ACTION_NOTE, entityType, currentEntityID);
    Notes::write(entityType, currentEntityID, writerID, savedText);
    if (!before.empty() && !savedText.empty()) return;
    // Show that there is a note now, or none any more.
    if (const auto window = EntityDisplay::shown()) window->drawNoteButton();
    for (int list : {Kind::NOTES, Kind::PLAYERNOTE}) EntityList::resetEntityList(list);
}

// --- opening and closing ---

void Notepad::opened() {
    // Read the note only now: the notepad that was open before may have been about the same entity, and saves
    // its text when it closes.
    if (const auto written = note()) area->setText(written->playerText);
    savedText = area->text();
    Global::stage->on("programEnds", {this, &Notepad::saveChanges});
    // Hide the window from which the player comes, because the notepad would cover only its middle.
    if (const auto window = EntityDisplay::shown()) window->setVisible(false);
}

void Notepad::panelLeft() {
    Global::stage->off("programEnds", {this, &Notepad::saveChanges});
    saveChanges();
    if (const auto window = EntityDisplay::shown()) window->setVisible(true);
}
