// What the content of a story has in common: whatever the player can meet is an entity of some kind.
#pragma once

#include "case/model/text_entity.h"
#include "platform/object.h"

// A text of a story, such as a description, with the links in it.
class LinkedText {
public:
    std::vector<TextEntity> entities;
    Text textEntityDescription; // with its links
    Text textDescription;       // without

    void addTextEntity(const TextEntity& span) { entities.push_back(span); }
    // Builds both texts from the one with this id, once the spans are known. A name of the played sleuth in
    // it moves no link.
    void setupTextEntityDescription(const Text& textID);
};

class Entity : public Object, public LinkedText {
public:
    // Only clues and help topics keep their id here; the other kinds have a field of their own.
    Text id;

    // The look that it has now; "0": its own.
    Text lookID = "0";
};

// An entity whose name, description and picture a look can replace. Each kind keeps its own values under its
// own names; "0" in place of a look's value stands for them.
class EntityWithLooks : public Entity {
public:
    Text attribution = "", attributionURL = ""; // whom its own picture is owed to
    Text lookName = "0", lookDescription = "0", lookGraphic = "0";

    Text currentEntityName() const { return lookName == "0" ? baseName() : lookName; }
    Text currentEntityDescription() const {
        return lookDescription == "0" ? baseDescription() : lookDescription;
    }
    Text currentEntityGraphic() const { return lookGraphic == "0" ? baseGraphic() : lookGraphic; }
    const Text& ownDescriptionID() const { return baseDescription(); }
    void takeOffLook() { lookName = lookDescription = lookGraphic = lookID = "0"; }

    // In the player's language: its own name, which no look changes, and what it shows now.
    virtual Text name() const;
    Text shownName() const;
    Text shownDescription() const;

    // The same for what a look-up has found; empty when it has found none.
    static Text shownNameOf(const Ref<EntityWithLooks>& found) { return found ? found->shownName() : ""; }
    static Text shownDescriptionOf(const Ref<EntityWithLooks>& found) {
        return found ? found->shownDescription() : "";
    }

private:
    // What a kind has none of stays unset.
    static inline const Text none;
    virtual const Text& baseName() const = 0;
    virtual const Text& baseDescription() const { return none; }
    virtual const Text& baseGraphic() const { return none; }
};
