/*
 * Fills log entries and files them under increasing ids. An entry gets its sleuth and type first,
 * and `sendGameActionEntry` then hands it to the static log, which stamps it and stores it. The
 * log creates its types when the first entry arrives, unless `initGameActionHistoryLog` was called
 * earlier.
 */
#include "script/game_action_history.h"

#include <ctime>

void ActionHistoryEntry::build(const Text& sleuthID) {
    // An empty id keeps the sleuth that the entry already has.
    if (!sleuthID.empty()) theGameActionDoneByOrToSleuthId = sleuthID;
}

void ActionHistoryEntry::setEntryData(const Text& type, int on, const Text& id) {
    if (type.empty()) return;
    theGameActionResultType = type;
    theGameActionResultOn = on;
    theGameActionResultId = id;
}

void ActionHistoryEntry::setEntryObject(int kind, const Text& id) {
    theObjectType = kind;
    theObjectId = id;
}

void ActionHistoryEntry::sendGameActionEntry() {
    if (isSent || !theDateTimeOfActionResultDone || theGameActionResultType.empty() ||
        theGameActionDoneByOrToSleuthId.empty())
        return;
    GameActionHistory::addToGameActionLog(this);
    isSent = true;
}

void GameActionHistory::initGameActionHistoryLog() {
    constexpr struct {
        const char *key, *name, *message, *codeName = nullptr;
    } rows[] = {
        {ACTION_TYPE_SEARCH, "Search", "has searched", "search"},
        {ACTION_TYPE_FIGHT, "Fight", "got into a fight with", "fight"},
        {ACTION_TYPE_CHASE, "Chase", "chased after", "chase"},
        {ACTION_TYPE_TALK, "Talk", "talked to"},
        {ACTION_TYPE_MOVE_SLUETH, "Move", "moved to"},
        {RESULT_TYPE_FOUND_CLUE, "Find Clue", "found a clue:"},
        {RESULT_TYPE_FOUND_LOCATION, "Find Location", "found the location"},
    };
    clearActionHistoryCollections();
    isMade = true;
    for (const auto& row : rows) {
        auto type = make<ActionHistoryType>();
        type->name = row.name;
        type->message = row.message;
        type->theCodeName = row.codeName;
        addActionResultTypeTextDictionary(row.key, type);
    }
}

void GameActionHistory::clearActionHistoryCollections() {
    types.clear();
    typeKeys.clear();
    entries.clear();
    days.clear();
}

void GameActionHistory::addActionResultTypeTextDictionary(const Text& key,
                                                          const Ref<ActionHistoryType>& type) {
    // Must come before `add`, so that a key that is added again isn't listed twice.
    if (!types.has(key)) typeKeys.push_back(key);
    types.add(key, type);
}

void GameActionHistory::addToGameActionLog(const Ref<ActionHistoryEntry>& entry) {
    const Moment now = momentAt(std::time(nullptr));
    entry->theGameActionHistoryLogEntryID = textOf(nextID++);
    // Replaces the time that the entry had before.
    entry->theDateTimeOfActionResultDone = now;
    updateGameActionHistoryLog(entry);
    // Must follow `updateGameActionHistoryLog`: its first call can run `initGameActionHistoryLog`,
    // which empties `days` and would lose this day.
    days.insert(textOf(now.year) + ":" + textOf(now.month) + ":" + textOf(now.day));
}

void GameActionHistory::updateGameActionHistoryLog(const Ref<ActionHistoryEntry>& entry) {
    // Has to happen before the entry is added, because `initGameActionHistoryLog` also empties
    // `entries`.
    if (!isMade) initGameActionHistoryLog();
    entries.add(entry->theGameActionHistoryLogEntryID, entry);
}
