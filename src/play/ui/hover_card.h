// A hover card: a small box with an entity's name, the beginning of its description and usually a picture.
// It appears, for example, when the mouse points at an icon or a link, or when a finger rests there.
//
//     showCardOnHover(portrait, TextEntity::PERSON, personID, {.width = 200});
//
// The size of a card depends on its content. A card's size and texts don't change after it is built. Clicks
// pass through the card, unless the code that shows it sets `mouseEnabled`.
#pragma once

#include "platform/display.h"

struct CardOptions {
    double width = 300; // longer texts are wrapped at this width
    Text hint = "";     // the last line of the card; only people and items have it
    bool hasLargeTitle = true;
    bool isAbovePointer = false; // for a row of buttons, so that the card covers none of them
    bool operator==(const CardOptions&) const = default;
};

class ContextualEntityToolTip : public Display {
public:
    // Draws the card of an entity. The card stays empty if there is no such entity, or if its kind has no
    // card. Also changes the mouse pointer if the story has a special cursor for this door or hover spot (a
    // thing to look at in a room).
    void build(int kind, const Text& id, const CardOptions& options = {});

    const Text& getCurrentEntityID() const { return entityID; }

    // Find a place near the pointer for a card on the map. `repositionX` moves the card, and returns its new
    // x. `repositionY` only returns the new y, which the caller has to pass to `setY`.
    double repositionX();
    double repositionY() const;
    // Moves the card to the right of the pointer, or to the left if there isn't enough space on the right.
    void placeBesidePointer();

    // Sends the sleuth to the location that this card is about, unless a script stops the move.
    void goToLocation();

private:
    struct Content;
    Content contentOf(int kind, const CardOptions& options) const;
    Content contentOfRelation() const;
    void draw(const Content& content, const CardOptions& options);

    Text entityID;
};

// Makes a display show an entity's card while the pointer is over it. The card also disappears when the
// display leaves the stage.
void showCardOnHover(const Ref<Display>& over, int kind, const Text& id, const CardOptions& options = {});
