/*
 * Enters an attribute under its id and its script name, so that both lookups find it.
 */
#include "sleuths/model/attribute.h"

#include "core/text_utility.h"

void Attribute::addToAttributeCollections(const Ref<Attribute>& attribute) {
    attributeDictionary.add(attribute->attributeID, attribute);
    attributeDictionary.addName(TextUtility::processConstantString(attribute->internalName), attribute);
}
