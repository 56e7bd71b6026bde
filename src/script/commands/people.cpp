// Script commands for the story's people: where they are, what has become of them, and whether the sleuth has
// met them.
#include "case/model/map/location.h"
#include "case/model/person.h"
#include "case/state/person_instance.h"
#include "script/commands/command.h"
#include "sleuths/model/upper_layers.h"

namespace {

// Gives the person's definition and instance together. The result tests false if the person can't
// be used, and the commands below then change nothing.
auto personOf(const Text& id) {
    return both(Person::GetPersonbyPersonID(id), PersonInstance::getPersonInstanceById(id), "person");
}

void save(const PersonInstance& person) { make<UserPeopleInstanceUpdate>(person)->runServerCall(); }

void movePerson(const Text& id, const Text& locationID) {
    auto person = personOf(id);
    if (!person) return;
    TRACE("Moved: ", person.definition->InternalName, " person to ",
          Location::getLocationNameByID(locationID), " location.");
    // The instance is changed before the save and the map refresh, since both need the new
    // location.
    person.instance->currentLocationID = orNone(locationID);
    save(*person.instance);
    UpperLayers::refreshMap();
}

// All four status commands write the same field, so a new status replaces the old one:
// unhidePerson on a dead person puts them back in the world.
void setStatus(int status, const char* trace, const Text& id) {
    auto person = personOf(id);
    if (!person) return;
    TRACE(trace, person.definition->InternalName, ".");
    // In spite of its name, this field holds one of the `Person` status values, not a yes or no.
    person.instance->isHidden = status;
    save(*person.instance);
    UpperLayers::refreshMap();
}

void setMet(bool met, const Text& id) {
    auto person = personOf(id);
    if (!person) return;
    TRACE("Person: ", person.definition->InternalName, met ? " now met." : " now unmet.");
    // Repeating meetPerson for somebody already met still leaves a trace, but makes no server
    // call.
    if (person.instance->metSleuths == met) return;
    person.instance->metSleuths = met;
    save(*person.instance);
}

// Having met a person and knowing of them are separate flags. `setMet` changes only the first, so
// isPersonKnown doesn't follow from meetPerson here.
int isSet(bool PersonInstance::*field, const char* yes, const char* no, const Text& id) {
    auto person = personOf(id);
    if (!person) return 0;
    const bool isSo = (*person.instance).*field;
    TRACE(isSo ? yes : no, person.definition->InternalName, ".");
    return isSo;
}

} // namespace

Commands peopleCommands() {
    // Replaces the title and method name used in reports for personStatusDead; the other status
    // commands keep the defaults.
    constexpr CommandOptions ofDeath{.title = "Running Person status is dead: Script",
                                     .method = "Person status is dead:()"};
    return {
        {"movePerson", movePerson},
        {"hidePerson", {setStatus, Person::IS_HIDDEN, "Hideing person: "}},
        {"unhidePerson", {setStatus, Person::IS_IN_WORLD, "Unhideing person: "}},
        {"personStatusDead", {setStatus, Person::IS_DEAD, "Person status is dead: "}, ofDeath},
        {"personStatusMissing", {setStatus, Person::IS_MISSING, "Person status is missing: "}},
        {"meetPerson", {setMet, 1}},
        {"unmeetPerson", {setMet, 0}},
        {"haveYouMetThePerson",
         {isSet, &PersonInstance::metSleuths,
          "You have met this person: ", "You have not met this person: "}},
        {"isPersonKnown",
         {isSet, &PersonInstance::knownToSleuths, "Person is known: ", "Person is not known: "}},
    };
}
