// What lies over the map: a conversation, a list, the inventory, a tutorial box. Most of these screens stand
// in the case screen's slot:
//
//     Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<SolveScreen2>());
//
// `bounds` only lays a screen out, first before it is in the slot and again whenever that is asked. What runs
// once stands in `entered`: scripts, reveals, the step to another screen. There is one way out: whether it
// closes itself, another screen replaces it, a script empties the slot or the play ends, `left` runs, once,
// and the corner menus that it has switched off come back. Hooks are no part of that: they belong to the
// screen's own close button.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

class PlayScreen : public Display, public mainDisplayDynamicInterface {
public:
    PlayScreen();

    // Takes the corner menus away, and the map's location panel with them, until it leaves. May be called
    // from `build` on.
    void switchMenusOff();

    // What opens then lies over it, and emptying the slot leaves it there. Another theme or language brings
    // it along.
    virtual bool endsOnlyByItsButton() const { return false; }

protected:
    // For a screen that leaves the menus on, but lies where the location panel would peep out under it.
    void keepLocationPanelAway();

    // It is in the slot now, and laid out. It may open another screen here, or leave at once.
    virtual void entered() {}
    // Here a screen stops being the current one of its class, if it still is: its successor is built before
    // it leaves. Comes as well when it lies in another screen, or anywhere else on the stage.
    virtual void left() {}

private:
    friend class MainScreenDynamic;
    void leave();

    bool holdsMenusOff = false, holdsPanelAway = false;
};

// A panel that stands on the lower edge of the screen, outside the slot. It draws its body, which is its
// first child, upwards from its origin.
class ContextPanel : public PlayScreen {
public:
    bool fullSizeToggle = false;
    bool lockUntilClose = false; // other panels are refused while it is shown
};
