#include "sleuths/model/gender.h"

#include "text/textutility.h"

void Gender::addToGenderCollections(const Ref<Gender>& gender) {
    GenderDictionary.add(gender->Id, gender);
    GenderDictionary.addName(TextUtility::processConstantString(gender->internalName), gender);
}
