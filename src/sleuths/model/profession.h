// The profession of a sleuth, such as reporter or doctor. Each time period has its own professions.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Profession : public Object {
public:
    Text professionID;
    Text timeperiod; // id of the time period
    Text NameID, descriptionID;
    Text internalName; // such as "Taxi driver"; scripts write Profession.Taxi_driver
    Text graphic;      // path of the picture

    static inline OfSession<Registry<Profession>> ProfessionDictionary;
    static void addToProfessionCollections(const Ref<Profession>& profession);

    // Return a profession by its id, by its name in scripts, or by its `internalName`. Return an empty
    // reference if there is none. The name in scripts has "_" instead of blanks, and lacks most punctuation.
    static Ref<Profession> getProfessionById(const Text& id) { return ProfessionDictionary.find(id); }
    static Ref<Profession> getProfessionByScriptName(const Text& name) {
        return ProfessionDictionary.named(name);
    }
    static Ref<Profession> getProfessionByInternalName(const Text& name) {
        return ProfessionDictionary.first(&Profession::internalName, name);
    }
};
