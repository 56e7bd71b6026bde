// A gender that the player can choose for a sleuth. Each time period has its own genders.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Gender : public Object {
public:
    Text Id;
    Text TimeperiodId;
    Text NameID;
    Text internalName;
    Text Graphic; // path of the picture

    static inline OfSession<Registry<Gender, Repeated::movedToEnd>> GenderDictionary;
    static void addToGenderCollections(const Ref<Gender>& gender);

    // Return a gender by its id, by its name in scripts, or by its `internalName`. Return an empty reference
    // if there is none. The name in scripts has "_" instead of blanks, and lacks most punctuation.
    static Ref<Gender> getGenderById(const Text& id) { return GenderDictionary.find(id); }
    static Ref<Gender> getGenderByScriptName(const Text& name) { return GenderDictionary.named(name); }
    static Ref<Gender> getGenderByInternalName(const Text& name) {
        return GenderDictionary.first(&Gender::internalName, name);
    }
};
