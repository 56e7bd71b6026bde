/*
 * Registers a person under the id first and then under the processed `InternalName`, so finding by
 * id doesn't depend on the name.
 */
#include "case/model/person.h"

#include "core/report.h"
#include "core/text_utility.h"

void Person::AddToPersonCollections(const Ref<Person>& person) {
    person->takeOffLook();
    personDict.add(person->personID, person);
    guarded("Data.Person", "AddToPersonCollections",
            [&] { personDict.addName(TextUtility::processConstantString(person->InternalName), person); });
}
