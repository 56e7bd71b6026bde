// A relation between two people of the story, such as aunt and nephew. The player sees relations in the
// relation wheel (play/conversation/relation_wheel.h).
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class CaseRelations : public Entity {
public:
    Text personRelationID;
    Text sourcePersonID, targetPersonID; // "0" if the relation has no such person
    Text sourcetextID, targettextID;     // texts for what each of them is, such as "aunt" and "nephew"
    Text descriptionID;
    Text ScriptCode; // name of the relation in scripts

    bool redHerring = false; // a false lead; `RelationInstances` stores whether the player has exposed it

    static inline OfPlay<Registry<CaseRelations, Repeated::earlierListed>> PeopleRelationsDict;
    static void setCaseRelations(const Ref<CaseRelations>& relation);

    static Ref<CaseRelations> getRelationById(const Text& id) { return PeopleRelationsDict.find(id); }
    // Returns the first relation that was registered with this code, or an empty reference.
    static Ref<CaseRelations> getRelationByScriptCode(const Text& code) {
        return PeopleRelationsDict.named(code);
    }
};
