#include "case/state/journal_entry.h"

#include "core/columns.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

constexpr Column<JournalEntry> columns[] = {
    {"journalEntryID", &JournalEntry::journalEntryID},
    {"caseInstanceID", &JournalEntry::caseInstanceID},
    {"sleuthInstanceID", &JournalEntry::sleuthInstanceID},
    {"timeStamp", &JournalEntry::timeStamp},
    {"journalActionID", &JournalEntry::journalActionID},
    {"entityID", &JournalEntry::entityID},
    {"entityType", &JournalEntry::entityType},
    {"order", &JournalEntry::order},
};

} // namespace

void JournalEntry::readSection(const Json& rows) {
    journalEntriesDictionary.clear();
    for (size_t i = rows.size(); i-- > 0;)
        if (auto line = recordOf(rows[i], columns); line->journalEntryID.isSet())
            journalEntriesDictionary.add(line->journalEntryID, line);
}

void UserJournalEntry::build(int action, int kind, const Text& entityID) {
    play = Global::sleuthToPlayAs->caseInstanceId;
    // Send the lines one after the other. Each answer replaces the whole journal, so it must contain all
    // earlier lines.
    saves = ofPlay("the journal");
    // A script with a mistake could add the same line to the journal thousands of times. So requests for the
    // same line get the same key. If too many requests with the same key wait to be sent, the game drops some
    // of them, and the journal has fewer of these lines.
    coalesceKey = textOf(action) + " " + textOf(kind) + ":" + entityID;
    sent = {{"caseInstanceID", play},    {"sleuthInstanceID", Global::sleuthToPlayAs->sleuthInstanceId},
            {"journalActionID", action}, {"entityID", entityID},
            {"entityType", kind},        {"order", 1}};
}

void UserJournalEntry::applyAlways(Answer& answer) {
    JournalEntry::readSection(answer.json("journalEntriesArray"));
}

void Global::logAction(int action, int kind, const Text& entityID) {
    if (sleuthToPlayAs) make<UserJournalEntry>(action, kind, entityID)->runServerCall();
}
