// What sleuths are more or less good at, such as charm or logic.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Attribute : public Object {
public:
    Text attributeID;
    Text nameID, descriptionID;
    Text internalName; // what authors and scripts call it
    Text graphic;      // the path of its picture
    Text colour;       // 0xRRGGBB as a text, for its wedge on the wheel

    static inline OfSession<Registry<Attribute>> attributeDictionary;
    static void addToAttributeCollections(const Ref<Attribute>& attribute);

    // Empty when there is none.
    static Ref<Attribute> getAttributeById(const Text& id) { return attributeDictionary.find(id); }
    static Ref<Attribute> getAttributeByScriptName(const Text& name) {
        return attributeDictionary.named(name);
    }
    static Ref<Attribute> getAttributeByInternalName(const Text& name) {
        return attributeDictionary.first(&Attribute::internalName, name);
    }
};

// How much of it a new sleuth of a profession has.
class ProfessionAttribute : public Object {
public:
    Text ProfessionID, AttributeID;
    int AttributeValue = 0;

    // By both ids: "2:3".
    static inline OfSession<Registry<ProfessionAttribute>> professionDictionary;
};
