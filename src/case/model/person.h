// A person in the story. Where they are, and whether the player knows them, is stored in the play's
// `PersonInstance`.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Person : public EntityWithLooks {
public:
    // The status of a person in a play. It is stored in `PersonInstance::isHidden`.
    static constexpr int IS_IN_WORLD = 0, IS_HIDDEN = 1, IS_MISSING = 2, IS_DEAD = 3;

    Text personID;
    Text nameID, descriptionID;
    Text InternalName;
    Text graphicFilePath;

    static inline OfPlay<Registry<Person, Repeated::listedTwice>> personDict;
    static void AddToPersonCollections(const Ref<Person>& person);

    // These functions return an empty reference or text if the story has no such person.
    static Ref<Person> GetPersonbyPersonID(const Text& id) { return personDict.find(id); }
    static Ref<Person> getPersonByScriptName(const Text& scriptName) { return personDict.named(scriptName); }
    static Ref<Person> getPersonByName(const Text& name) { return personDict.first(&Person::name, name); }
    static Text GetNameByPersonID(const Text& id) { return shownNameOf(GetPersonbyPersonID(id)); }
    static Text GetDescriptionByID(const Text& id) { return shownDescriptionOf(GetPersonbyPersonID(id)); }

private:
    const Text& baseName() const override { return nameID; }
    const Text& baseDescription() const override { return descriptionID; }
    const Text& baseGraphic() const override { return graphicFilePath; }
};
