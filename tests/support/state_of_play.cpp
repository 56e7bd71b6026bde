/*
 * Flattens a running play into one sorted map from names to texts, and lists the differences
 * between two such maps. Tables that describe their own columns go through one template, which
 * takes each name from the column's request key. Chapters, rapport, questions, the journal, notes
 * and the sleuths are added by hand, mostly through `addID`, which treats "0" and empty as absent.
 * The global registries are read at the moment of the call and the values are kept as text, so
 * later play doesn't alter a map that was taken earlier.
 */
#include "tests/support/state_of_play.h"

#include "case/state/case_state_instance.h"
#include "case/state/chapter_instance.h"
#include "case/state/clue_instance.h"
#include "case/state/event_instances.h"
#include "case/state/item_instance.h"
#include "case/state/journal_entry.h"
#include "case/state/location_instance.h"
#include "case/state/map_instance.h"
#include "case/state/media_instance.h"
#include "case/state/note_instance.h"
#include "case/state/person_instance.h"
#include "case/state/player_notes.h"
#include "case/state/rapport.h"
#include "case/state/relation_instances.h"
#include "case/state/saved_locally.h"
#include "case/state/script_flag.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

// Adds the fields of `records` that the game sends to the server when it saves a record, and gets back from
// the server when the play is continued. Leaves out all other fields.
template <class T, Repeated repeated> void add(StateOfPlay& state, const Registry<T, repeated>& records) {
    // A column that is newly added to `kind.columns` with both keys is included without a change
    // here.
    for (const auto& record : records)
        for (const auto& field : T::kind.columns) {
            const char* key = field.keys[size_t(Spelling::request)];
            if (!key || !field.keys[size_t(Spelling::document)]) continue;
            // `kind.id` is a pointer to a member, so each record type decides which of its fields
            // is the id.
            const std::string id = ((*record).*T::kind.id).str();
            // Unlike `addID`, this also stores "0" and empty values.
            state[T::kind.systemCall + (" " + id + " ") + key] = field.sent(*record).str();
        }
}

// Adds an id to the state. Leaves out "0" and the empty text, which both mean that there is none.
void addID(StateOfPlay& state, const Text& name, const Text& id) {
    // `changesOf` reads a missing name as empty, so a value that goes from "0" to empty, or back,
    // is no change.
    if (!id.empty() && id != "0") state[name.str()] = id.str();
}

// Names the rows by their place in the order, not by the chapter's id. If another chapter takes
// the second place, "chapter 2" has a changed value.
void addChapters(StateOfPlay& state) {
    for (const auto& row : ChapterInstance::chapterInstanceDict) {
        const Text name = "chapter " + row->orderID;
        addID(state, name, row->chapterID);
        addID(state, name + " next", row->nextchapterID);
        addID(state, name + " intro", row->currentIntroState);
        addID(state, name + " outro", row->currentOutroState);
        addID(state, name + " condition", row->currentConditionalState);
        addID(state, name + " card", row->currentScreenState);
    }
}

void addParty(StateOfPlay& state) {
    for (const auto& member : Global::getGameSleuths()) {
        const Text name = "sleuth " + member->sleuthInstanceId;
        addID(state, name + " place", member->locationId);
        addID(state, name + " unlocked", textOf(member->isUnlocked));
        addID(state, name + " hidden", textOf(member->isHidden));
        addID(state, name + " carries more", textOf(member->maxCarryAdjust));
    }
    // `sleuthToPlayAs` must be set before a state is taken, because it is dereferenced here.
    const SleuthInstance& played = *Global::sleuthToPlayAs;
    addID(state, "played", played.sleuthInstanceId);
    addID(state, "theme", played.currentCaseThemeID);
    addID(state, "talks show", played.conversationShowHideState);
    for (int hook = 0; hook < CASE_STATE_MAX; ++hook)
        addID(state, "hook " + textOf(hook), played.hookStates[size_t(hook)]);
    // Each `FLAG` line in the included list becomes one pair here. The casts to `Text` and `bool`
    // give all pairs the same type, which a braced list in a loop needs.
    for (const auto& [control, flag] : {
#define FLAG(field, control) std::pair(Text(control), bool(played.field)),
#include "core/hide_flags.inc"
#undef FLAG
         })
        addID(state, "hides " + control, textOf(int(flag)));
    // Leave out these two. They aren't saved, because each map sets them as it needs.
    state.erase("hides sub_locationDirectory");
    // Erasing a name does nothing if the flag is off, because `addID` then hasn't added it.
    state.erase("hides sub_centerOnSleuth");
}

} // namespace

StateOfPlay stateOfPlay() {
    StateOfPlay state;
    add(state, ClueInstance::clueDictionary);
    add(state, EventInstances::InstanceEventsDict);
    add(state, ItemInstance::itemInstanceDictionary);
    add(state, LocationInstance::InstanceLocationDict);
    add(state, MapInstance::mapInstanceDict);
    add(state, MediaInstance::mediaInstanceDictionary);
    add(state, NoteInstance::noteDictionary);
    add(state, PersonInstance::InstancePeopleDict);
    add(state, RelationInstances::RelationInstanceDict);
    add(state, ScriptFlagInstance::scriptInstanceDictionary);
    for (const auto& row : CaseStateInstance::caseStateInstanceDict) {
        const Text name = CaseStateInstance::getCaseStateInstanceDictKey(row->EntityType, row->EntityID);
        addID(state, "state of " + name, row->CurrentState);
        addID(state, "look of " + name, row->CurrentLookID);
    }
    // A rapport of 0 is left out, so a new row that still has 0 doesn't count as a change.
    for (const auto& row : SleuthInstancePeopleRapport::sleuthInstancePeopleRapportDictionary)
        addID(state, "rapport with " + row->personID, textOf(row->currentRapport));
    // The row itself means that the question was asked. The "1" only gives the name a value that
    // isn't left out.
    for (const auto& row : SleuthInstanceQuestion::sleuthInstanceQuestionsDictionary)
        addID(state, "asked " + row->questionID, "1");
    // Written without `addID`, so that an entry whose entity is "0" still shows up as a change.
    for (const auto& line : JournalEntry::journalEntriesDictionary)
        state["journal " + line->journalEntryID.str()] = line->entityID.str();
    for (const auto& note : Notes::noteDict) addID(state, "note " + note->playerNoteID, note->playerText);
    for (const char* pending : {"date", "day", "month"}) addID(state, pending, LocalPlayData::read(pending));
    addChapters(state);
    addParty(state);
    return state;
}

// Both maps are taken by value, because the comparison adds missing names to each of them. A
// question that was asked in between gives "asked 7 was  and is 1". The lines are sorted by name,
// as the map is.
std::vector<std::string> changesOf(StateOfPlay before, StateOfPlay after) {
    // The loop below only goes through `before`, so without this it would miss names that are new
    // in `after`. `try_emplace` leaves the values of existing names as they are.
    for (const auto& [name, value] : after) before.try_emplace(name);
    std::vector<std::string> changes;
    for (const auto& [name, value] : before)
        if (const std::string& found = after[name]; found != value)
            changes.push_back(name + " was " + value + " and is " + found);
    return changes;
}
