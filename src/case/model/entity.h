// The base classes for the things in a story. Everything that the player can meet is an `Entity`: people,
// places, items, clues, notes and so on. Most of them are an `EntityWithLooks`, because a look can change
// what they show (case/model/case_entity_looks.h).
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
    // Builds both texts from the text with this id. Call this after all links are added. The names of the
    // played sleuth are still placeholders in these texts, because a name of another length would shift the
    // links.
    void setupTextEntityDescription(const Text& textID);
};

class Entity : public Object, public LinkedText {
public:
    // The id of a clue or a help topic. Other kinds have their own field for it, such as `personID`.
    Text id;

    // Id of the look that the entity has now; "0" if it has none.
    Text lookID = "0";
};

// An entity whose name, description and picture can be replaced by those of a look. "0" in `lookName`,
// `lookDescription` or `lookGraphic` means that the entity shows its own, which each kind returns from
// functions such as baseName().
class EntityWithLooks : public Entity {
public:
    Text attribution = "", attributionURL = ""; // credit for the entity's own picture, and its link
    Text lookName = "0", lookDescription = "0", lookGraphic = "0";

    Text currentEntityName() const { return lookName == "0" ? baseName() : lookName; }
    Text currentEntityDescription() const {
        return lookDescription == "0" ? baseDescription() : lookDescription;
    }
    Text currentEntityGraphic() const { return lookGraphic == "0" ? baseGraphic() : lookGraphic; }
    const Text& ownDescriptionID() const { return baseDescription(); }
    void takeOffLook() { lookName = lookDescription = lookGraphic = lookID = "0"; }

    // These return texts in the player's language: name() gives the entity's own name, which no look changes;
    // the other two give what it shows now.
    virtual Text name() const;
    Text shownName() const;
    Text shownDescription() const;

    // Return the name or the description that `found` shows now, or "" if `found` is empty.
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
