/*
 * Ends a play and goes back to the store. Each way back runs clearStaticData before initData; they
 * differ in whether the theme is cleared and in what initData is told.
 */
#include "app/clear_game_data.h"

#include "app/init_market_place_dynamic.h"
#include "case/model/current_case.h"
#include "core/global.h"
#include "core/lifetime.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/main_screen_dynamic.h"
#include "play/upper_layers.h"
#include "ui/controls/cursor_control.h"
#include "ui/services/audio_controller.h"
#include "ui/theme/ui_theme_controller.h"

void ClearGameData::clearStaticData() {
    GoToNextChapter::finishInterrupted();
    AudioController::StopSound("all");
    if (auto screen = MainScreenDynamic::shown()) screen->removeCurrentMainDisplay();
    Global::clearStage();
    // Comes after the screen and the stage are cleared, so those steps still find the play's
    // variables set.
    endLife(Life::play);
    CursorControl::setIsMarket(true);
}

void UpperLayers::quitToStore() {
    ClearGameData::clearStaticData();
    Global::UIController->clearTheme();
    InitMarketPlaceDynamic::initData(false);
}

// Notes the story's id first, because clearStaticData resets the play's variables.
void UpperLayers::leaveFinishedStory() {
    InitMarketPlaceDynamic::storyIDCompleted = Global::caseInPlay->CaseClass->sourceCaseID;
    ClearGameData::clearStaticData();
    Global::UIController->clearTheme();
    InitMarketPlaceDynamic::initData();
}

void UpperLayers::backToStoreInTheme() {
    ClearGameData::clearStaticData();
    InitMarketPlaceDynamic::initData();
}
