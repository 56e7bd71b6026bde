// The case screen, which the player sees during a whole play.
//
//     if (auto screen = MainScreenDynamic::shown()) screen->addEntityDisplay(personID, TextEntity::PERSON);
//
// Its parts are, from bottom to top:
//
//     map
//     navigation bar   the other parts begin below this bar
//     frame            belongs to the theme
//     overlay          has the menus in the corners, and most of what opens over the map
#pragma once

#include "core/lifetime.h"
#include "platform/timer.h"
#include "play/play_screen.h"

class GameMap;
class MainBorderDisplayDynamic;
class MainNavigationDynamic;
class MainOverlayDynamic;

class MainScreenDynamic : public Display, public MarketPlaceModulesInterface {
public:
    MainScreenDynamic();
    ~MainScreenDynamic() override;
    void build();

    // Returns the case screen, which is the main screen of a play. Empty outside a play. Also empty while a
    // story is being loaded again, because the old case screen must not be drawn any more.
    static Ref<MainScreenDynamic> shown();
    // Returns the case screen, which is the main screen of a play. Empty, for example, if a script has ended
    // the play or the story. After a script has run, use this function instead of `shown` to open or close a
    // screen. Otherwise you could close the ending that the player is reading, which would never open again.
    static Ref<MainScreenDynamic> shownUnlessEnded();
    // Runs the script of one of the story's hooks. Returns the case screen, on which the caller can then open
    // or close something. Empty if the script has ended the play or the story.
    static Ref<MainScreenDynamic> runHook(int hook);

    Ref<MainNavigationDynamic> navigationBar;
    Ref<MainOverlayDynamic> mainOverlay;
    double sizeWidth = 0, sizeHeight = 0; // size of the stage at the last layout

    void resize();
    void MarketPlaceModuleResize(double, double) override;
    bool laysOutItsScreens() const override { return true; }
    // Redraws the open screens for the current size, and keeps what the player has typed and chosen on them.
    void layOutOpenScreens();
    double navBarHeight() const;
    double slotHeight() const { return sizeHeight - navBarHeight(); }
    // Returns the thickness of the theme's frame plus the size of a corner button. Many screens leave this
    // space free at the left and the right, so that they are between the corner buttons.
    double getBorderPlusMainButtonWidth() const;

    // --- the map ---
    // Shows a map of the story. If `mapID` is unset, shows the map where the sleuth is, or does nothing if
    // the sleuth's location is on no map.
    void displayGameMap(const Text& mapID = {}, double startingXScale = 1, double startingYScale = 1,
                        double startingXPos = 0, double startingYPos = 0);
    void addNewGameMap(const Ref<GameMap>& gameMap);
    void removeGameMap();
    Ref<GameMap> currentGameMap() const; // empty if there is none

    // --- the slot: the overlay's children named "overlayDisplay" ---
    // Opens a screen in the slot. `removeOtherDisplays` closes the other screens in the slot, except those
    // that only their own button can close. `putOnBottom` puts the new screen below the corner menus, but
    // above the screens that only their own button can close. Otherwise it is the overlay's topmost child.
    void addNewSubDisplayToOverlay(const Ref<PlayScreen>& overlayDisplay, bool removeOtherDisplays = true,
                                   bool putOnBottom = true);
    // Closes the screens in the slot, except those that only their own button can close. Then the map shows
    // its location panel again, unless something else keeps the panel hidden.
    void removeSubDisplayOfOverlay();
    // Closes the screens in the slot after the player has looked something up there. If the player has left a
    // quiz for this, the quiz goes on.
    void closeAfterLookUp();
    // Call this when this MainScreenDynamic replaces an old one (`former`), for example after a change of
    // theme. Takes these things over from `former`, so that the player still sees them:
    // - the screens that only their own button can close
    // - the arrows with which a tutorial points at the corner buttons
    void takeOver(const MainScreenDynamic& former);
    // Brings the player back to the map: closes the screens in the slot, as `removeSubDisplayOfOverlay` does.
    // If the dark layer behind an ending is still on the screen, removes it, too.
    void backToMap();
    // Returns the screens in the slot, from the lowest to the topmost.
    std::vector<Ref<PlayScreen>> subDisplays() const;
    // Returns the open screen of a certain class, such as opened<InventoryScreen>(). Empty if none is in the
    // slot, and outside a play.
    template <class T> static Ref<T> opened() {
        Ref<T> found;
        if (auto screen = shown())
            for (const auto& display : screen->subDisplays())
                if (auto one = as<T>(display)) found = one;
        return found;
    }
    // Returns whether the menus in the corners of the stage must stay switched off: because of a screen in
    // the slot, or because the player is reading an ending.
    bool areMenusHeldOff() const;
    // Returns whether an open screen or picture keeps the map's location panel hidden. These do so: some
    // screens in the slot, an ending that the player is reading, the panel about the played sleuth, the
    // journal, and a picture that a script shows. Doesn't check whether the story has switched the panel off.
    bool isLocationPanelHeldAway() const;

    // Closes what could cover a screen in the slot:
    // - the journal and the panel about the played sleuth
    // - the window of an entity, the context panel at the lower edge of the stage, and the pick list (a small
    //   box with people or a location)
    // If `leavesEntity` is true, everything in the second point stays open, for example so that the player
    // can read about an entity beside a list.
    void clearAboveSlot(bool leavesEntity = false);

    // --- the context panel and the pick list ---
    void addNewContextControlOnOverlay(const Ref<ContextPanel>& contextControl, bool overlap = false);
    void addNewContextMenuControl(const Ref<Display>& contextMenu, int entityCount);
    void clearControlsFromOverlay(const Text& childNameToRemove = "");
    // Removes an object from the case screen or its overlay. If `thisObject` is empty, the object is found by
    // its name.
    void removeThisObjectFromMainOrOverlay(const Ref<Display>& thisObject, const Text& objectName = "");
    // Clears the screen at the end of a play, and when the rewards of a finished story appear. Closes:
    // - a picture that a script has opened
    // - the window of an entity, such as a person
    // - the panel at the lower edge of the stage, and the pick list (a small box with people or a location)
    // - if `emptiesSlot` is true: the screens in the slot, except those that only their own button can close
    //
    // Also cancels an alert about new information that would appear soon. To make room for another screen,
    // use `clearAboveSlot` instead.
    void removeCurrentMainDisplay(bool emptiesSlot = false);

    // --- the window of an entity ---
    void addEntityDisplay(const Text& entityID, int entityType);
    void removeEntityDisplay();
    // Opens the window with all known people.
    void addPersonGrid();

    // Returns the display that gets a click on `hit`. Usually this is `hit`. But a click beside the topmost
    // window closes this window, as its close button does, if the click hits nothing that reacts. The same
    // happens if it hits something that could start a journey or ask a question, because the player may only
    // want to close the window. Beside a list, everything can be used.
    //
    // Empty, because the click does nothing, in three cases:
    // - The window has only just appeared. The player can't have read it, and meant what was there before.
    // - The player is in the middle of something there, such as a conversation.
    // - The player has dragged something.
    // But if a menu in a corner is open, returns the stage: the menu closes at a click there.
    static Ref<Display> receiverOfClick(const Ref<Display>& hit);

    // Shows an alert about new information in three seconds. Everything that becomes known until then is part
    // of the same alert.
    void runNotificationCheck();
    // Cancels the alert about new information. Returns whether one was due.
    bool cancelNotificationCheck();

    // Begin and end the solve-result mode, in which the player reads an ending. A dark layer covers the map
    // and the other open screens, and the buttons that could lead away are gone.
    void solveScreenCaseResultModeInitalize();
    void undoSolveScreenCaseResultMode();
    bool isInSolveResultMode() const;

private:
    bool isGone() const { return isLeavingStage || hasLeft(); }
    void leaving() { isLeavingStage = true; }
    // Returns whether a click on a control could start a journey, ask a question or the like. So the control
    // is on the map's picture, or on a screen where the player is in the middle of something. False for close
    // buttons.
    bool isStepInPlay(const Display& control) const;
    bool isHeldByAScreen(bool PlayScreen::*holds) const;
    size_t lowestFreePlace() const;
    void emptySlotFor(const Ref<PlayScreen>& next);
    void layOutLayers();
    void placeContextPanel(const Ref<ContextPanel>& panel);
    Point placeOfPickList(const Display& list, int entityCount) const;
    void showAlert();
    void liftVeil();

    Ref<Display> mapHolder;
    Ref<MainBorderDisplayDynamic> border;
    // The panel that was last passed to `addNewContextControlOnOverlay`. Don't reset this variable when the
    // panel closes: `placeOfPickList` still needs the panel's position and size.
    Ref<ContextPanel> lastOfferedPanel;
    Ref<Display> entityWindow;
    Ref<Timer> notificationTimer;
    bool isLeavingStage = false;
};

namespace Global {

// The case screen, which is the main screen of a play. Empty outside a play. Code that can run at any time,
// for example when the server answers, must use MainScreenDynamic::shown instead. While the story is being
// loaded again, this variable still has the old case screen, which isn't on the stage any more.
inline OfPlay<Ref<MainScreenDynamic>> mainScreenDynamic;

} // namespace Global
