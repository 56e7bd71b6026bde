// A map in a play: whether it is hidden on the larger map that contains it, and which of its scripts run
// next.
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
    // Replaces all records with those of the story's download. If a map has no record there, it gets a new
    // one: the map is visible, and none of its scripts runs.
    static void readSection(const Json& rows);

    static const RecordKind<MapInstance> kind;
};

using UserMapInstanceUpdate = RecordSave<MapInstance>;
