/*
 * Stacks the layers of the case screen and decides what lies on them: the map in its holder, and
 * the play screens, panels and windows on the overlay. Most of these are found again by the names
 * of the children and not through separate lists, so the names given here must stay in step with
 * the lookups. `build` has to run first, because the other methods use its layers. Scripts can end
 * the play or replace the screen, which is why several methods check `isGone` and `shown` returns
 * only a screen that is still on the stage. Steps that may fail run in `guarded`, so that the
 * steps after them still happen.
 */
#include "play/main_screen_dynamic.h"

#include "case/model/map/location.h"
#include "case/model/map/map_data.h"
#include "case/state/in_game_script.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/report.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/conversation/person_grid.h"
#include "play/entities/entity_display.h"
#include "play/entities/entity_list.h"
#include "play/main_navigation_dynamic.h"
#include "play/map/game_map.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/pop_ups/media_display.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/controls/main_border_display_dynamic.h"
#include "ui/store/redraw.h"

namespace {

constexpr auto REPORTER = "Screen.MainScreenDynamic";
// A panel's name also records whether it is locked: `addNewContextControlOnOverlay` looks for
// LOCKED_PANEL to decide whether a new panel may replace it.
constexpr auto MAP = "gameMap", SUB_DISPLAY = MainOverlayDynamic::SUB_DISPLAY, PANEL = "contextualControl",
               LOCKED_PANEL = "lockedContextualControl", PICK_LIST = "contextualMenu";
constexpr double ALERT_DELAY = 3000;

} // namespace

MainScreenDynamic::MainScreenDynamic() = default;
MainScreenDynamic::~MainScreenDynamic() = default;

// Later children lie above earlier ones, so the overlay covers the map, the bar and the border.
// `resize` comes last because it lays out all four.
void MainScreenDynamic::build() {
    mapHolder = make<Display>();
    mapHolder->name = "gameMapSprite";
    navigationBar = make<MainNavigationDynamic>();
    border = make<MainBorderDisplayDynamic>();
    mainOverlay = make<MainOverlayDynamic>();
    addChild(mapHolder);
    addChild(navigationBar);
    addChild(border);
    addChild(mainOverlay);
    on("removedFromStage", {this, &MainScreenDynamic::leaving});
    Global::stage->receiverOfClick = &MainScreenDynamic::receiverOfClick;
    resize();
}

Ref<MainScreenDynamic> MainScreenDynamic::shown() {
    const auto& screen = Global::mainScreenDynamic;
    return screen && screen->stage && !screen->isGone() ? screen : nullptr;
}

// The result is empty if there is no screen, or if the case has ended with a result and the veil
// is up. Either condition about the ending alone still returns the screen.
Ref<MainScreenDynamic> MainScreenDynamic::shownUnlessEnded() {
    const auto screen = shown();
    return screen && Global::endCaseWithResult && screen->isInSolveResultMode() ? nullptr : screen;
}

// The script may end the play or put another screen in place, so callers must go on with the
// returned screen, and stop if it is empty.
Ref<MainScreenDynamic> MainScreenDynamic::runHook(int hook) {
    InGameScript::triggerCaseScript(hook);
    return shownUnlessEnded();
}

// --- layout ---

void MainScreenDynamic::resize() {
    if (isGone()) return;
    // This sets the sizes that the map and the open screens are given below, so it must come
    // first.
    guarded(REPORTER, "initAndCreate", [&] { layOutLayers(); });
    guarded(REPORTER, "resize", [&] {
        moveTo(0, 0);
        if (auto map = currentGameMap()) map->bounds(sizeWidth, slotHeight());
    });
    layOutOpenScreens();
}

// The passed sizes aren't used: `layOutLayers` reads the size from the stage.
void MainScreenDynamic::MarketPlaceModuleResize(double, double) {
    resize();
    // Scroll the answers of an open conversation back to the top. In the new size of the stage, the answers
    // may have other heights, so the old scroll position could cut one off.
    ConversationDynamic::resetConversationScreen();
}

void MainScreenDynamic::layOutOpenScreens() {
    guarded(REPORTER, "resize", [&] {
        for (const auto& screen : subDisplays())
            redrawKeepingInputs(*screen, [&] { screen->bounds(sizeWidth, slotHeight()); });
        // The entity window gets the full height of the stage, while the screens above get only
        // the height of the slot.
        if (auto window = EntityDisplay::shown())
            redrawKeepingInputs(*window, [&] { window->bounds(sizeWidth, sizeHeight); });
        for (const char* panelName : {PANEL, LOCKED_PANEL})
            if (auto panel = as<ContextPanel>(mainOverlay->childNamed(panelName))) placeContextPanel(panel);
    });
}

void MainScreenDynamic::layOutLayers() {
    sizeWidth = Global::stage->stageWidth;
    sizeHeight = Global::stage->stageHeight;
    navigationBar->bounds(sizeWidth, sizeHeight);
    border->bounds(sizeWidth, slotHeight());
    // The border, the map holder and the overlay begin at the bar's lower edge, so y = 0 inside
    // them is 64 down the stage.
    border->setY(navBarHeight());
    mapHolder->setY(navBarHeight());
    mainOverlay->setY(navBarHeight());
    mainOverlay->bounds(sizeWidth, slotHeight());
}

double MainScreenDynamic::navBarHeight() const { return MainNavigationDynamic::HEIGHT; }

double MainScreenDynamic::getBorderPlusMainButtonWidth() const {
    return MainBorderDisplayDynamic::getLineWidth() + MainOverlayDynamic::mainButtonSize;
}

// --- the map ---

void MainScreenDynamic::displayGameMap(const Text& mapID, double startingXScale, double startingYScale,
                                       double startingXPos, double startingYPos) {
    if (isGone()) return;
    guarded(REPORTER, "displayGameMap", [&] {
        Text id = mapID;
        // Without an ID, the map of the sleuth's location is shown. If the location or its map
        // isn't known, the present map stays.
        if (!id.isSet()) {
            auto location = Location::getLocationByID(Global::sleuthToPlayAs->locationId);
            if (!location || !MapData::getMapDictionary(location->parentMapID)) return;
            id = location->parentMapID;
        }
        auto map = make<GameMap>(id);
        // Set these before `addNewGameMap`, which lays the map out at once.
        map->MapScaleX = startingXScale;
        map->MapScaleY = startingYScale;
        map->MapPositionX = startingXPos;
        map->MapPositionY = startingYPos;
        addNewGameMap(map);
    });
}

void MainScreenDynamic::addNewGameMap(const Ref<GameMap>& gameMap) {
    if (isGone()) return;
    guarded(REPORTER, "addNewGameMap", [&] {
        // The new map takes over from the old one while that one can still be found. After
        // `removeGameMap`, `currentGameMap` would return nothing.
        if (auto before = currentGameMap()) gameMap->takeOver(*before);
        removeGameMap();
        gameMap->name = MAP;
        mapHolder->addChild(gameMap);
        gameMap->bounds(sizeWidth, slotHeight());
    });
}

void MainScreenDynamic::removeGameMap() { mapHolder->removeChildNamed(MAP); }

Ref<GameMap> MainScreenDynamic::currentGameMap() const {
    return isGone() ? nullptr : as<GameMap>(mapHolder->childNamed(MAP));
}

// --- the slot ---

void MainScreenDynamic::addNewSubDisplayToOverlay(const Ref<PlayScreen>& overlayDisplay,
                                                  bool removeOtherDisplays, bool putOnBottom) {
    // Keep this object alive: a script of the new screen may end the play.
    const Ref<MainScreenDynamic> kept = this;
    // A copy, so that the screen stays alive even if the caller's reference is cleared while this
    // runs.
    const Ref<PlayScreen> screen = overlayDisplay;
    screen->name = SUB_DISPLAY;
    const bool isDrawn = !isGone() && guarded(REPORTER, "addNewSubDisplayToOverlay",
                                              [&] { screen->bounds(sizeWidth, slotHeight()); });
    // Close a screen that couldn't be drawn. Otherwise the menus in the corners of the stage, which it may
    // have switched off, would stay off.
    if (!isDrawn) return screen->parent ? screen->removeFromParent() : screen->leave();
    // Without `putOnBottom`, the screen goes on top of everything on the overlay.
    mainOverlay->addChildAt(screen, putOnBottom ? lowestFreePlace() : mainOverlay->children().size());
    screen->moveTo(0, 0);
    if (removeOtherDisplays) emptySlotFor(screen);
    // Closing the other screens may have removed this one too. It is told that it was entered only
    // if it is still on the overlay.
    if (screen->parent) guarded(REPORTER, "addNewSubDisplayToOverlay", [&] { screen->entered(); });
}

// Returns the lowest index that a new screen can have among the children of the overlay, the layer above the
// map. This index is just above the screens that only their own button can close.
size_t MainScreenDynamic::lowestFreePlace() const {
    size_t place = 0;
    // The last such screen counts, even if others lie below it. If the children at 0 and 2 of four
    // end only by their button, the result is 3, and the new screen goes between the children at 2
    // and 3.
    for (size_t i = 0; i < mainOverlay->children().size(); ++i)
        if (auto shown = as<PlayScreen>(mainOverlay->children()[i]); shown && shown->endsOnlyByItsButton())
            place = i + 1;
    return place;
}

// With an empty `next`, the slot loses every screen that something other than its own button may
// close. `subDisplays` returns a separate list, so removing screens during the loop is harmless to
// it.
void MainScreenDynamic::emptySlotFor(const Ref<PlayScreen>& next) {
    for (const auto& screen : subDisplays())
        if (screen != next && !screen->endsOnlyByItsButton()) screen->removeFromParent();
    if (auto map = currentGameMap()) map->showLocationModule();
}

void MainScreenDynamic::removeSubDisplayOfOverlay() {
    guarded(REPORTER, "removeSubDisplayOfOverlay", [&] { emptySlotFor(nullptr); });
}

void MainScreenDynamic::closeAfterLookUp() {
    removeSubDisplayOfOverlay();
    mainOverlay->resumeQuiz();
}

void MainScreenDynamic::takeOver(const MainScreenDynamic& former) {
    // Only screens that must wait for their own button move over. `lowestFreePlace` rises by one
    // with each, so they keep their order and lie below the overlay's other screens.
    for (const auto& screen : former.subDisplays()) {
        if (!screen->endsOnlyByItsButton()) continue;
        mainOverlay->addChildAt(screen, lowestFreePlace());
        screen->switchMenusOff();
        screen->bounds(sizeWidth, slotHeight());
    }
    mainOverlay->arrowTargets = former.mainOverlay->arrowTargets;
    mainOverlay->drawArrows();
}

void MainScreenDynamic::backToMap() {
    removeSubDisplayOfOverlay();
    if (isInSolveResultMode()) undoSolveScreenCaseResultMode();
}

// Returns the slot's screens from bottom to top, as a list of its own. Both the type and the name
// must match, so a play screen under another name isn't part of the slot.
std::vector<Ref<PlayScreen>> MainScreenDynamic::subDisplays() const {
    std::vector<Ref<PlayScreen>> screens;
    for (const auto& child : mainOverlay->children())
        if (auto screen = as<PlayScreen>(child); screen && screen->name == SUB_DISPLAY)
            screens.push_back(screen);
    return screens;
}

// `holds` points to one of the bool fields of PlayScreen, so one search serves the menus and the
// location panel.
bool MainScreenDynamic::isHeldByAScreen(bool PlayScreen::*holds) const {
    return std::ranges::any_of(subDisplays(), [&](const auto& screen) { return (*screen).*holds; });
}

bool MainScreenDynamic::areMenusHeldOff() const {
    return isInSolveResultMode() || isHeldByAScreen(&PlayScreen::holdsMenusOff);
}

bool MainScreenDynamic::isLocationPanelHeldAway() const {
    // Journal and character panel are children of the overlay, but media displays lie directly on
    // the stage and are recognised by their type.
    return isInSolveResultMode() || isHeldByAScreen(&PlayScreen::holdsPanelAway) ||
           mainOverlay->childNamed(MainOverlayDynamic::CHARACTER_PANEL) ||
           mainOverlay->childNamed(MainOverlayDynamic::JOURNAL) ||
           std::ranges::any_of(Global::stage->children(),
                               [](auto& shown) { return bool(as<MediaDisplay>(shown)); });
}

void MainScreenDynamic::clearAboveSlot(bool leavesEntity) {
    // The comma joins both calls under the `if`, so `leavesEntity` keeps the context panel and the
    // pick list as well as the window.
    if (!leavesEntity) removeEntityDisplay(), clearControlsFromOverlay();
    for (const char* above : {MainOverlayDynamic::JOURNAL, MainOverlayDynamic::CHARACTER_PANEL})
        mainOverlay->removeChildNamed(above);
}

// --- the context panel and the pick list ---

void MainScreenDynamic::addNewContextControlOnOverlay(const Ref<ContextPanel>& contextControl, bool overlap) {
    guarded(REPORTER, "addNewContextControlOnOverlay", [&] {
        // Remembered even if a locked panel keeps this one from being shown, because
        // `placeOfPickList` takes its position from the panel offered last.
        lastOfferedPanel = contextControl;
        mainOverlay->removeChildNamed(PICK_LIST);
        // A locked panel gives way only to a panel that may overlap it. In that case, the next
        // line removes the locked one, too.
        if (mainOverlay->childNamed(LOCKED_PANEL) && !overlap) return;
        clearControlsFromOverlay();
        contextControl->name = contextControl->lockUntilClose ? LOCKED_PANEL : PANEL;
        mainOverlay->addChild(contextControl);
        placeContextPanel(contextControl);
        contextControl->entered();
    });
}

void MainScreenDynamic::placeContextPanel(const Ref<ContextPanel>& panel) {
    // Lay the panel out first, as its width depends on it. The first child stands for the body, so
    // parts that stick out beside it don't shift the panel.
    panel->bounds(sizeWidth, sizeHeight);
    const double bodyWidth = panel->children().empty() ? panel->width() : panel->children().front()->width();
    panel->moveTo(EntityDisplay::leftEdgeFor(bodyWidth), slotHeight());
}

void MainScreenDynamic::addNewContextMenuControl(const Ref<Display>& contextMenu, int entityCount) {
    guarded(REPORTER, "addNewContextMenuControl", [&] {
        mainOverlay->removeChildNamed(PICK_LIST);
        contextMenu->name = PICK_LIST;
        mainOverlay->addChild(contextMenu);
        // The list is already on the overlay here, so its place is worked out in the overlay's
        // coordinates.
        const Point place = placeOfPickList(*contextMenu, entityCount);
        const Rect box = contextMenu->measured();
        // Keeps the list inside the right and lower edges. If its right side measures 200 on a
        // stage 1000 wide, its x is at most 800, so 900 becomes 800.
        contextMenu->moveTo(std::min(place.x, sizeWidth - box.right()),
                            std::min(place.y, slotHeight() - box.bottom()));
    });
}

Point MainScreenDynamic::placeOfPickList(const Display& list, int entityCount) const {
    // If no panel has been offered yet, the first entry goes beside the pointer. With the pointer
    // at x = 400 and the entry at 10 within the list, the list is placed at 410, which puts the
    // entry at 420.
    if (!lastOfferedPanel) {
        const Point pointer = mainOverlay->pointer();
        const Rect first = list.children().empty() ? Rect{} : list.children().front()->measuredInParent();
        return {1.05 * pointer.x - first.x, pointer.y - first.y};
    }
    auto map = currentGameMap();
    if (auto locationPanel = map ? map->childNamed("locationDisplay") : nullptr) {
        const Rect box = locationPanel->measuredInParent();
        return {box.right(), box.y};
    }
    const ContextPanel& panel = *lastOfferedPanel;
    // Each entity after the second raises the list by 10, so five raise it by 30. For a panel at y
    // = 700 with a height of 200, this gives 700 - 200 + 10 - 30 = 480. A panel with a full-size
    // toggle isn't raised.
    const double raised = panel.fullSizeToggle ? 0 : 10 * std::max(0, entityCount - 2);
    return {panel.x() + panel.width() + 10, panel.y() - panel.height() + 10 - raised};
}

void MainScreenDynamic::clearControlsFromOverlay(const Text& childNameToRemove) {
    // Loops over a copy, because `removeChild` changes the overlay's own list of children.
    for (const auto& child : std::vector(mainOverlay->children())) {
        const Text& called = child->name;
        if (called == PANEL || called == LOCKED_PANEL || called == PICK_LIST ||
            (!childNameToRemove.empty() && called == childNameToRemove))
            mainOverlay->removeChild(child);
    }
}

void MainScreenDynamic::removeThisObjectFromMainOrOverlay(const Ref<Display>& thisObject,
                                                          const Text& objectName) {
    // A given object counts before the name, and a child of this screen before one of the overlay.
    // An object that is a direct child of neither stays where it is.
    Ref<Display> object = thisObject;
    if (!object && !objectName.empty())
        object = childNamed(objectName) ? childNamed(objectName) : mainOverlay->childNamed(objectName);
    if (object && (object->parent == this || object->parent == mainOverlay.get())) object->removeFromParent();
}

void MainScreenDynamic::removeCurrentMainDisplay(bool emptiesSlot) {
    cancelNotificationCheck();
    MediaDisplay::removeCurrentOnes();
    removeEntityDisplay();
    if (emptiesSlot) removeSubDisplayOfOverlay();
    clearControlsFromOverlay();
}

// --- the window of an entity ---

void MainScreenDynamic::addEntityDisplay(const Text& entityID, int entityType) {
    // Create `window` before closing the old window. If `window` can't be created, the old one stays open.
    auto window = make<EntityDisplay>(sizeWidth, sizeHeight, entityID, entityType);
    removeEntityDisplay();
    mainOverlay->addChild(entityWindow = window);
}

void MainScreenDynamic::removeEntityDisplay() {
    // The member is emptied before the window is removed, so whatever runs during the removal
    // already finds no window.
    if (entityWindow) std::exchange(entityWindow, {})->removeFromParent();
}

void MainScreenDynamic::addPersonGrid() {
    mainOverlay->addChild(make<PersonGrid>(0.7 * sizeWidth, 0.7 * sizeHeight));
}

// --- clicks beside a window ---

namespace {

// Returns the display that reacts to a click on `hit`: `hit` itself, or one that contains it. Empty if
// nothing reacts.
Ref<Display> controlAt(const Ref<Display>& hit) {
    // The search climbs from `hit` to the first display that listens for clicks. The stage doesn't
    // count as a control, although it may listen itself.
    Ref<Display> control = hit;
    while (control && !control->hears("click")) control = control->parent;
    return control == Global::stage ? nullptr : control;
}

} // namespace

// Tells whether a control carries the play on: one in the picture of the map, or in a slot screen
// that a click beside it doesn't close. A control that closes a window is never such a step.
bool MainScreenDynamic::isStepInPlay(const Display& control) const {
    if (control.closesWindow) return false;
    const auto map = currentGameMap();
    const auto picture = map ? map->childNamed("mapContainer") : nullptr;
    return (picture && picture->contains(&control)) ||
           std::ranges::any_of(subDisplays(), [&](const auto& screen) {
               return !screen->closesAtClickBeside() && screen->contains(&control);
           });
}

// Decides who gets a click while a window with a close button is open. Returning `hit` lets the
// click through, returning the button closes the window, and an empty result means that nobody
// gets it. Without such a window, clicks pass unchanged.
Ref<Display> MainScreenDynamic::receiverOfClick(const Ref<Display>& hit) {
    const auto screen = shown();
    const auto button = screen ? Global::stage->topmostCloseButton() : nullptr;
    if (!button) return hit;
    // Climbs from the close button to the ancestor that lies directly on the stage or the overlay.
    // This is the whole window.
    Ref<Display> window = button;
    while (window->parent != Global::stage && window->parent != screen->mainOverlay.get())
        window = window->parent;
    const bool isInside = window->contains(hit.get()), isLayer = hit->name == Layout::DIM_LAYER;
    // The dark layer behind a window is beside it, too.
    if (isInside && !isLayer) return hit;
    // A control outside the window keeps its click unless it is a step in play. A click on the
    // map's picture, for example, goes on to the checks below and can close the window instead,
    // except when the window is a list.
    const auto control = controlAt(hit);
    // A list is beside the map, and the player uses both together.
    if (!isLayer && control && (as<EntityList>(window) || !screen->isStepInPlay(*control))) return hit;

    const bool isDrag = Global::stage->isDrag(), isUnread = Stage::isUnread(*button);
    const auto asScreen = as<PlayScreen>(window);
    // The layers of the settings and of tutorials close their windows themselves. But a tutorial stays open
    // until the player can have read it.
    if (isInside && control == hit && !isDrag && !(asScreen && isUnread)) return hit;
    // An open menu in a corner closes by itself at any click on the stage.
    if (screen->mainOverlay->isMenuOpen()) return Global::stage;
    // Beside the window, a click closes it. It does nothing if it was the end of a drag, if the
    // window counts as unread, or if a play screen doesn't allow closing this way.
    return isDrag || isUnread || (asScreen && !asScreen->closesAtClickBeside()) ? nullptr : button;
}

// --- notifications ---

void MainScreenDynamic::runNotificationCheck() {
    // A running timer isn't started again, so repeated calls can't put the alert off: it comes 3
    // seconds after the first.
    if (notificationTimer && notificationTimer->isRunning()) return;
    notificationTimer = after(ALERT_DELAY, {this, &MainScreenDynamic::showAlert});
}

// Returns whether an alert was still due, so that the caller can announce the news in another way,
// as the settings button does with the glow.
bool MainScreenDynamic::cancelNotificationCheck() {
    const bool wasDue = notificationTimer && notificationTimer->isRunning();
    if (wasDue) notificationTimer->stop();
    return wasDue;
}

void MainScreenDynamic::showAlert() { navigationBar->showNotificationsAlerts(); }

// --- the solve-result mode ---

void MainScreenDynamic::solveScreenCaseResultModeInitalize() {
    // Removes an earlier veil first, so that calling this twice doesn't leave one behind.
    liftVeil();
    auto veil = mainOverlay->veil = make<Display>();
    veil->name = "theOverpoweringOverlay";
    // The overlay begins below the bar, so the veil doesn't darken the bar. That is why the bar is
    // emptied separately.
    veil->drawRect({0, 0, sizeWidth, sizeHeight}, {.fill = 0, .opacity = 0.8});
    mainOverlay->addChild(veil);
    // `disableButtons` also lays the overlay out again. This moves the screen with the ending above the veil,
    // so that the player can read the ending.
    mainOverlay->disableButtons();
    navigationBar->disableButtons();
}

void MainScreenDynamic::liftVeil() {
    if (auto veil = std::exchange(mainOverlay->veil, {})) veil->removeFromParent();
}

void MainScreenDynamic::undoSolveScreenCaseResultMode() {
    // The veil must go first: `areMenusHeldOff` is true as long as it exists, and the menus would
    // stay off. They also stay off if an open screen still holds them.
    liftVeil();
    if (!areMenusHeldOff()) mainOverlay->enableButtons();
    navigationBar->enableButtons();
    auto map = currentGameMap();
    if (!map) return;
    map->showLocationModule();
    map->centerOnSleuth();
    map->refreshMap();
}

// The veil itself is the mark of this mode, and there is no separate flag. Setting or clearing
// `mainOverlay->veil` therefore changes what the checks for menus, panels and hooks return.
bool MainScreenDynamic::isInSolveResultMode() const { return bool(mainOverlay->veil); }
