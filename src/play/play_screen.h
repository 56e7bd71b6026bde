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
// If the screen has switched the corner menus off, they come back by themselves when it closes, unless
// another screen still needs them off. If the story has a hook for closing the screen, run it when the player
// clicks the close button, not in `left`.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

class PlayScreen : public Display, public mainDisplayDynamicInterface {
public:
    PlayScreen();

    // Hides the menus in the corners of the stage, and the map's location panel, until this screen closes.
    // Can be called at any time, even in `build`.
    void switchMenusOff();

    // Returns whether the player can close the screen only by its own button. Such a screen stays open when
    // another screen opens above it, when the slot is emptied, and when the theme or the language changes.
    // There are two exceptions: an ending of the story closes all screens in the slot, and a chapter's outro
    // closes a chapter's title card, intro or outro that is still open.
    virtual bool endsOnlyByItsButton() const { return false; }

protected:
    // Hides the map's location panel until this screen closes, so that no part of the panel sticks out from
    // under the screen. For screens that leave the corner menus on.
    void keepLocationPanelAway();

    // Runs when the screen has been laid out and put into the slot. It may open another screen, or close this
    // one at once.
    virtual void entered() {}
    // Runs when the screen leaves the stage, whether it was in the slot or somewhere else. If the class has a
    // variable for its current screen, reset the variable here. But first check that it still contains this
    // screen: the next screen is created before this one leaves.
    virtual void left() {}

private:
    friend class MainScreenDynamic;
    void leave();

    bool holdsMenusOff = false, holdsPanelAway = false;
};

// A panel at the lower edge of the case screen, outside the slot. Its first child is its body. The panel's
// own point (0, 0) is on the lower edge of the screen, so the body needs a negative y.
class ContextPanel : public PlayScreen {
public:
    bool fullSizeToggle = false;
    // If true, `addNewContextControlOnOverlay` doesn't replace this panel with another one, unless its
    // parameter `overlap` is true.
    bool lockUntilClose = false;
};
