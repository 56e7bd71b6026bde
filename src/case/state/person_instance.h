// A person in a play: where they are, whether the player knows and has met them, and which of their scripts
// run next.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class PersonInstance : public Object {
public:
    Text caseInstanceID, personID;
    Text currentLocationID;
    Text currentSmallTalkState, currentFollowState, currentTopicTalkState, currentEndTalkState;
    bool knownToSleuths = false;
    int isHidden = 0; // status: Person::IS_IN_WORLD, Person::IS_HIDDEN and so on
    bool metSleuths = false;
    int lastSleuthInstanceTalkedID = 0; // not used by the game, but sent back in each save

    // All people of the story. When the server's answer replaces a person's record, this person moves to the
    // end of the list.
    static inline OfPlay<Registry<PersonInstance, Repeated::movedToEnd>> InstancePeopleDict;
    static void setPersonInstance(const Ref<PersonInstance>& row) {
        InstancePeopleDict.add(row->personID, row);
    }
    static Ref<PersonInstance> getPersonInstanceById(const Text& id) { return InstancePeopleDict.find(id); }
    static void readSection(const Json& rows);

    static const RecordKind<PersonInstance> kind;
};

using UserPeopleInstanceUpdate = RecordSave<PersonInstance>;
