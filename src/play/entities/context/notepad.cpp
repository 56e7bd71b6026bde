#include "play/entities/context/notepad.h"

#include "analytics/analytic_data.h"
#include "case/model/journal_action.h"
#include "case/model/texts.h"
#include "case/state/journal_entry.h"
#include "case/state/player_notes.h"
#include "core/control_event.h"
#include "core/global.h"
#include "play/entities/entity_list.h"
#include "play/entities/texts.h"
#include "play/main_screen_dynamic.h"
#include "play/map/moves.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "play/ui/texts.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/common_texts.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/text_area.h"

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

void Notepad::draw() {
    entityType = panel->entityType;
    currentEntityID = panel->entityToDisplay;
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Map_Screen_Context_Display_Note_Context_Display,
                  currentEntityID, "CNTXTnote");
    if (!area) {
        Global::stage->on("programEnds", {this, &Notepad::panelLeft});
        writerID = Global::sleuthToPlayAs->sleuthInstanceId;
        area = make<TextArea>(0.0, 0.0, panel->size.x, panel->size.y);
        area->name = "writingArea";
        if (const auto written = note()) area->setText(savedText = written->playerText.str());
    }
    addHeading();
    const double margin = std::round(0.01 * panel->size.x), top = addKindSelector() + margin;
    area->resize(panel->size.x - 2 * margin, panel->size.y - margin - top);
    put(*this, area, margin, top);
    if (!note() && !isNoteAskedFor) createNewNote();
}

void Notepad::addHeading() {
    Text heading = TextIDs::getText(TextIDs::Notepadfor);
    for (const auto& [kind, word] : kindWords)
        if (kind == entityType)
            heading += " " + TextIDs::getText(word) + ": " + titleOf(kind, currentEntityID);
    const double x = std::round(0.03 * panel->size.x);
    const double room = panel->topBarEnd() - x;
    const bool fits = font(TextLibrary::LARGE, 0xFFFFFF)->getTextBoundaries(heading).width <= room;
    auto line = printedLine(heading, font(fits ? TextLibrary::LARGE : TextLibrary::NORMAL, 0xFFFFFF), room);
    put(*this, line, x, std::round((panel->topBarHeight() - line->height()) / 2))->name = "title";
}

// Adds a box with kinds of notes, such as notes about people. When the player chooses a kind, the list of
// these notes opens. Returns the lower edge of the box.
double Notepad::addKindSelector() {
    const double y = panel->topBarHeight() + 4, height = std::round(1.5 * TextLibrary::font()->lineHeight());
    auto box = make<ComboBox>(std::round(0.01 * panel->size.x), y, std::max(0.3 * panel->size.x, 230.0),
                              height, nullptr, std::min(275.0, panel->size.y - y - height));
    box->name = "notesKind";
    for (const auto& [kind, words] : lists) box->addOption(TextIDs::getText(words), textOf(kind));
    box->on(ControlEvent::OPTION_CHANGE, {this, &Notepad::selectEntityChanged});
    addChild(box);
    return y + height;
}

void Notepad::selectEntityChanged(ControlEvent& event) {
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(
        make<EntityList>(Kind::PLAYERNOTE, int(numberOf(event.selected))));
}

// --- the note ---

Ref<Notes> Notepad::note() const {
    Ref<Notes> found;
    for (const auto& each : Notes::noteDict)
        if (each->sleuthInstanceID == writerID && each->entityType == entityType &&
            each->entityID == currentEntityID)
            found = each;
    return found;
}

// Creates the note on the server, and then fetches it. Both calls are completed even if the panel is closed
// meanwhile, because a text that the player has typed can be saved only when the note exists.
void Notepad::createNewNote() {
    isNoteAskedFor = true;
    auto call = make<UserCreateNewNote>(entityType, currentEntityID);
    call->whenLost = {this, &Notepad::creationLost};
    call->runServerCall({hold(this), &Notepad::downloadNewNotes});
    Global::logAction(JournalAction::ACTION_NOTE, entityType, currentEntityID);
}

void Notepad::downloadNewNotes() {
    if (!play.isOver()) make<SvrNotesInit>()->runServerCall({hold(this), &Notepad::downloadFinished});
}

void Notepad::downloadFinished() {
    if (hasLeft()) panelLeft();
}

void Notepad::panelLeft() {
    Global::stage->off("programEnds", {this, &Notepad::panelLeft});
    if (area && !play.isOver() && note() && area->text().str() != savedText.str()) saveNote(area->text());
}

void Notepad::saveNote(const Text& text) {
    sendAnalytics(
        AnalyticsConstants::Dellbrine_Case_Map_Screen_Context_Display_Note_Context_Display_Update_Note,
        currentEntityID, "CNTXTnote");
    // Change the record before the server has answered, so that the new text is already there if the player
    // opens the notepad again.
    note()->playerText = savedText = text.str();
    make<UserNotesUpdate>(note()->playerNoteID, savedText)->runServerCall();
}
