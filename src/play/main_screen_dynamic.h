// The one screen of a play. From bottom to top: the map, the navigation bar, the theme's frame, and the
// overlay. That carries the corner menus and all that opens over the map: the screens in the slot, the
// context panel, the pick list and the window of an entity. Map, frame and overlay begin below the bar.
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

    // The case screen that the player sees. Empty outside of play, and while a story is loaded again: the
    // old screen takes no layout and no redraw then.
    static Ref<MainScreenDynamic> shown();
    // For who opens or closes a screen behind a script. Also empty while an ending that a script has forced
    // is shown: pushed aside, it would not come a second time.
    static Ref<MainScreenDynamic> shownUnlessEnded();
    // Fires one of the story's hooks, and gives that screen for the rest of the click.
    static Ref<MainScreenDynamic> afterHook(int hook);

    Ref<MainNavigationDynamic> navigationBar;
    Ref<MainOverlayDynamic> mainOverlay;
    double sizeWidth = 0, sizeHeight = 0; // of the stage, at the last layout

    void resize();
    void MarketPlaceModuleResize(double, double) override;
    bool laysOutItsScreens() const override { return true; }
    // Draws them anew, with what the player has set on them.
    void layOutOpenScreens();
    double navBarHeight() const;
    double slotHeight() const { return sizeHeight - navBarHeight(); }
    // How far from the left and the upper edge a screen is clear of the corner buttons.
    double getBorderPlusMainButtonWidth() const;

    // --- the map ---
    // Without an id, the one on which the sleuth stands; when the story has no such map, nothing happens.
    void displayGameMap(const Text& mapID = {}, double startingXScale = 1, double startingYScale = 1,
                        double startingXPos = 0, double startingYPos = 0);
    void addNewGameMap(const Ref<GameMap>& gameMap);
    void removeGameMap();
    Ref<GameMap> currentGameMap() const; // may be empty

    // --- the slot: the overlay's children named "overlayDisplay" ---
    // At the bottom a screen lies under the corner menus and under all others that another screen can
    // replace, else above them.
    void addNewSubDisplayToOverlay(const Ref<PlayScreen>& overlayDisplay, bool removeOtherDisplays = true,
                                   bool putOnBottom = true);
    // Empties it but for what ends only by its own button, and the map shows its location panel again.
    void removeSubDisplayOfOverlay();
    // What was left of it, by a case screen that this one replaces.
    void takeOver(const MainScreenDynamic& former);
    // The same for a box that may lie over any screen: it ends the solve-result mode too.
    void backToMap();
    // From the lowest one up.
    std::vector<Ref<PlayScreen>> subDisplays() const;
    // The one of a class that is open there, such as opened<InventoryScreen>(). Empty outside of play too.
    template <class T> static Ref<T> opened() {
        Ref<T> found;
        if (auto screen = shown())
            for (const auto& display : screen->subDisplays())
                if (auto one = as<T>(display)) found = one;
        return found;
    }
    // By a screen in the slot, or by the solve-result mode.
    bool areMenusHeldOff() const;
    // By one of these too, or by a picture that a script shows.
    bool isLocationPanelHeldAway() const;

    // Closes what lies over all that opens there: the journal, the character panel, the context panel and the
    // window of an entity. The last two may stay: beside a list, and where a story has shown them for a talk.
    void clearAboveSlot(bool leavesEntity = false);

    // --- the context panel and the pick list ---
    void addNewContextControlOnOverlay(const Ref<ContextPanel>& contextControl, bool overlap = false);
    void addNewContextMenuControl(const Ref<Display>& contextMenu, int entityCount);
    void clearControlsFromOverlay(const Text& childNameToRemove = "");
    // By its name when no object is given.
    void removeThisObjectFromMainOrOverlay(const Ref<Display>& thisObject, const Text& objectName = "");
    // Closes what lies over the map, but for the character panel and the journal; the slot only when asked.
    void removeCurrentMainDisplay(bool emptiesSlot = false);

    // --- the window of an entity ---
    void addEntityDisplay(const Text& entityID, int entityType);
    void removeEntityDisplay();
    // The window with all known people.
    void addPersonGrid();

    // All that becomes known within three seconds gives one alert.
    void runNotificationCheck();
    // Gives whether one was due.
    bool cancelNotificationCheck();

    // While the ending is shown, a veil lies over all but the solve screen, and no button leads away.
    void solveScreenCaseResultModeInitalize();
    void undoSolveScreenCaseResultMode();
    bool isInSolveResultMode() const;

private:
    bool isGone() const { return isLeavingStage || hasLeft(); }
    void leaving() { isLeavingStage = true; }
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
    Ref<ContextPanel> lastOfferedPanel; // pick lists stand beside it
    Ref<Display> entityWindow;
    Ref<Timer> notificationTimer;
    bool isLeavingStage = false;
};

namespace Global {

// Empty outside of play. Who may come at any time, such as a server's answer, asks MainScreenDynamic::shown.
inline OfPlay<Ref<MainScreenDynamic>> mainScreenDynamic;

} // namespace Global
