// A clue in a play: whether the player knows it, and who found it when.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class ClueInstance : public Object {
public:
    // The date of a clue that was not found yet, and of one whose date the server has still to tell: among
    // the newest first, that one stands at the top.
    static constexpr const char *NOT_FOUND = "00000000000000", *JUST_FOUND = "99999999999999";

    Text caseInstanceId, clueId;
    bool knownToSleuths = false;
    Text sleuthDiscoveredId;
    Text dateDiscoveredId = NOT_FOUND; // 14 digits

    // The played sleuth has been shown the clue: it is known and found by them, here and on the server.
    void markAsShown();

    static inline OfPlay<Registry<ClueInstance>> clueDictionary;
    static void addClueToCollection(const Ref<ClueInstance>& row) { clueDictionary.add(row->clueId, row); }
    static Ref<ClueInstance> getClueInstanceByID(const Text& id) { return clueDictionary.find(id); }
    static void readSection(const Json& rows);

    static const RecordKind<ClueInstance> kind;
};

// Names the played sleuth's row as the finder. Of the record only the date comes back.
class SvrClueInstanceUpdate : public RecordSave<ClueInstance> {
public:
    void build(const ClueInstance& row);

private:
    void applyEcho(Answer& answer) override;

    Text clueID;
};
