// A relation between two people in a play: which of its parts the player knows.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class RelationInstances : public Object {
public:
    Text caseInstanceID, peopleRelationID;
    int knownToSleuths = 0; // that there is one
    int sourceKnown = 0, targetKnown = 0;
    int relationKnown = 0; // what kind it is
    int redHerring = 0;    // a false lead has 1 until it is exposed

    static inline OfPlay<Registry<RelationInstances>> RelationInstanceDict;
    static void setInstanceRelations(const Ref<RelationInstances>& row) {
        RelationInstanceDict.add(row->peopleRelationID, row);
    }
    static Ref<RelationInstances> getRelationById(const Text& id) { return RelationInstanceDict.find(id); }
    static void readSection(const Json& rows);

    static const RecordKind<RelationInstances> kind;
};

using UserRelationInstanceUpdate = RecordSave<RelationInstances>;
