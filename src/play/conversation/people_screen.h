// The people panel. It shows the people at the sleuth's location, with a list of their names at the left and
// their portraits at the right. The player selects a person, and can talk to them or read about them.
//
// To begin a conversation without showing the panel:
//
//     PeopleScreen::talkAtOnce(personID);
#pragma once

#include "play/play_screen.h"

#include <map>

class EntityList;
class PersonInstance;

class PeopleScreen : public PlayScreen {
public:
    PeopleScreen();
    ~PeopleScreen() override;
    void bounds(double width, double height) override;

    void setSelectedPerson(const Text& personID) { selectedPerson = personID; }
    // Begins a conversation with the selected person. The person's script runs first and can cancel it. In
    // that case this panel opens instead, unless the script has opened another screen.
    void talkPersonFunction();
    static void talkAtOnce(const Text& personID);
    // Does the same as `talkAtOnce`, for talk buttons outside this panel: first runs the story's hook for
    // these buttons.
    static void talkByButton(const Text& personID);
    // Runs only the script with which a person can cancel a conversation, and then `whenDone`.
    // `Switches::action` then says whether the script has cancelled it.
    static void runTalkScript(const PersonInstance& person, const Callback& whenDone);

    // Returns whether the player knows a person who is at the sleuth's location. Locations that the story
    // joins by `partOf` count as one.
    static bool isHere(const Text& personID);

    static bool IsPeopleScreenOpen();
    // Called when the player picks a person in the list: selects that person in the open panel.
    static void personSelected(const Text& personID);

    Text selectedPerson;
    // false: if the person's script cancels the conversation, a message box says so, and this panel doesn't
    // open.
    bool continueAfterScript = true;

private:
    void entered() override { keepLocationPanelAway(); }

    void initItAll();
    void drawButtons(Display& frame, double width, double height);
    void drawGrid(Display& frame, const Rect& grid);
    Ref<Display> tile(const Text& personID, double side);
    void select(const Text& personID);

    void personClicked(const Text& personID);
    void personDoubleClicked(const Text& personID);
    void postTalkPersonScreen();
    void informationClicked();
    void followPersonFunction();

    double sizeWidth = 600, sizeHeight = 400;
    Ref<EntityList> list; // empty until the panel is drawn
    std::map<Text, Ref<Display>> tiles;
};
