// The card of an entity in the context panel, which slides up from the lower edge of the screen. The card
// shows the entity's name, its picture and its description.
//
// Most of what the player can do from the card is in card_actions.cpp. The card for a note of the story is in
// card_notes.cpp.
#pragma once

#include "play/entities/context/contextual_dynamic_control.h"

class Note;
class Picture;

class EntityCard : public PanelView {
public:
    void draw() override;
    void opened() override;

    // --- actions; the card itself only uses showItems ---
    void entityNoteDisplay(); // opens the notepad for this entity in place of the card
    void haveConversation();
    void showItems();
    // Shows a number on the button for talking or for taking: how many people or items are at the sleuth's
    // location.
    void entityHovered(Display* button);
    void entityOffHover(Display* button) { button->removeChildNamed("count"); }

private:
    int kind() const { return panel->entityType; }
    const Text& id() const { return panel->entityToDisplay; }
    bool isFull() const { return panel->fullSizeToggle; }
    bool hasCard() const;
    Text text() const;
    Ref<TextFont> titleFont() const;
    // Adds a display to the top bar, in the middle between its upper and lower edge.
    Ref<Display> putInBar(const Ref<Display>& display, double x);

    double addHistoryAndBadge();
    void addName(double left, double right);
    void imgLoaded(Display* holder, const Text& path, const Ref<Picture>& picture);
    void onImageHover(const Text& path, Display* picture);
    void addDescription(const std::optional<Rect>& picture);
    void historyClicked(int direction);
    void pageTurned(Event& event);

    // --- actions ---
    double addActions();
    Text locationLine();
    double addCounters(double right);
    double addTitleButtons(double right);
    void addRelationButton();
    void openScreenOfPlace();
    void locationTextHovered(Display* line);
    void locationTextOffHover(Display* line);
    void entityImageClick();
    void goToItem();
    void talkToPeople();
    void postTalkConditions();
    void peopleRelationOnClick();

    // Id of the location to which the card can lead: usually where its person or item is. On the card of a
    // location, it is the id of that location. Unset if there is no such place, for example for a clue or a
    // dead person.
    Text entityLocation;

    // --- notes ---
    void addNoteTree(const Rect& area);
    Ref<Display> noteRow(const Note& note, double width);
    void openHintControl(const Text& noteID);
    void drawHintBox();
    void closeHintControl();

    Text hintedNoteID; // the note for which a box with hints is open; unset if there is no such box
};
