/*
 * Keeps what sets one list apart from another in the table `kinds`, where ListKind::of finds the
 * entry for a kind. The entry's `rows` function turns records of the story and the play into rows,
 * and its `pick` function later receives one of these rows and opens or selects what it stands
 * for. Lists that depend on a further choice, such as a sort order or a type of location, get
 * their rows from functions in ListedRows instead. Rows hold copies of names taken when they are
 * built, so they must be built again to show a change. Picks use only a row's id and kind, never
 * its label.
 */
#include "play/entities/list_kinds.h"

#include "case/model/case_events.h"
#include "case/model/case_relations.h"
#include "case/model/clue.h"
#include "case/model/help_topic.h"
#include "case/model/introduction_entity.h"
#include "case/model/item.h"
#include "case/model/map/location.h"
#include "case/model/map/location_types.h"
#include "case/model/note.h"
#include "case/model/person.h"
#include "case/state/carrying.h"
#include "case/state/clue_instance.h"
#include "case/state/entity_unlock.h"
#include "case/state/location_instance.h"
#include "case/state/note_instance.h"
#include "case/state/person_instance.h"
#include "case/state/player_notes.h"
#include "play/chapters/briefing_screen.h"
#include "play/conversation/known_relations.h"
#include "play/conversation/people_screen.h"
#include "play/entities/entity_list.h"
#include "play/entities/texts.h"
#include "play/inventory/inventory_screen.h"
#include "play/journal/event_timeline.h"
#include "play/main_screen_dynamic.h"
#include "play/map/location_marker.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "play/ui/texts.h"
#include "sleuths/model/case_hooks.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/common_texts.h"

using namespace ListedRows;

namespace {

using PlayUI::storyText;
using Kind = TextEntity;
using Node = AnalyticsConstants;

// --- rows ---

// Returns a row for each entity in `records` that the player knows and for which `passes` returns true. The
// row's label is the name that the entity has now.
template <class Records, class Field, class Test>
ListRows knownOf(int kind, const Records& records, Field id, Test passes) {
    // `id` is a pointer to the member that holds the record's id, because each class names that
    // member differently. `passes` runs only for entities that the player knows. The rows come in
    // the order of `records` and leave `kind` at 0, so callers sort them.
    ListRows rows;
    for (const auto& record : records)
        if (isKnown(kind, (*record).*id) && passes(*record))
            rows.push_back({record->shownName(), (*record).*id});
    return rows;
}

// The test for lists that want every known entity. It takes the base class, so it serves people,
// items and events alike.
bool any(const Entity&) { return true; }

ListRows people() { return byLabel(knownOf(Kind::PERSON, Person::personDict, &Person::personID, any)); }

ListRows peopleHere() {
    return byLabel(knownOf(Kind::PERSON, Person::personDict, &Person::personID,
                           [](const Person& person) { return PeopleScreen::isHere(person.personID); }));
}

// Items and topics share one dictionary, so `topicFlag` has to keep the topics out of the
// inventory.
ListRows carried() {
    return byLabel(knownOf(Kind::ITEM, Item::itemsDictionary, &Item::itemID, [](const Item& item) {
        return !item.topicFlag && Carrying::isCarried(item.itemID);
    }));
}

// Takes items and topics together, as the title of this list says. A click opens either of them as
// a TOPIC.
ListRows topics() { return byLabel(knownOf(Kind::ITEM, Item::itemsDictionary, &Item::itemID, any)); }

ListRows events() {
    return byLabel(knownOf(Kind::EVENT, CaseEvents::TheCurrentEventsDict, &CaseEvents::eventId, any));
}

// Returns the notes of the story, and below them those that the player has written.
ListRows notes() {
    ListRows rows;
    // Only notes at the top level get a row: those whose parent is "0". A note below another note
    // is left out, even if it is shown.
    for (const auto& note : Note::noteDictionary)
        if (note->parentNoteID == "0" && NoteInstance::isShown(note->noteID))
            rows.push_back({note->name(), note->noteID});
    // Sort before the player's notes are added. Sorting the whole list at the end would mix them
    // with the notes of the story.
    rows = byLabel(std::move(rows));
    // These rows keep the order that playerNotes gave them but get a new label. They also carry
    // the kind of their entity, while the rows of the story's notes leave it at 0.
    for (const ListRow& row : playerNotes(Kind::NONE))
        rows.push_back({TextIDs::getText(TextIDs::Notepadfor) + " " + EntityKinds::nameOf(row.kind, row.id),
                        row.id, row.kind});
    return rows;
}

ListRows relations() {
    ListRows rows;
    for (const auto& relation : CaseRelations::PeopleRelationsDict)
        if (isKnown(Kind::PERSONRELATION, relation->personRelationID))
            rows.push_back({KnownRelations::describe(*relation, storyText(relation->sourcetextID) +
                                                                    TextIDs::getText(TextIDs::IsRelatedTo) +
                                                                    storyText(relation->targettextID))
                                .title,
                            relation->personRelationID});
    // The sort uses the finished titles, not the names in the relation's record.
    return byLabel(std::move(rows));
}

// Returns the pages of the story's help. They are in the story's order if there are fewer than ten. Otherwise
// page 10 comes before page 2, because the numbers are compared as texts.
ListRows helpTopics() {
    auto all = HelpTopic::helpDictionary.all();
    std::ranges::stable_sort(all, {}, [](const auto& topic) { return textOf(topic->helpOrder); });
    ListRows rows;
    // There is no test with isKnown here: every help topic gets a row.
    for (const auto& topic : all) rows.push_back({storyText(topic->nameID), topic->id});
    return rows;
}

// Returns an entity's name: its own name if `name` is `&EntityWithLooks::name`, or the name that the player
// sees now if `name` is `&EntityWithLooks::shownName`. Unset if there is no such entity, and for some kinds,
// such as relations.
Text nameOf(int kind, const Text& id, Text (EntityWithLooks::*name)() const) {
    // Notes go first because their name comes from Note itself, so `name` makes no difference for
    // them.
    if (kind == Kind::NOTES) return Note::GetNameByNoteID(id);
    // Relies on the numbers of the kinds: those above CLUE are not looked up and give an unset
    // text. Check this line when a kind is added or renumbered.
    const auto entity = kind <= Kind::CLUE ? Kind::getEntity(kind, id) : nullptr;
    return entity ? ((*entity).*name)() : Text();
}

// Uses the entity's own name, not the one that the player sees now. If nameOf finds no name, the
// note counts as one about the story.
Text subjectOf(const Notes& note) {
    const Text name =
        note.entityType == Kind::PERSONRELATION
            ? EntityKinds::peopleOfRelation(note.entityID, TextIDs::getText(TextIDs::NotesOfRelationship))
            : nameOf(note.entityType, note.entityID, &EntityWithLooks::name);
    return name.isSet() ? name : TextIDs::getText(TextIDs::Story);
}

// --- picks ---

template <int kind> void openWindow(const ListRow& row) {
    // The kind is a template argument because lists of a single kind leave `row.kind` at 0. Each
    // instance is also a plain function, as `ListKind::pick` requires.
    Global::mainScreenDynamic->addEntityDisplay(row.id, kind);
}

void selectPerson(const ListRow& row) { PeopleScreen::personSelected(row.id); }

void selectItem(const ListRow& row) { InventoryScreen::itemSelected(row.id); }

void switchEvent(const ListRow& row) {
    // The timeline is reached through the open list, and only the list of events has one. So this
    // pick fits no other entry of the table.
    MainScreenDynamic::opened<EntityList>()->timeline->switchEvents(row.id);
}

void showInBriefing(const ListRow& row) {
    // Does nothing if the briefing is no longer open. The row's kind is passed on because this
    // list mixes several kinds.
    if (auto briefing = MainScreenDynamic::opened<BriefingScreen>())
        briefing->displayStoryEntity(row.kind, row.id);
}

void openPlayerNote(const ListRow& row) {
    // Packs kind and id into the single id that a window takes: a row of kind 3 with the id "12"
    // opens "3;12".
    Global::mainScreenDynamic->addEntityDisplay(textOf(row.kind) + ";" + row.id, Kind::PLAYERNOTE);
}

// clang-format off
constexpr ListKind::Report
    PEOPLE_BUILT{&Node::Dellbrine_Case_Map_Screen_Entity_List_People_Entity_List, "LISTper"},
    PERSON_PICKED{&Node::Dellbrine_Case_Map_Screen_Entity_List_People_Entity_List_View_Person_Context_Display, "CNTXTperson"};

// The values follow the order of the fields in ListKind. Give each kind one entry, because the
// search stops at the first match. An empty report `{}` has a null node, so nothing is sent. Where
// `rows` is null, a function in ListedRows supplies the rows; most of these take an argument,
// which `rows` has no place for.
constexpr ListKind kinds[] = {
    {Kind::PERSON, TextIDs::People, Kind::PERSON, true, CASE_CLOSEPEOPLE, people,
     PEOPLE_BUILT, PERSON_PICKED, openWindow<Kind::PERSON>},
    {Kind::PEOPLEINLOCATION, TextIDs::People, Kind::PERSON, true, CASE_CLOSEPEOPLE, peopleHere,
     PEOPLE_BUILT, PERSON_PICKED, selectPerson},
    {Kind::LOCATION, TextIDs::Location, Kind::LOCATION, true, CASE_CLOSELOCATIONS, nullptr,
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Location_Entity_List, "LISTloc"}, {}, nullptr},
    {Kind::ITEM, TextIDs::Inventory, Kind::ITEM, false, CASE_CLOSEITEMS, carried,
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Item_Entity_List, "LISTitem"},
     {&Node::Dellbrine_Case_Inventory_Screen_View_Item_Context_Display, "CNTXTitem"}, selectItem},
    {Kind::TOPIC, TextIDs::TopicsAndItems, Kind::TOPIC, true, CASE_CLOSETOPICS, topics,
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Topic_Entity_List, "LISTtopic"},
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Topic_Entity_List_View_Topic_Context_Display, "CNTXTtopic"},
     openWindow<Kind::TOPIC>},
    {Kind::EVENT, TextIDs::Event, Kind::EVENT, false, CASE_CLOSEEVENTS, events,
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Event_Entity_List, "LISTevent"}, {}, switchEvent},
    {Kind::CLUE, TextIDs::Clue, Kind::CLUE, true, CASE_CLOSECLUE, nullptr,
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Clue_Entity_List, "LISTclue"},
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Clue_Entity_List_View_Clue_Context_Display, "CNTXTclue"},
     openWindow<Kind::CLUE>},
    {Kind::PERSONRELATION, TextIDs::PeopleRelation, Kind::PERSONRELATION, false, CASE_STATE_MAX, relations,
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Person_Relation_Entity_List, "LISTloc"}, {},
     openWindow<Kind::PERSONRELATION>},
    {Kind::NOTES, TextIDs::Notes, Kind::NOTES, true, CASE_CLOSENOTES, notes, {}, {}, openWindow<Kind::NOTES>},
    {Kind::PLAYERNOTE, TextIDs::Notes, Kind::NOTES, true, CASE_CLOSENOTES, nullptr,
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Notes_Entity_List, "LISTnote"},
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Notes_Entity_List_View_Note_Context_Display, "CNTXTnote"},
     openPlayerNote},
    {Kind::INTRODUCTION, TextIDs::StartingInformation, Kind::INTRODUCTION, false, CASE_STATE_MAX, nullptr,
     {}, {}, showInBriefing},
    {Kind::HELP, TextIDs::HelpTopics, Kind::HELP, true, CASE_STATE_MAX, helpTopics,
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Help_Entity_List, "LISThelp"},
     {&Node::Dellbrine_Case_Map_Screen_Entity_List_Help_Entity_List_View_Help_Context_Display, "CNTXTclue"},
     openWindow<Kind::HELP>},
};
// clang-format on

constexpr std::pair<int, TextID> playerNoteTitles[] = {
    {Kind::PERSON, TextIDs::PersonNotes},
    {Kind::LOCATION, TextIDs::LocationNotes},
    {Kind::ITEM, TextIDs::ItemNotes},
    {Kind::TOPIC, TextIDs::TopicNotes},
    {Kind::EVENT, TextIDs::EventNotes},
    {Kind::CLUE, TextIDs::ClueNotes},
    {Kind::PERSONRELATION, TextIDs::PersonRelationNotes},
    {Kind::STORY, TextIDs::CaseNotes},
};

} // namespace

const ListKind& ListKind::of(int kind) {
    // The entries are constants that last as long as the program, so a caller may keep a pointer
    // to the result.
    auto row = std::ranges::find(kinds, kind, &ListKind::kind);
    if (row == std::end(kinds)) throw Error("There is no list of entities of kind " + textOf(kind).str());
    return *row;
}

ListRows ListedRows::byLabel(ListRows rows) {
    // Rows with equal labels keep the order in which they came, so a list doesn't shuffle them
    // when it is drawn again.
    std::ranges::stable_sort(rows, {}, &ListRow::label);
    return rows;
}

ListRows ListedRows::clues(bool isByName) {
    // A clue has to be known and also meant for the notebook.
    ListRows rows = knownOf(Kind::CLUE, Clue::clueDictionary, &Clue::id,
                            [](const Clue& clue) { return !clue.noNoteBook; });
    if (isByName) return byLabel(std::move(rows));
    // Compare the dates as texts. This works because each has 14 digits.
    std::ranges::stable_sort(rows, std::greater(), [](const ListRow& row) -> const Text& {
        // std::greater puts the larger text first: of two dates that differ only in their last
        // digit, 1 and 2, the one with 2 is on top. Clues with the same date stay in the order of
        // the dictionary.
        return ClueInstance::getClueInstanceByID(row.id)->dateDiscoveredId;
    });
    return rows;
}

ListRows ListedRows::locations(const Text& typeID) {
    ListRows rows;
    // Looks only at the assigned type. Whether a location is hidden or a room is checked just for
    // the list of all locations below.
    for (const auto& row : LocationAssignedTypes::locationAssignedTypesDictionary)
        if (row->locationTypeID == typeID)
            rows.push_back({Location::getLocationNameByID(row->locationID), row->locationID});
    if (typeID == ALL_LOCATIONS)
        for (const auto& location : Location::locationDictionary) {
            const Text& id = location->locationID;
            const auto inPlay = LocationInstance::getLocationInstanceById(id);
            // Leaves out locations without an instance in this play, hidden ones and rooms. The
            // marker's code stands behind the name, so the sort by label still goes by the name
            // first.
            if (inPlay && !inPlay->isHidden && !location->isRoomLocation)
                rows.push_back({location->shownName() + LocationMarker::entitiesAtLocationTextCode(id), id});
        }
    return byLabel(std::move(rows));
}

ListRows ListedRows::playerNotes(int kind) {
    ListRows rows;
    // A note whose text is empty gets no row, so it disappears from the list once the player has
    // cleared it.
    for (const auto& note : Notes::noteDict)
        if (note->sleuthInstanceID == Global::sleuthToPlayAs->sleuthInstanceId && !note->playerText.empty() &&
            (kind == Kind::NONE || kind == note->entityType))
            rows.push_back(
                {subjectOf(*note) + " " + TextIDs::getText(TextIDs::Note), note->entityID, note->entityType});
    return byLabel(std::move(rows));
}

std::optional<TextID> ListedRows::titleOfPlayerNotes(int kind) {
    for (const auto& [noted, title] : playerNoteTitles)
        if (noted == kind) return title;
    return {};
}

ListRows ListedRows::introduced() {
    ListRows rows;
    for (const auto& row : IntroductionEntity::IntroductionEntitiesDictionary) {
        // Keeps only the entries for the introduction of the played sleuth. They are not sorted
        // afterwards, since the order of the dictionary is the one to show.
        if (row->IntroductionID != Global::sleuthToPlayAs->introductionID) continue;
        // An entry of kind PEOPLEINLOCATION names a person, so the name is looked up under PERSON.
        // The row itself keeps the original kind, which showInBriefing hands to the briefing.
        const int kind = row->EntityType == Kind::PEOPLEINLOCATION ? Kind::PERSON : row->EntityType;
        rows.push_back(
            {nameOf(kind, row->EntityID, &EntityWithLooks::shownName), row->EntityID, row->EntityType});
    }
    return rows;
}
