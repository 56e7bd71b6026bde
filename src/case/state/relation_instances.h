// A relation between two people in a play: what the player knows about it.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class RelationInstances : public Object {
public:
    Text caseInstanceID, peopleRelationID;
    bool knownToSleuths = false; // the player knows that there is a relation
    bool sourceKnown = false, targetKnown = false;
    bool relationKnown = false; // the player knows what kind of relation it is
    bool redHerring = false;    // a false lead that the player hasn't exposed yet

    static inline OfPlay<Registry<RelationInstances>> RelationInstanceDict;
    static void setInstanceRelations(const Ref<RelationInstances>& row) {
        RelationInstanceDict.add(row->peopleRelationID, row);
    }
    static Ref<RelationInstances> getRelationById(const Text& id) { return RelationInstanceDict.find(id); }
    static void readSection(const Json& rows);

    static const RecordKind<RelationInstances> kind;
};

using UserRelationInstanceUpdate = RecordSave<RelationInstances>;
