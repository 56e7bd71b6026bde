// The journal of a play, with lines about what the player did or learned. `Global::logAction` adds a line.
// The new line appears in `journalEntriesDictionary` when the server has answered.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class JournalEntry : public Object {
public:
    Text journalEntryID;
    Text caseInstanceID, sleuthInstanceID;
    Text timeStamp;          // such as "2018-08-25 14:03:09"
    int journalActionID = 0; // such as JournalAction::ACTION_MOVED_TO
    Text entityID;
    int entityType = 0;
    int order = 0;

    // All entries of the journal, the newest first.
    static inline OfPlay<Registry<JournalEntry>> journalEntriesDictionary;
    static void readSection(const Json& rows);
};

class UserJournalEntry : public PlayCall {
public:
    UserJournalEntry() : PlayCall("user/newJournalEntry.php", "newJournalEntry") {}
    // Sets what the played sleuth did (a JournalAction), and the entity with which it was done.
    void build(int action, int kind, const Text& entityID);

private:
    bool isRepeatable() const override { return false; } // sent twice, the call would write two lines
    void applyAlways(Answer& answer) override;
};

namespace Global {

// Adds a line to the journal: what the played sleuth did (a JournalAction), and the entity with which it was
// done. Does nothing outside a play.
void logAction(int action, int kind, const Text& entityID);

} // namespace Global
