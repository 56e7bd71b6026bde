// An attribute of detectives, such as charm or logic. How much of it a sleuth has is stored in an
// `AvailableAttribute` (sleuths/model/sleuth.h).
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Attribute : public Object {
public:
    Text attributeID;
    Text nameID, descriptionID;
    Text internalName;
    Text graphic; // path of the picture
    Text colour;  // colour on the attribute wheel, as a text such as "0x3F86B5"

    static inline OfSession<Registry<Attribute>> attributeDictionary;
    static void addToAttributeCollections(const Ref<Attribute>& attribute);

    // Return an attribute by its id, by its name in scripts, or by its `internalName`. Return an empty
    // reference if there is none. The name in scripts has "_" instead of blanks, and lacks most punctuation.
    static Ref<Attribute> getAttributeById(const Text& id) { return attributeDictionary.find(id); }
    static Ref<Attribute> getAttributeByScriptName(const Text& name) {
        return attributeDictionary.named(name);
    }
    static Ref<Attribute> getAttributeByInternalName(const Text& name) {
        return attributeDictionary.first(&Attribute::internalName, name);
    }
};

// How much of an attribute a new sleuth of a certain profession has.
class ProfessionAttribute : public Object {
public:
    Text ProfessionID, AttributeID;
    int AttributeValue = 0;

    // The keys consist of both ids: "2:3" is attribute 3 of profession 2.
    static inline OfSession<Registry<ProfessionAttribute>> professionDictionary;
};
