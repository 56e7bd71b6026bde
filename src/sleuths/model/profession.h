// What the sleuths of a time period do for a living.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Profession : public Object {
public:
    Text professionID;
    Text timeperiod; // its id
    Text NameID, descriptionID;
    Text internalName; // what authors and scripts call it
    Text graphic;      // the path of its picture

    static inline OfSession<Registry<Profession>> ProfessionDictionary;
    static void addToProfessionCollections(const Ref<Profession>& profession);

    // Empty when there is none.
    static Ref<Profession> getProfessionById(const Text& id) { return ProfessionDictionary.find(id); }
    static Ref<Profession> getProfessionByScriptName(const Text& name) {
        return ProfessionDictionary.named(name);
    }
    static Ref<Profession> getProfessionByInternalName(const Text& name) {
        return ProfessionDictionary.first(&Profession::internalName, name);
    }
};
