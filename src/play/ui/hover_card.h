// One entity at a glance, while the pointer rests on something that stands for it: its name, its picture, the
// start of its description. A card is as large as that needs, never changes, and lets the pointer through.
//
//     showCardOnHover(icon, TextEntity::ITEM, item->itemID, {.width = 200, .hint = doubleClickToUse});
#pragma once

#include "platform/display.h"

struct CardOptions {
    double width = 300; // at which its texts wrap
    Text hint = "";     // a last line, for people and items
    bool hasLargeTitle = true;
    bool operator==(const CardOptions&) const = default;
};

class ContextualEntityToolTip : public Display {
public:
    // It stays empty for an entity that there isn't, and for kinds that have no card. The card of a door or
    // a hover spot switches to that one's cursor.
    void build(int kind, const Text& id, const CardOptions& options = {});

    const Text& getCurrentEntityID() const { return entityID; }

    // A place on the stage near the pointer, for the cards of the map. The first also moves it there.
    double repositionX();
    double repositionY() const;
    // Right of the pointer, or left of it where the stage ends.
    void placeBesidePointer();

    // For the card of a location: the sleuth goes there, unless a script stops the move.
    void goToLocation();

private:
    struct Content;
    Content contentOf(int kind, const CardOptions& options) const;
    Content contentOfRelation() const;
    void draw(const Content& content, const CardOptions& options);

    Text entityID;
};

// The card is on the stage from the pointer's coming until it leaves, or the display does.
void showCardOnHover(const Ref<Display>& over, int kind, const Text& id, const CardOptions& options = {});
