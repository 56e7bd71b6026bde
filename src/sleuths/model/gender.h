// A gender that the sleuths of a time period can have.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Gender : public Object {
public:
    Text Id;
    Text TimeperiodId;
    Text NameID;
    Text internalName; // what authors and scripts call it
    Text Graphic;      // the path of its picture

    static inline OfSession<Registry<Gender, Repeated::movedToEnd>> GenderDictionary;
    static void addToGenderCollections(const Ref<Gender>& gender);

    // Empty when there is none.
    static Ref<Gender> getGenderById(const Text& id) { return GenderDictionary.find(id); }
    static Ref<Gender> getGenderByScriptName(const Text& name) { return GenderDictionary.named(name); }
    static Ref<Gender> getGenderByInternalName(const Text& name) {
        return GenderDictionary.first(&Gender::internalName, name);
    }
};
