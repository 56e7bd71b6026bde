/*
 * Notes in two flags what a screen has hidden, the corner menus or the location panel, and brings
 * it back when the screen is removed from the stage.
 */
#include "play/play_screen.h"

#include "core/report.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/menus/main_overlay_dynamic.h"

PlayScreen::PlayScreen() { on("removedFromStage", {this, &PlayScreen::leave}); }

void PlayScreen::switchMenusOff() {
    // After `leave` has run, nothing would bring the menus back.
    if (hasLeft()) return;
    holdsMenusOff = true;
    keepLocationPanelAway();
    if (auto screen = MainScreenDynamic::shown()) {
        screen->clearAboveSlot(true); // the journal would cover this screen
        screen->mainOverlay->disableButtons();
    }
}

void PlayScreen::keepLocationPanelAway() {
    if (hasLeft()) return;
    holdsPanelAway = true;
    if (auto map = GameMap::shown()) map->hideLocationModule();
}

void PlayScreen::leave() {
    // Clearing the flag keeps a second `leave` from enabling the menus again.
    const bool hasHeldMenusOff = std::exchange(holdsMenusOff, false);
    guarded("Screen.PlayScreen", "left", [&] { left(); });
    auto screen = MainScreenDynamic::shown();
    if (hasHeldMenusOff && screen && !screen->areMenusHeldOff()) screen->mainOverlay->enableButtons();
    if (auto map = GameMap::shown(); std::exchange(holdsPanelAway, false) && map) map->showLocationModule();
}
