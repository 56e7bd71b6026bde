// The people panel. It lists the known people at the sleuth's location and shows their portraits. The player
// selects a person, and can talk to them or read about them.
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
    // Begins a conversation with the selected person, unless this person's script cancels it. After a
    // cancelled conversation, the player usually sees the people panel, or another screen if one is open.
    void talkPersonFunction();
    // Begins a conversation with a person without opening the people panel first. The person's script can
    // cancel the conversation.
    static void talkAtOnce(const Text& personID);
    // Call this when the player clicks a talk button outside this panel. Runs the story's hook for such
    // buttons, and then `talkAtOnce`, unless the hook has ended the play or the story.
    static void talkByButton(const Text& personID);
    // Before a conversation, a script of the person can cancel it. Runs this script, and then `whenDone`, but
    // doesn't begin the conversation. After the script, `Switches::action` says whether the script has
    // cancelled it.
    static void runTalkScript(const PersonInstance& person, const Callback& whenDone);

    // Returns whether a person is at the sleuth's location, and is known to the player. Locations that the
    // story joins by `partOf` count as one location.
    static bool isHere(const Text& personID);

    static bool IsPeopleScreenOpen();
    // Called when the player picks a person in the list: selects that person in the open panel.
    static void personSelected(const Text& personID);

    Text selectedPerson;
    // Whether the player usually sees the people panel after a person's script has cancelled a conversation.
    // If false, a message box opens instead. So far, nothing sets this to false.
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

    double sizeWidth = 600, sizeHeight = 400;
    Ref<EntityList> list; // empty until the panel is drawn
    std::map<Text, Ref<Display>> tiles;
};
