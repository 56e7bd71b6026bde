// The window in which the player reads about one entity: its name, its picture, and its description with
// living links; for a note of the story, the tree of notes below it. It lies in the middle of the case screen
// and leaves all else usable. MainScreenDynamic::addEntityDisplay opens it, in place of the one before.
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
    // In a case screen of this size.
    void build(double width, double height, const Text& id, int kind);
    void bounds(double width, double height);

    // Empty when none is open.
    static Ref<EntityDisplay> shown();

    // What it shows: back and forward change them.
    Text EntityID;
    int EntityType = 0;

    // Draws it anew from the records. An open panel of hints stays.
    void createInterface();

    // For a list that has opened, which it may cover in the middle.
    void standBesideList();

    // For what it would cover. One that the same click has opened is still to be read.
    void closeIfSeen();

    // The panel beside the window, with those of a note's hints that the player has taken.
    void openHintControl(const Text& noteID);
    // The player has taken one more.
    void showNewHint(const Text& noteID);

private:
    void read(int kind, const Text& id);
    void addHistoryButtons();
    void addTitle();
    double addPicture();
    Ref<Display> addLeadingButton();
    void addDescription(double left);
    Ref<HintPanel> addHints(const Text& noteID);
    double edge() const; // how far the content stands from the frame's sides

    void historyClicked(int direction);
    void peopleRelationOnClick();
    void eventButtonOnClick();
    void closeClicked();
    void close();
    void seen() { isSeen = true; }

    bool isSeen = false;
    double frameWidth = 0, frameHeight = 0;
    Ref<FramedPanel> frame;
    Rect titleBox;
};
