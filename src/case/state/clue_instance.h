// A clue in a play: whether the player knows it, who found it, and when.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class ClueInstance : public Object {
public:
    // Stand in for a missing date. NOT_FOUND: the clue wasn't found yet. JUST_FOUND: the clue was found, but
    // the server hasn't sent the date yet. JUST_FOUND is later than all dates, so that such a clue is at the
    // top of a list with the newest clues first.
    static constexpr const char *NOT_FOUND = "00000000000000", *JUST_FOUND = "99999999999999";

    Text caseInstanceId, clueId;
    bool knownToSleuths = false;
    Text sleuthDiscoveredId;
    Text dateDiscoveredId = NOT_FOUND; // such as "20180825140309"

    // Makes the clue known and the played sleuth its finder, here and on the server. For scripts that show
    // the clue to the player.
    void markAsShown();

    static inline OfPlay<Registry<ClueInstance>> clueDictionary;
    static void addClueToCollection(const Ref<ClueInstance>& row) { clueDictionary.add(row->clueId, row); }
    static Ref<ClueInstance> getClueInstanceByID(const Text& id) { return clueDictionary.find(id); }
    static void readSection(const Json& rows);

    static const RecordKind<ClueInstance> kind;
};

// Saves a clue, and names the played sleuth as its finder. The answer only brings the date.
class SvrClueInstanceUpdate : public RecordSave<ClueInstance> {
public:
    void build(const ClueInstance& row);

private:
    void applyEcho(Answer& answer) override;

    Text clueID;
};
