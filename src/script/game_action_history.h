// A log of what sleuths did and found, kept in memory. No screen writes or shows it; what the player sees is
// the journal.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"
#include "platform/moment.h"

#include <optional>
#include <set>

class ActionHistoryType : public Object {
public:
    Text name, message; // "Talk", "talked to"
    Text theCodeName;
};

class ActionHistoryEntry : public Object {
public:
    void build(const Text& sleuthID = {});

    Text theGameActionHistoryLogEntryID;
    Text theGameActionDoneByOrToSleuthId;
    std::optional<Moment> theDateTimeOfActionResultDone;
    Text theGameActionResultType; // a key of the types
    int theGameActionResultOn = 0;
    Text theGameActionResultId;
    int theObjectType = -1; // what it is about
    Text theObjectId;

    // Nothing is set without a type.
    void setEntryData(const Text& type, int on, const Text& id);
    void setEntryObject(int kind, const Text& id);
    // Into the log, once, and only when it has a time, a type and a sleuth.
    void sendGameActionEntry();

private:
    bool isSent = false;
};

class GameActionHistory {
public:
    static constexpr const char *ACTION_TYPE_FIGHT = "1", *ACTION_TYPE_CHASE = "2", *ACTION_TYPE_TALK = "3",
                                *ACTION_TYPE_MOVE_SLUETH = "4", *ACTION_TYPE_SEARCH = "5",
                                *RESULT_TYPE_FOUND_CLUE = "6", *RESULT_TYPE_FOUND_LOCATION = "7";

    // Empties the log, and brings these seven types.
    static void initGameActionHistoryLog();
    // Ids go on counting.
    static void clearActionHistoryCollections();

    static void addActionResultTypeTextDictionary(const Text& key, const Ref<ActionHistoryType>& type);
    static Ref<ActionHistoryType> getActionResultTypeTextDictionary(const Text& key) {
        return types.find(key);
    }
    static const std::vector<Text>& getGameActionHistoryTypeTextKeysList() { return typeKeys; }

    // Gives the entry the next id and the time of now.
    static void addToGameActionLog(const Ref<ActionHistoryEntry>& entry);
    // Takes it as it is, unless its id is there already.
    static void updateGameActionHistoryLog(const Ref<ActionHistoryEntry>& entry);
    static Ref<ActionHistoryEntry> getGameActionHistoryEntryById(const Text& id) { return entries.find(id); }
    static const std::vector<Ref<ActionHistoryEntry>>& getEntireGameActionLog() { return entries.all(); }
    // The days with entries, as in "2018:8:25".
    static const std::set<Text>& getDateRanges() { return days; }

private:
    static inline OfRun<Registry<ActionHistoryType>> types;
    static inline OfRun<std::vector<Text>> typeKeys;
    static inline OfRun<Registry<ActionHistoryEntry, Repeated::firstKept>> entries;
    static inline OfRun<std::set<Text>> days;
    static inline OfRun<int> nextID = 0;
    static inline OfRun<bool> isMade = false;
};
