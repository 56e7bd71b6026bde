// A clue in a play: whether the player knows it, who found it, and when.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class ClueInstance : public Object {
public:
    // Two values that `dateDiscoveredId` can have instead of a date:
    // - NOT_FOUND: no discovery is recorded, for example because the player knows the clue from the start.
    // - JUST_FOUND: a script has shown the clue, but the server hasn't sent the date yet. This value is later
    //   than all dates, so the clue counts as the newest.
    static constexpr const char *NOT_FOUND = "00000000000000", *JUST_FOUND = "99999999999999";

    Text caseInstanceId, clueId;
    bool knownToSleuths = false;
    Text sleuthDiscoveredId;
    Text dateDiscoveredId = NOT_FOUND; // such as "20180825140309"

    // Marks the clue as known and as found by the played sleuth, and saves this. Called when a script shows
    // the clue to the player.
    void markAsShown();

    static inline OfPlay<Registry<ClueInstance>> clueDictionary;
    static void addClueToCollection(const Ref<ClueInstance>& row) { clueDictionary.add(row->clueId, row); }
    static Ref<ClueInstance> getClueInstanceByID(const Text& id) { return clueDictionary.find(id); }
    static void readSection(const Json& rows);

    static const RecordKind<ClueInstance> kind;
};

// Saves a clue. Whatever has changed, each save also tells the server that the played sleuth has found the
// clue. The server's answer contains only the date of the discovery.
class SvrClueInstanceUpdate : public RecordSave<ClueInstance> {
public:
    void build(const ClueInstance& row);

private:
    void applyEcho(Answer& answer) override;

    Text clueID;
};
