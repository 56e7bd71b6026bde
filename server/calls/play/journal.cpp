// Answers the calls about a play's journal and the player's notes. Both belong to the whole party, whichever
// sleuth has written a line.
#include "server/calls/play/play.h"

#include <algorithm>

namespace server {

namespace {

// Returns the lines of the journal or of the player's notes, the oldest first. Leaves out lines about things
// that the author has removed from the story.
Rows linesOf(const Play& play, const char* kind) {
    Rows rows = play.all(kind);
    std::erase_if(rows, [&](const Record& row) {
        return !play.story.has(std::stoi(row.at("entityType")), row.at("entityID"));
    });
    return rows;
}

Rows journalOf(const Play& play) {
    Rows lines = linesOf(play, JOURNAL_LINE);
    for (Record& line : lines) line["timeStamp"] = toLocalTime(line["timeStamp"]);
    return lines;
}

// Returns a new line for the journal or the notes, with the sleuth who writes it and the thing that it is
// about.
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

FormVariables saveAndAnswer(const Play& play, Record note) {
    note["playerText"] = play.request["playerText"];
    note["lastEdited"] = timeNow();
    play.save(PLAYER_NOTE, note["playerNoteID"], note);
    // Write the name `caseinstanceid` in small letters: in this answer, the game expects it that way.
    note.erase("caseInstanceID");
    note["caseinstanceid"] = play.id;
    return {{"playerNotesArray", jsonTextsOf({note})}};
}

// Creates a note. If the sleuth already has a note about the thing, changes its text instead: the game may
// have missed the answer to its first request, and sent the request again.
FormVariables newPlayerNote(const Request& request) {
    const Play play(request);
    Record note = newLine(play);
    for (const Record& known : play.all(PLAYER_NOTE))
        if (std::ranges::includes(known, note)) return saveAndAnswer(play, known);
    note["playerNoteID"] = request.database.newNumber(PLAYER_NOTE);
    return saveAndAnswer(play, note);
}

FormVariables editPlayerNote(const Request& request) {
    const Play play(request);
    play.sleuthRow("sleuthInstanceID");
    auto note = play.find(PLAYER_NOTE, request["playerNoteID"]);
    if (!note) throw Refused("The play has no such note.");
    return saveAndAnswer(play, *note);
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
