/*
 * Enters a profession under its id and its script name: "Taxi driver" is found as `Taxi_driver`.
 */
#include "sleuths/model/profession.h"

#include "core/text_utility.h"

void Profession::addToProfessionCollections(const Ref<Profession>& profession) {
    ProfessionDictionary.add(profession->professionID, profession);
    ProfessionDictionary.addName(TextUtility::processConstantString(profession->internalName), profession);
}
