// The journal: a line for each thing that the player did or learned. Global::logAction writes one, and it is
// there when the server has answered with the whole journal.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class JournalEntry : public Object {
public:
    Text journalEntryID;
    Text caseInstanceID, sleuthInstanceID;
    Text timeStamp;          // "2018-08-25 14:03:09"
    int journalActionID = 0; // of JournalAction
    Text entityID;
    int entityType = 0;
    int order = 0;

    // The newest first, which the server lists last.
    static inline OfPlay<Registry<JournalEntry>> journalEntriesDictionary;
    static void readSection(const Json& rows);
};

class UserJournalEntry : public PlayCall {
public:
    UserJournalEntry() : PlayCall("user/newJournalEntry.php", "newJournalEntry") {}
    // By the played sleuth.
    void build(int action, int kind, const Text& entityID);

private:
    bool isRepeatable() const override { return false; } // each time it writes a line
    void applyAlways(Answer& answer) override;
};

namespace Global {

// Writes a line: a JournalAction of the played sleuth, with the kind and id of what it is about. Nothing
// happens outside of play.
void logAction(int action, int kind, const Text& entityID);

} // namespace Global
