// The window in which the player reads about an entity. It shows the entity's name, its picture and its
// description, in which links work. To open it:
//
//     if (auto screen = MainScreenDynamic::shown()) screen->addEntityDisplay(clueID, TextEntity::CLUE);
//
// There is only one such window: a new window replaces the old one. While the window is open, the player can
// still use lists, menus and bars. A click elsewhere beside the window closes it, as
// `MainScreenDynamic::receiverOfClick` explains. For a note of the story, the content is in note_tree.h.
#pragma once

#include "platform/display.h"

class FramedPanel;
class HintPanel;

class EntityDisplay : public Display {
public:
    static constexpr double MIN_WIDTH = 500, MIN_HEIGHT = 350;
    static constexpr auto REPORTER = "UI.EntityDisplay";

    EntityDisplay();
    ~EntityDisplay() override;
    // `width` and `height` are the size of the whole stage, of which the window takes a part.
    void build(double width, double height, const Text& id, int kind);
    void bounds(double width, double height);

    // Returns the open window, or an empty reference if there is none.
    static Ref<EntityDisplay> shown();

    // The entity that the window shows now. The buttons for back and forward change both values.
    Text EntityID;
    int EntityType = 0;

    // Draws the content again from the play's records. If the panel with the hints for a note is open, it
    // stays open.
    void createInterface();

    // Draws the button that opens the player's notepad about the entity. The button is lit if the player has
    // written something there.
    void drawNoteButton();

    // Returns the left edge of a window or panel of this width. It is in the middle of the stage. If it would
    // cover an open list there, it is further to the right, as far as the stage has room.
    static double leftEdgeFor(double width);
    // Moves the window to the side if it would cover a list. Called when a list has just been opened.
    void moveBesideList();

    // Closes the window, unless it has only just opened. Call this when a script opens something that the
    // window would cover. If a single click has opened the window and also run the script, the window stays
    // open, because the player hasn't read it yet.
    void closeIfSeen();

    // Opens the panel with the hints for a note, beside the window. It shows the hints that the player has
    // taken.
    void openHintControl(const Text& noteID);
    // Updates the window and the hint panel after the player has taken another hint for a note.
    void showNewHint(const Text& noteID);

private:
    void setEntity(int kind, const Text& id);
    void addHistoryButtons();
    void addTitle();
    double addPicture();
    Ref<Display> addRelationsOrTimelineButton();
    void addDescription(double left);
    Ref<HintPanel> addHints(const Text& noteID);
    double contentInset() const; // distance of the content from the sides of the frame

    void historyClicked(int direction);
    void peopleRelationOnClick();
    void eventButtonOnClick();
    void closeClicked();
    void seen() { isSeen = true; }

    bool isSeen = false;
    double frameWidth = 0, frameHeight = 0;
    Ref<FramedPanel> frame;
    Rect titleBox;
};
