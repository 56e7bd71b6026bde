/*
 * Takes the play's screens away for the settings and opens them again from the notes in
 * Global::openScreens. `Upstairs::openSettings` has `interruptScreens` correct the notes and clear
 * the screens before it adds the settings. After the close, `handleReshowingAnyPreviousScreens`
 * goes through the notes in a fixed order: tutorial, media, chapter view, entity screens, then the
 * remaining screens. Several of these steps return at once, so an earlier note can keep the later
 * ones from being looked at.
 */
#include "account/interrupted_screens.h"

#include "account/game_settings_screen.h"
#include "case/model/text_entity.h"
#include "core/current_play.h"
#include "core/upstairs.h"
#include "play/chapters/briefing_screen.h"
#include "play/chapters/chapter_views.h"
#include "play/conversation/relation_wheel.h"
#include "play/entities/entity_display.h"
#include "play/entities/entity_list.h"
#include "play/inventory/inventory_screen.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/restore_markers.h"
#include "script/commands.h"

using namespace RestoreMarkers;

namespace {

template <class T> bool isInSlot(const MainScreenDynamic& caseScreen) {
    return std::ranges::any_of(caseScreen.subDisplays(), [](auto& screen) { return bool(as<T>(screen)); });
}

// Only its own close button takes a screen's note back. One that gave way to another screen would come back
// unasked, or in place of what was open.
void forgetScreensThatAreGone(const MainScreenDynamic& caseScreen) {
    Global::OpenScreens& open = Global::openScreens;
    if (!EntityDisplay::shown()) open.currentShownEntityID = "0";
    // The relation wheel is looked for among the sub-displays, while the other kinds count as open
    // as long as an EntityList exists. If the note is already NONE and there is no list, the
    // assignment changes nothing.
    if (open.currentShownEntityScreen == TextEntity::PERSONRELATION ? !isInSlot<RelationWheel>(caseScreen)
                                                                    : !EntityList::currentInstance())
        open.currentShownEntityScreen = TextEntity::NONE;
    int& showing = open.currentShowingScreen;
    // The character panel and the journal are children of the main overlay, so they are found by
    // name. For the other values, a sub-display of any type is enough to keep the note.
    const bool isShown = showing == CHARACTER_PANEL
                             ? bool(caseScreen.mainOverlay->childNamed(MainOverlayDynamic::CHARACTER_PANEL))
                         : showing == JOURNAL
                             ? bool(caseScreen.mainOverlay->childNamed(MainOverlayDynamic::JOURNAL))
                             : !caseScreen.subDisplays().empty();
    if (!isShown) showing = NO_SCREEN;
}

} // namespace

void interruptScreens(MainScreenDynamic& caseScreen) {
    // Settings that replace the settings leave waiting what those have interrupted.
    if (!isInSlot<GameSettingsScreen>(caseScreen)) forgetScreensThatAreGone(caseScreen);
    // The note is kept aside and put back, so that nothing the removal does to it can reach the
    // code that reopens the screens.
    const int interrupted = Global::openScreens.currentShowingScreen;
    caseScreen.removeCurrentMainDisplay(true);
    Global::openScreens.currentShowingScreen = interrupted;
    // `childNamed` hands over one child at a time, so the loop repeats until no panel of that name
    // is left.
    for (const char* panel : {MainOverlayDynamic::CHARACTER_PANEL, MainOverlayDynamic::JOURNAL})
        while (auto open = caseScreen.mainOverlay->childNamed(panel)) open->removeFromParent();
}

void handleReshowingAnyPreviousScreens(MainScreenDynamic& caseScreen) {
    using namespace LuaScriptUtility;
    // Work on a copy: the screens opened below note themselves in Global::openScreens, and the
    // later tests must still see the state from before.
    const Global::OpenScreens open = Global::openScreens;
    if (open.currentTutorialBoxID != "0") {
        if (open.currentTutorialPlacement == "0")
            return displayTutorial(open.currentTutorialBoxID, open.currentTutorialBoxSize);
        return displayTutorialNonCenter(open.currentTutorialBoxID, open.currentTutorialPlacement,
                                        open.currentTutorialBoxSize);
    }
    if (open.currentMediaID != "0") {
        if (open.currentMediaID2 == "0") return showMedia(open.currentMediaID);
        return showTriggerMedia(open.currentMediaID, open.currentMediaID2, open.currentMediaSFX,
                                open.currentMediaDelay);
    }
    if (reopenChapterView()) return;
    // The wheel ends the reopening here, so an entity noted beside it isn't shown again.
    if (open.currentShownEntityScreen == TextEntity::PERSONRELATION) {
        caseScreen.removeEntityDisplay();
        return RelationWheel::open(open.currentWheelHostID);
    }
    if (open.currentShownEntityScreen == TextEntity::ITEM)
        caseScreen.addNewSubDisplayToOverlay(make<InventoryScreen>(), false);
    else if (const int kind = open.currentShownEntityScreen; kind != TextEntity::NONE)
        caseScreen.addNewSubDisplayToOverlay(make<EntityList>(kind));
    // The entity goes on top of the inventory or list that was just added. For example, with ITEM
    // and the entity "12" noted, the inventory comes first, then the display of "12", and the
    // tests below are skipped.
    if (open.currentShownEntityID != "0")
        return caseScreen.addEntityDisplay(open.currentShownEntityID, open.currentShownEntityType);
    if (open.currentShowingScreen == BRIEFING) BriefingScreen::open();
    if (open.currentShowingScreen == CHARACTER_PANEL) caseScreen.mainOverlay->loadCharBio();
    if (open.currentShowingScreen == JOURNAL) caseScreen.mainOverlay->showJournal();
    if (open.currentShowingScreen == QUIZ) caseScreen.mainOverlay->showSolutionScreen();
    if (open.currentShowingScreen == CONVERSATION) {
        caseScreen.clearControlsFromOverlay();
        Upstairs::openConversation({});
    }
}

// Does nothing if no play is shown. The interruption must come before the new screen is added:
// otherwise the new settings would pass for old ones in `isInSlot` and would be in place when the
// current display is removed.
void Upstairs::openSettings() {
    auto screen = MainScreenDynamic::shown();
    if (!screen) return;
    interruptScreens(*screen);
    screen->addNewSubDisplayToOverlay(make<GameSettingsScreen>(), true, false);
}
