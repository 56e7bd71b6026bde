// A detective. Some sleuths belong to the player, some are templates for new sleuths, and some are provided
// by a story. A sleuth who takes part in a play also has a `SleuthInstance`, which says where they are.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

// How much a sleuth has of one attribute.
class AvailableAttribute : public Object {
public:
    Text sleuthID;
    Text AvaliableAtribID;
    int AvaliableAtribValue = 0;
    Text nameID, graphic; // copied from the `Attribute`; unset while a sleuth is being created

    // Returns the key of this record in registries. For example, "12:3" is the key of the record that says
    // how much sleuth 12 has of attribute 3.
    Text key() const { return sleuthID + ":" + AvaliableAtribID; }
};

class Sleuth : public EntityWithLooks {
public:
    Text sleuthID;
    bool caseSleuth = false;         // provided by a story
    Text ownerUserID;                // id of the user, or of the story's revision that provides the sleuth
    bool sleuthActiveStatus = false; // the sleuth can be played
    Text sleuthName;                 // first and last name in one text
    Text sleuthFirstName, sleuthLastName, sleuthTitleID;
    // The description of a sleuth whom a story provides, for the story's page. Not used for other sleuths.
    Text sleuthDescription;
    Text sleuthProfileID; // id of the portrait
    Text sleuthGenderID, timePeriodID, sleuthProfessionID;
    // The attributes of a new sleuth, or of a template for new sleuths. Only the screens on which the player
    // creates a sleuth fill this list. The attributes of existing sleuths are in `sleuthAttributeDictionary`.
    std::vector<Ref<AvailableAttribute>> sleuthAttributeArray;

    // These functions return names in the player's language, or a text which says that the record is missing.
    Text genderName() const;
    Text timePeriodName() const;
    Text sleuthProfessionName() const;

    // `SleuthDictionary` has the player's own sleuths, and can also have those of the story that was opened
    // last. `sleuthAttributeDictionary` has the attributes of these sleuths.
    static inline OfSession<Registry<Sleuth>> SleuthDictionary;
    static inline OfSession<Registry<AvailableAttribute>> sleuthAttributeDictionary;
    static void addSleuthToCollection(const Ref<Sleuth>& sleuth);
    static void clearCaseSleuthCollections();

    static inline OfSession<Registry<Sleuth>> sleuthTemplateDictionary;
    static inline OfSession<Registry<AvailableAttribute>> sleuthTemplateAttributeDictionary;
    // Returns copies of a template's attributes, for the sleuth that is made from this template.
    static std::vector<Ref<AvailableAttribute>> copyTemplateAttribute(const Text& templateID);

    static void clearSleuthCollections();

    // Returns an empty reference if there is no sleuth with this id.
    static Ref<Sleuth> getSleuthByID(const Text& id) { return SleuthDictionary.find(id); }
    static Text GetNameByID(const Text& id) { return shownNameOf(getSleuthByID(id)); }
    // Returns the path of the sleuth's current portrait. Scripts can change the portrait.
    static Text getSleuthPortrait(const Ref<Sleuth>& sleuth) { return sleuth->currentEntityGraphic(); }

    Text name() const override { return sleuthName; }

private:
    const Text& baseName() const override { return sleuthName; }
    const Text& baseDescription() const override { return sleuthDescription; }
    const Text& baseGraphic() const override;
};
