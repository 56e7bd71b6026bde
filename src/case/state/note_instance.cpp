/*
 * Keeps the records of a play's notes and saves changes to them. There are two ways to change a
 * note: `giveHint` changes one record and sends it whole, while the functions for the note tree
 * change records in memory only. For a new state of a whole branch,
 * `UserNoteSetAllChildNoteStates` sends just the top note and the state. Answers to single saves
 * are filed by `setNoteInstance`.
 */
#include "case/state/note_instance.h"

#include "case/model/note.h"
#include "case/model/text_entity.h"
#include "core/report.h"

namespace {

using Row = NoteInstance;
// `dateDiscovered` is named only in the last place, so it is read from the download and never
// sent.
constexpr SavedColumn<Row> columns[] = {
    {&Row::caseInstanceID, {"caseInstanceID", "caseInstanceID", "caseInstanceID", "caseInstanceID"}},
    {&Row::noteID, {"noteID", "noteID", "noteID", "noteID"}},
    {&Row::knownToSleuths, {"knownToSleuths", "knownToSleuths", "knownToSleuths", "knownToSleuths"}},
    {&Row::isHidden, {"isHidden", "isHidden", "isHidden", "isHidden"}},
    {&Row::textState, {"textState", "textState", "textState", "textState"}},
    {&Row::hintLevel, {"hintLevel", "hintLevel", "hintLevel", "hintLevel"}},
    {&Row::dateDiscovered, {LEFT_OUT, LEFT_OUT, LEFT_OUT, "dateDiscovered"}, SentAs::time},
};

// Tells a missing record from a hidden note: `isShown` alone returns false for both, and a gap in
// the records would pass unnoticed.
bool isShownOrRaises(const Text& noteID) {
    if (!Row::noteDictionary.has(noteID))
        throw Error("The play has no record of the note " + noteID.str() + ".");
    return Row::isShown(noteID);
}

} // namespace

// `echoVariable` is also used by `UserNoteSetAllChildNoteStates::applyAlways`, so a new name here
// changes what both calls expect in the answer.
const RecordKind<Row> NoteInstance::kind = {
    .entityType = TextEntity::NOTES,
    .id = &Row::noteID,
    .play = &Row::caseInstanceID,
    .columns = columns,
    .phpFile = "user/userNoteInstanceUpdate.php",
    .systemCall = "noteInstanceUpdate",
    .echoVariable = "noteInstanceArray",
    .storeEcho = setNoteInstance,
};

void NoteInstance::readSection(const Json& rows) { kind.fill(noteDictionary, rows); }

void NoteInstance::setNoteInstance(const Ref<NoteInstance>& row) {
    // The date must be copied before `add`, which puts the new record in the old one's place.
    if (auto old = getNoteInstanceByID(row->noteID)) row->dateDiscovered = old->dateDiscovered;
    noteDictionary.add(row->noteID, row);
}

bool NoteInstance::isShown(const Text& noteID) {
    auto row = getNoteInstanceByID(noteID);
    return row && row->knownToSleuths && !row->isHidden;
}

// Leaves `isHidden` alone, so a hidden note stays out of sight even when known. The walk ends at
// the first parent without a record: those done before it stay known, and the rest are not
// touched.
void NoteInstance::makeMakeNoteKnown(const Text& noteID) {
    auto row = getNoteInstanceByID(noteID);
    if (!row) return;
    row->knownToSleuths = true;
    for (const auto& parent : Note::findParentNotes(Note::getNoteById(noteID))) {
        row = getNoteInstanceByID(parent->noteID);
        if (!row) return;
        row->knownToSleuths = true;
    }
}

void NoteInstance::makeMakeNoteUnknown(const Text& noteID) {
    if (auto row = getNoteInstanceByID(noteID)) row->knownToSleuths = false;
}

void NoteInstance::noteSetStateForAllChildNotes(const Text& noteID, int textState) {
    guarded("Data.NoteInstance", "noteSetStateForAllChildNotes", [&] {
        // The note itself gets the state even if the player doesn't see it; only the notes below
        // are filtered. It is also changed first, so it keeps the new state if a missing record
        // ends the walk below.
        getNoteInstanceByID(noteID)->textState = textState;
        for (const auto& note : Note::findChildNote(Note::getNoteById(noteID), isShownOrRaises))
            getNoteInstanceByID(note->noteID)->textState = textState;
    });
}

void UserNoteSetAllChildNoteStates::build(const Text& noteID, int textState) {
    savesEntity(TextEntity::NOTES, noteID);
    sent = {{"caseInstanceID", play}, {"noteID", noteID}, {"textState", textState}};
}

// Only checks the answer, because the game's records were changed before the call. If the server has refused
// the call, the answer has no notes, and `json` throws an Error, which appears in the log.
void UserNoteSetAllChildNoteStates::applyAlways(Answer& answer) { answer.json(Row::kind.echoVariable); }

// The count must go up before the save is made from this record: from 1, the call sends 2. Unlike
// `MediaInstance::countShowing`, this changes the record at once, without waiting for the answer.
void NoteInstance::giveHint() {
    ++hintLevel;
    make<UserNoteInstanceUpdate>(*this)->runServerCall();
}
