// A person in a play: where they are, what the player knows of them, and which of their scripts come next.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class PersonInstance : public Object {
public:
    Text caseInstanceID, personID;
    Text currentLocationID;
    Text currentSmallTalkState, currentFollowState, currentTopicTalkState, currentEndTalkState;
    bool knownToSleuths = false;
    int isHidden = 0; // the status: Person::IS_IN_WORLD and its kin
    bool metSleuths = false;
    int lastSleuthInstanceTalkedID = 0; // only carried along

    // Whoever was saved last is listed last.
    static inline OfPlay<Registry<PersonInstance, Repeated::movedToEnd>> InstancePeopleDict;
    static void setPersonInstance(const Ref<PersonInstance>& row) {
        InstancePeopleDict.add(row->personID, row);
    }
    static Ref<PersonInstance> getPersonInstanceById(const Text& id) { return InstancePeopleDict.find(id); }
    static void readSection(const Json& rows);

    static const RecordKind<PersonInstance> kind;
};

using UserPeopleInstanceUpdate = RecordSave<PersonInstance>;
