/*
 * Keeps the notes in `noteDict`, one per entity and sleuth, and sends changed ones to the server.
 * `Notes::write` changes the local record at once, then runs the call that fits: create or update.
 * Rows from the server, whether a whole list or the echo of a save, pass through `storeNote`,
 * which puts a new record under the note's key.
 */
#include "case/state/player_notes.h"

#include "core/columns.h"
#include "core/current_play.h"
#include "core/json_rows.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

constexpr Column<Notes> columns[] = {
    {"playerNoteID", &Notes::playerNoteID}, {"sleuthInstanceID", &Notes::sleuthInstanceID},
    {"playerText", &Notes::playerText},     {"lastEdited", &Notes::lastEdited},
    {"entityType", &Notes::entityType},     {"entityID", &Notes::entityID},
};

// Stores a note that the server has sent. `playKey` is the key of the play's id in `row`: "caseInstanceID" in
// a list of all notes, but "caseinstanceid" in the answer to a save.
void storeNote(const Json& row, const char* playKey) {
    // The play's id isn't among `columns` because its key differs between the messages, so it is
    // read separately.
    auto note = recordOf(row, columns);
    note->caseInstanceID = row[playKey].text();
    if (note->playerNoteID.isSet()) Notes::setNote(note);
}

// For example, type 3, entity "12" and sleuth "7" give "3:12 by sleuth 7". These three fields must
// not change once a note is stored, or it can't be found under its new key.
Text keyOf(int entityType, const Text& entityID, const Text& sleuthInstanceID) {
    return textOf(entityType) + ":" + entityID + " by sleuth " + sleuthInstanceID;
}

} // namespace

void Notes::setNote(const Ref<Notes>& note) {
    noteDict.add(keyOf(note->entityType, note->entityID, note->sleuthInstanceID), note);
}

Ref<Notes> Notes::about(int entityType, const Text& entityID, const Text& sleuthInstanceID) {
    return noteDict.find(keyOf(entityType, entityID, sleuthInstanceID));
}

void Notes::write(int entityType, const Text& entityID, const Text& sleuthInstanceID, const Text& text) {
    auto note = about(entityType, entityID, sleuthInstanceID);
    if (!note) {
        note = make<Notes>();
        note->caseInstanceID = Global::currentCaseInstance;
        note->sleuthInstanceID = sleuthInstanceID;
        note->entityType = entityType;
        note->entityID = entityID;
        // Stored before the server answers, so a second `write` finds this note instead of making
        // another.
        setNote(note);
    }
    note->playerText = text;
    // Until the first echo brings the id, further changes go out as creations too, which the
    // server treats as changes of the text.
    if (note->playerNoteID.isSet())
        make<UserNotesUpdate>(*note)->runServerCall();
    else
        make<UserCreateNewNote>(*note)->runServerCall();
}

std::vector<Ref<Notes>> Notes::getNotesOfKind(int entityType) {
    std::vector<Ref<Notes>> notes;
    for (const auto& note : noteDict)
        if (note->entityType == entityType) notes.push_back(note);
    return notes;
}

void Notes::readSection(const Json& rows) {
    noteDict.clear();
    for (const Json& row : rows) storeNote(row, "caseInstanceID");
}

void SvrNotesInit::build() {
    // The answer replaces all of `noteDict`, so a list that is older than a pending save would
    // drop that save's text.
    waitsForSaves = true;
    sent = {{"caseInstanceID", play}, {"sleuthInstanceID", Global::sleuthToPlayAs->sleuthInstanceId}};
}

void SvrNotesInit::applyAlways(Answer& answer) { Notes::readSection(answer.json("playerNotesArray")); }

void PlayerNoteSave::build(const Notes& note) {
    // Named by entity and sleuth, not by `playerNoteID`, which a new note lacks. So a creation and
    // the update after it count as the same record and stay in order.
    coalesceKey = saves =
        ofPlay("note about " + keyOf(note.entityType, note.entityID, note.sleuthInstanceID));
    sent = {{"caseInstanceID", note.caseInstanceID},
            {"sleuthInstanceID", note.sleuthInstanceID},
            {"playerText", note.playerText.isSet() ? note.playerText : " "}};
}

// Gives a new note its `playerNoteID`, so that the next `write` sends an update.
void PlayerNoteSave::applyEcho(Answer& answer) {
    for (const Json& row : rowsOf(answer.json("playerNotesArray"))) storeNote(row, "caseinstanceid");
}

void UserCreateNewNote::build(const Notes& note) {
    PlayerNoteSave::build(note);
    // The base `build` assigns `sent` as a whole, so it must run before anything is added.
    sent.insert(sent.end(), {{"entityType", note.entityType}, {"entityID", note.entityID}});
}

void UserNotesUpdate::build(const Notes& note) {
    PlayerNoteSave::build(note);
    sent.emplace_back("playerNoteID", note.playerNoteID);
}
