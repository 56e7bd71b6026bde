/*
 * Enters a gender under its id and the script name made from `internalName`.
 */
#include "sleuths/model/gender.h"

#include "core/text_utility.h"

void Gender::addToGenderCollections(const Ref<Gender>& gender) {
    GenderDictionary.add(gender->Id, gender);
    GenderDictionary.addName(TextUtility::processConstantString(gender->internalName), gender);
}
