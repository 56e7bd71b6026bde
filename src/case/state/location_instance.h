// A location in a play: whether it is known, hidden and visited, and which of its scripts runs next.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class LocationInstance : public Object {
public:
    Text caseInstanceID, locationID;
    Text currentState;
    bool knownToSleuths = false;
    bool isHidden = false;
    bool sleuthVisited = false;
    Text lastSleuthVisitedID; // `sleuthId` of the last visitor, not `sleuthInstanceId`

    static inline OfPlay<Registry<LocationInstance>> InstanceLocationDict;
    static void setLocationInstance(const Ref<LocationInstance>& row) {
        InstanceLocationDict.add(row->locationID, row);
    }
    static Ref<LocationInstance> getLocationInstanceById(const Text& id) {
        return InstanceLocationDict.find(id);
    }
    static void readSection(const Json& rows);

    static const RecordKind<LocationInstance> kind;
};

using UserLocationInstanceUpdate = RecordSave<LocationInstance>;
