// The base classes for the things in a story, such as people, places, items, clues and notes.
//
// Each of these things is an `Entity`. Most are an `EntityWithLooks`: they can get a look, which can replace
// their picture, name and description (case/model/case_entity_looks.h).
#pragma once

#include "case/model/text_entity.h"
#include "platform/object.h"

// A text of a story, such as a description, with the links in it.
class LinkedText {
public:
    std::vector<TextEntity> entities;
    Text textEntityDescription; // the text with links, as markup
    Text textDescription;       // the text without links

    void addTextEntity(const TextEntity& span) { entities.push_back(span); }
    // Copies the text with the id `textID` into `textDescription` as it is, and into `textEntityDescription`
    // with the markup of its links. Add all links before you call this.
    //
    // Both copies keep placeholders such as "|lt;FIRSTNAME|gt;", which stand for the names of the played
    // sleuth. Each link is stored as a position in the text with the placeholders. If the names were put in
    // first, the links would be on the wrong words.
    void setupTextEntityDescription(const Text& textID);
};

class Entity : public Object, public LinkedText {
public:
    // Only clues and help topics use this field. Other kinds have a field of their own for their id, such as
    // `personID`.
    Text id;

    // The id of the entity's present look, or "0" if it has none. Location types always have "0" here, even
    // while they have a look.
    //
    // In a `TalkLine`, this is the look that the person gets when saying the line. If the line also has an
    // `emotionID`, the person gets the look for this emotion instead.
    Text lookID = "0";
};

// An entity whose name, description and picture can be replaced by those of a look, which is another
// appearance of the entity.
class EntityWithLooks : public Entity {
public:
    // The credit for the entity's own picture, and the address that the credit links to.
    Text attribution = "", attributionURL = "";
    // The name, description and picture of the present look. While a field is "0", the entity shows its own
    // name, description or picture. Names and descriptions are usually stored as the ids of texts, and
    // pictures as their paths.
    Text lookName = "0", lookDescription = "0", lookGraphic = "0";

    Text currentEntityName() const { return lookName == "0" ? baseName() : lookName; }
    Text currentEntityDescription() const {
        return lookDescription == "0" ? baseDescription() : lookDescription;
    }
    Text currentEntityGraphic() const { return lookGraphic == "0" ? baseGraphic() : lookGraphic; }
    const Text& ownDescriptionID() const { return baseDescription(); }
    void takeOffLook() { lookName = lookDescription = lookGraphic = lookID = "0"; }

    // These functions return texts, not their ids. name() always returns the entity's original name.
    // shownName() and shownDescription() return what the player sees now: a look can replace both.
    virtual Text name() const;
    Text shownName() const;
    Text shownDescription() const;

    static Text shownNameOf(const Ref<EntityWithLooks>& found) { return found ? found->shownName() : ""; }
    static Text shownDescriptionOf(const Ref<EntityWithLooks>& found) {
        return found ? found->shownDescription() : "";
    }

private:
    // An unset text, for kinds of entities that have no description or no picture.
    static inline const Text none;
    virtual const Text& baseName() const = 0;
    virtual const Text& baseDescription() const { return none; }
    virtual const Text& baseGraphic() const { return none; }
};
