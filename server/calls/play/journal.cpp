// The journal and the player's own notes. Both are the whole party's, whichever sleuth wrote a line.
#include "server/calls/play/play.h"

namespace server {

namespace {

// Oldest first.
Rows linesOf(const Play& play, const char* kind) {
    Rows rows = play.all(kind);
    std::erase_if(rows, [&](const Record& row) {
        return !play.story.has(std::stoi(row.at("entityType")), row.at("entityID"));
    });
    return rows;
}

Rows journalOf(const Play& play) {
    Rows lines = linesOf(play, JOURNAL_LINE);
    for (Record& line : lines) line["timeStamp"] = onPlayersClock(line["timeStamp"]);
    return lines;
}

// Who writes about what.
Record newLine(const Play& play) {
    const int entityType = play.number("entityType");
    return {{"caseInstanceID", play.id},
            {"sleuthInstanceID", play.sleuthRow("sleuthInstanceID")},
            {"entityType", std::to_string(entityType)},
            {"entityID", play.thing(entityType, "entityID")}};
}

FormVariables newJournalEntry(const Request& request) {
    const Play play(request);
    Record line = newLine(play);
    line["journalEntryID"] = request.database.newNumber(JOURNAL_LINE);
    line["timeStamp"] = timeNow();
    for (const char* key : {"journalActionID", "order"}) line[key] = std::to_string(play.number(key));
    play.save(JOURNAL_LINE, line["journalEntryID"], line);
    return {{"journalEntriesArray", jsonOf(journalOf(play))}};
}

FormVariables written(const Play& play, Record note) {
    note["playerText"] = play.request["playerText"];
    note["lastEdited"] = timeNow();
    play.save(PLAYER_NOTE, note["playerNoteID"], note);
    // An echo spells the play in its own way.
    note.erase("caseInstanceID");
    note["caseinstanceid"] = play.id;
    return {{"playerNotesArray", jsonTextsOf({note})}};
}

FormVariables newPlayerNote(const Request& request) {
    const Play play(request);
    Record note = newLine(play);
    note["playerNoteID"] = request.database.newNumber(PLAYER_NOTE);
    return written(play, note);
}

FormVariables editPlayerNote(const Request& request) {
    const Play play(request);
    play.sleuthRow("sleuthInstanceID");
    auto note = play.find(PLAYER_NOTE, request["playerNoteID"]);
    if (!note) throw Refused("The play has no such note.");
    return written(play, *note);
}

FormVariables getPlayerNotes(const Request& request) {
    const Play play(request);
    play.sleuthRow("sleuthInstanceID");
    return {{"playerNotesArray", jsonOf(linesOf(play, PLAYER_NOTE))}};
}

constexpr Operation operations[] = {
    {"user/newJournalEntry.php", "newJournalEntry", Session::user, newJournalEntry},
    {"user/newPlayerNotes.php", "newPlayerNote", Session::user, newPlayerNote},
    {"user/editPlayerNotes.php", "editPlayerNote", Session::user, editPlayerNote},
    {"init/PlayerNotesInit.php", "getPlayerNotes", Session::user, getPlayerNotes},
};

} // namespace

void addJournalAndNotes(const Play& play, Sections& document) {
    document["JournalEntries"] = journalOf(play);
    document["Notes"] = linesOf(play, PLAYER_NOTE);
}

constinit const std::span<const Operation> playJournalOperations = operations;

} // namespace server
