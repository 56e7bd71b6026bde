// The base class of screens that open over the map, such as a conversation, a list, the inventory or a
// tutorial box. Most of them open in the slot of the case screen:
//
//     Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<SolveScreen2>());
//
// A screen can override these functions:
//
//     bounds   lays the screen out: before it is in the slot, and again whenever it has to be redrawn
//     entered  does what must happen once: runs scripts, makes things known, opens another screen
//     left     runs when the screen closes for any reason: by its own button, because another screen
//              replaces it, because a script empties the slot, or because the play ends
//
// The corner menus that the screen has switched off come back by themselves. If the story has a hook for
// closing the screen, run it when the player clicks the close button, not in `left`.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

class PlayScreen : public Display, public mainDisplayDynamicInterface {
public:
    PlayScreen();

    // Hides the corner menus and the map's location panel until this screen closes. Can be called from
    // `build` on.
    void switchMenusOff();

    // Returns whether only the screen's own button can close it. Such a screen stays open below the screens
    // that open later, when the slot is emptied, and when the theme or the language changes.
    virtual bool endsOnlyByItsButton() const { return false; }

protected:
    // Hides the map's location panel until this screen closes. For a screen that leaves the corner menus on,
    // but would cover only a part of the panel.
    void keepLocationPanelAway();

    // Runs when the screen has been laid out and put into the slot. It may open another screen, or close this
    // one at once.
    virtual void entered() {}
    // Runs when the screen leaves the stage, whether it was in the slot or somewhere else. If the class
    // remembers its current screen, forget it here, but only if it is still this one: the next screen is
    // built before this one leaves.
    virtual void left() {}

private:
    friend class MainScreenDynamic;
    void leave();

    bool holdsMenusOff = false, holdsPanelAway = false;
};

// A panel at the lower edge of the case screen, outside the slot. Its first child is its body, which must be
// drawn upwards from the panel's own (0, 0).
class ContextPanel : public PlayScreen {
public:
    bool fullSizeToggle = false;
    bool lockUntilClose = false; // while this panel is open, others are refused
};
