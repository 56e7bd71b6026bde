// The base class of screens that open over the map, such as a conversation, a list or a tutorial box. Most of
// them open in the slot of the case screen:
//
//     if (auto screen = MainScreenDynamic::shown()) screen->addNewSubDisplayToOverlay(make<SolveScreen2>());
//
// A screen can override these functions:
//
//     bounds   lays the screen out: before it is in the slot, and again whenever it has to be redrawn
//     entered  does what must happen once: runs scripts, makes things known, opens another screen
//     left     runs whenever the screen closes, for example by a click, by a script or at the end of the play
//
// If the story has a hook for closing the screen, run the hook when the player clicks the close button, not
// in `left`.
//
// If the screen has switched the corner menus off, they come back by themselves when the screen closes,
// unless another screen still needs them off.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

class PlayScreen : public Display, public mainDisplayDynamicInterface {
public:
    PlayScreen();

    // Hides the menus in the corners of the stage, and the map's location panel, until this screen closes.
    // Can be called at any time, even in `build`.
    void switchMenusOff();

    // Returns whether only the screen itself may close it, usually when the player clicks its button. Such a
    // screen stays open when another screen opens above it, when the slot is emptied, and when the theme or
    // the language changes. There are two exceptions:
    // - An ending of the story closes all screens in the slot.
    // - A chapter's outro closes a chapter's title card, intro or outro that is still open.
    virtual bool endsOnlyByItsButton() const { return false; }

    // Returns whether a click beside this screen closes it. False for screens that have switched the menus
    // off, such as a conversation: the player is in the middle of something, and the click may be a slip. For
    // the same reason, a click on such a screen does nothing but close a window that is open over the screen.
    virtual bool closesAtClickBeside() const { return !holdsMenusOff; }

protected:
    // Hides the map's location panel until this screen closes, so that no part of the panel sticks out from
    // under the screen. A screen that calls `switchMenusOff` needn't call this, because `switchMenusOff` also
    // hides the panel.
    void keepLocationPanelAway();

    // Runs when the screen has been laid out and put into the slot. It may open another screen, or close this
    // one at once.
    virtual void entered() {}
    // Runs when this screen closes. Also runs when the theme or the language changes, even if this screen
    // stays open. The next screen may be open already, so don't reset a static variable that it may have set.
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
