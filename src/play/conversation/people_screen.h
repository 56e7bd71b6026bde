// The people at the sleuth's location: a list at the left, their portraits at the right, and the way into a
// conversation with one of them. Who wants to talk at once makes a panel without showing it:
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
    // The person's script runs first, and may veto the talk. A panel that was never shown then opens.
    void talkPersonFunction();
    static void talkAtOnce(const Text& personID);
    // The same from a button outside this panel, of which the story's hook hears first.
    static void talkByButton(const Text& personID);
    // Only that script: Switches::action then tells of a veto.
    static void runTalkScript(const PersonInstance& person, const Callback& whenDone);

    // Known, and where the sleuth stands, or in a location that counts as that one.
    static bool isHere(const Text& personID);

    static bool IsPeopleScreenOpen();
    // A row of the list was picked.
    static void personSelected(const Text& personID);

    Text selectedPerson;
    bool continueAfterScript = true; // false: a box tells of a veto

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
    Ref<EntityList> list; // empty until it is drawn
    std::map<Text, Ref<Display>> tiles;
};
