// A log of what sleuths did and found, kept in memory. So far, only its test uses the log. The journal that
// players read is in case/state/journal_entry.h.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"
#include "platform/moment.h"

#include <optional>
#include <set>

class ActionHistoryType : public Object {
public:
    Text name, message; // such as "Talk" and "talked to"
    Text theCodeName;
};

class ActionHistoryEntry : public Object {
public:
    void build(const Text& sleuthID = {});

    Text theGameActionHistoryLogEntryID;
    Text theGameActionDoneByOrToSleuthId;
    std::optional<Moment> theDateTimeOfActionResultDone;
    Text theGameActionResultType; // a type of GameActionHistory, such as ACTION_TYPE_TALK
    int theGameActionResultOn = 0;
    Text theGameActionResultId;
    int theObjectType = -1; // kind of the entity that the action was about
    Text theObjectId;

    // Sets the type of the entry, such as ACTION_TYPE_TALK. Also stores `on` and `id`, which nothing reads
    // yet. Does nothing if `type` is empty.
    void setEntryData(const Text& type, int on, const Text& id);
    void setEntryObject(int kind, const Text& id);
    // Adds the entry to the log, but never twice. Does nothing while the entry's time, type or sleuth is
    // missing.
    void sendGameActionEntry();

private:
    bool isSent = false;
};

class GameActionHistory {
public:
    static constexpr const char *ACTION_TYPE_FIGHT = "1", *ACTION_TYPE_CHASE = "2", *ACTION_TYPE_TALK = "3",
                                *ACTION_TYPE_MOVE_SLUETH = "4", *ACTION_TYPE_SEARCH = "5",
                                *RESULT_TYPE_FOUND_CLUE = "6", *RESULT_TYPE_FOUND_LOCATION = "7";

    // Empties the log, and creates the types of actions and results again, such as ACTION_TYPE_TALK.
    static void initGameActionHistoryLog();
    // Removes all entries and types. Later entries never get the id of a removed one.
    static void clearActionHistoryCollections();

    static void addActionResultTypeTextDictionary(const Text& key, const Ref<ActionHistoryType>& type);
    static Ref<ActionHistoryType> getActionResultTypeTextDictionary(const Text& key) {
        return types.find(key);
    }
    static const std::vector<Text>& getGameActionHistoryTypeTextKeysList() { return typeKeys; }

    // Gives the entry the next id and the current time, and adds it to the log.
    static void addToGameActionLog(const Ref<ActionHistoryEntry>& entry);
    // Adds an entry that already has its id and time. Does nothing if the log has another entry with this id.
    static void updateGameActionHistoryLog(const Ref<ActionHistoryEntry>& entry);
    static Ref<ActionHistoryEntry> getGameActionHistoryEntryById(const Text& id) { return entries.find(id); }
    static const std::vector<Ref<ActionHistoryEntry>>& getEntireGameActionLog() { return entries.all(); }
    // Returns the days on which entries were added, such as "2018:8:25".
    static const std::set<Text>& getDateRanges() { return days; }

private:
    static inline OfRun<Registry<ActionHistoryType>> types;
    static inline OfRun<std::vector<Text>> typeKeys;
    static inline OfRun<Registry<ActionHistoryEntry, Repeated::firstKept>> entries;
    static inline OfRun<std::set<Text>> days;
    static inline OfRun<int> nextID = 0;
    static inline OfRun<bool> isMade = false;
};
