// The context panel's card of one entity: its name in the top bar, its picture, and its description, or for a
// note of the story the notes below it. What can be done from the top bar is in card_actions.cpp, the notes
// and their hints in card_notes.cpp.
#pragma once

#include "play/entities/context/contextual_dynamic_control.h"

class Note;
class Picture;

class EntityCard : public PanelView {
public:
    void draw() override;
    void opened() override;

    // --- ways on that the card has no control for ---
    void entityNoteDisplay(); // the notepad of its entity takes its place
    void haveConversation();
    void showItems();
    // Over a title button: how many people or things there are.
    void entityHovered(Display* button);
    void entityOffHover(Display* button) { button->removeChildNamed("count"); }

private:
    int kind() const { return panel->entityType; }
    const Text& id() const { return panel->entityToDisplay; }
    bool isFull() const { return panel->fullSizeToggle; }
    bool hasCard() const;
    Text text() const;
    Ref<TextFont> titleFont() const;
    // Half-way down the top bar.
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

    Text entityLocation; // of the person or thing, or the location itself; unset when the player can't tell

    // --- notes ---
    void addNoteTree(const Rect& area);
    Ref<Display> noteRow(const Note& note, double width);
    void openHintControl(const Text& noteID);
    void drawHintBox();
    void closeHintControl();

    Text hintedNoteID; // unset while the box of hints is closed
};
