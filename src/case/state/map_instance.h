// A map in a play: whether its parent shows it, and which of its scripts come next.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class MapInstance : public Object {
public:
    Text caseinstanceid, mapID;
    bool ishidden = false;
    Text currentMoveState = "0", currentOpenState = "0";

    static inline OfPlay<Registry<MapInstance>> mapInstanceDict;
    static void setMapInstance(const Ref<MapInstance>& row) { mapInstanceDict.add(row->mapID, row); }
    static Ref<MapInstance> getMapInstance(const Text& id) { return mapInstanceDict.find(id); }
    // Maps of the story that have no row get one: shown, and without scripts.
    static void readSection(const Json& rows);

    static const RecordKind<MapInstance> kind;
};

using UserMapInstanceUpdate = RecordSave<MapInstance>;
