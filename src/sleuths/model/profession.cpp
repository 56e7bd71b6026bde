#include "sleuths/model/profession.h"

#include "text/textutility.h"

void Profession::addToProfessionCollections(const Ref<Profession>& profession) {
    ProfessionDictionary.add(profession->professionID, profession);
    ProfessionDictionary.addName(TextUtility::processConstantString(profession->internalName), profession);
}
