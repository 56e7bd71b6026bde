// How two people of the story stand to each other. The relation wheel shows one side's label while the other
// person is in its middle.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class CaseRelations : public Entity {
public:
    Text personRelationID;
    Text sourcePersonID, targetPersonID; // "0": none
    Text sourcetextID, targettextID;     // their labels
    Text descriptionID;
    Text ScriptCode; // what scripts call it

    bool redHerring = false; // a false lead, until the play says otherwise

    static inline OfPlay<Registry<CaseRelations, Repeated::earlierListed>> PeopleRelationsDict;
    static void setCaseRelations(const Ref<CaseRelations>& relation);

    static Ref<CaseRelations> getRelationById(const Text& id) { return PeopleRelationsDict.find(id); }
    // Of two relations with one code, the first.
    static Ref<CaseRelations> getRelationByScriptCode(const Text& code) {
        return PeopleRelationsDict.named(code);
    }
};
