// A detective: one of the player's own, a template to make one from, or one that a story provides.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

// How much a sleuth has of an attribute.
class AvailableAttribute : public Object {
public:
    Text sleuthID;
    Text AvaliableAtribID;
    int AvaliableAtribValue = 0;
    Text nameID, graphic; // as the table of attributes has them

    // By which registries know it: "12:3" is what sleuth 12 has of attribute 3.
    Text key() const { return sleuthID + ":" + AvaliableAtribID; }
};

class Sleuth : public EntityWithLooks {
public:
    Text sleuthID;
    bool caseSleuth = false;         // a story provides them
    Text ownerUserID;                // whose they are: a user, or the revision of a story
    bool sleuthActiveStatus = false; // can be played
    Text sleuthName;                 // first and last name; a template has one of its own
    Text sleuthFirstName, sleuthLastName, sleuthTitleID;
    Text sleuthDescription; // who they are; the player writes none for their own
    Text sleuthProfileID;   // the portrait
    Text sleuthGenderID, timePeriodID, sleuthProfessionID;
    std::vector<Ref<AvailableAttribute>> sleuthAttributeArray; // of a template, while it is shown

    // In the player's language.
    Text genderName() const;
    Text timePeriodName() const;
    Text sleuthProfessionName() const;

    // The player's own and those of the story that was opened last, and what they have of each attribute.
    static inline OfSession<Registry<Sleuth>> SleuthDictionary;
    static inline OfSession<Registry<AvailableAttribute>> sleuthAttributeDictionary;
    static void addSleuthToCollection(const Ref<Sleuth>& sleuth);
    static void clearCaseSleuthCollections();

    static inline OfSession<Registry<Sleuth>> sleuthTemplateDictionary;
    static inline OfSession<Registry<AvailableAttribute>> sleuthTemplateAttributeDictionary;
    // New values, for a sleuth that is made from the template.
    static std::vector<Ref<AvailableAttribute>> copyTemplateAttribute(const Text& templateID);

    static void clearSleuthCollections();

    // Empty when there is none.
    static Ref<Sleuth> getSleuthByID(const Text& id) { return SleuthDictionary.find(id); }
    static Text GetNameByID(const Text& id) { return shownNameOf(getSleuthByID(id)); }
    // The path of the picture.
    static Text getSleuthPortrait(const Ref<Sleuth>& sleuth) { return sleuth->currentEntityGraphic(); }

    Text name() const override { return sleuthName; }

private:
    const Text& baseName() const override { return sleuthName; }
    const Text& baseDescription() const override { return sleuthDescription; }
    const Text& baseGraphic() const override;
};
