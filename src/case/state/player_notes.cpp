#include "case/state/player_notes.h"

#include "core/columns.h"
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
    auto note = recordOf(row, columns);
    note->caseInstanceID = row[playKey].text();
    if (note->playerNoteID.isSet()) Notes::setNote(note);
}

Variables idsOf(const SleuthInstance& sleuth) {
    return {{"caseInstanceID", sleuth.caseInstanceId}, {"sleuthInstanceID", sleuth.sleuthInstanceId}};
}

// The queue for all calls about the player's notes. They are sent one after the other: otherwise, an old list
// of notes could arrive after the answer to a save, and undo the change.
constexpr auto QUEUE = "the player's notes";

} // namespace

Ref<Notes> Notes::about(int entityType, const Text& entityID, const Text& sleuthInstanceID) {
    Ref<Notes> found;
    for (const auto& note : noteDict)
        if (note->sleuthInstanceID == sleuthInstanceID && note->entityType == entityType &&
            note->entityID == entityID)
            found = note;
    return found;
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
    saves = ofPlay(QUEUE);
    sent = idsOf(*Global::sleuthToPlayAs);
}

void SvrNotesInit::applyAlways(Answer& answer) { Notes::readSection(answer.json("playerNotesArray")); }

void PlayerNoteSave::savesText(const Text& playerText, const SleuthInstance& sleuth) {
    saves = ofPlay(QUEUE);
    sent = idsOf(sleuth);
    sent.emplace_back("playerText", playerText.isSet() ? playerText : " ");
}

void PlayerNoteSave::applyAlways(Answer& answer) {
    for (const Json& row : rowsOf(answer.json("playerNotesArray"))) storeNote(row, "caseinstanceid");
}

void UserCreateNewNote::build(int entityType, const Text& entityID, const Ref<SleuthInstance>& writer,
                              const Text& playerText) {
    savesText(playerText, *writer);
    sent.insert(sent.end(), {{"entityType", entityType}, {"entityID", entityID}});
}

void UserNotesUpdate::build(const Text& playerNoteID, const Text& playerText) {
    savesText(playerText, *Global::sleuthToPlayAs);
    sent.emplace_back("playerNoteID", playerNoteID);
}
