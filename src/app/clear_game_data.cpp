#include "app/clear_game_data.h"

#include "app/init_market_place_dynamic.h"
#include "case/model/current_case.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/upstairs.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/conversation/people_screen.h"
#include "play/entities/context/contextual_dynamic_control.h"
#include "play/entities/entity_display.h"
#include "play/init_main_screen_dynamic.h"
#include "play/inventory/inventory_screen.h"
#include "play/journal/event_timeline.h"
#include "play/main_screen_dynamic.h"
#include "script/lua_script_utility.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/controls/cursor_control.h"
#include "ui/services/audio_controller.h"
#include "ui/services/paged_text_control.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

void leavePlay() {
    GoToNextChapter::finishInterrupted();
    AudioController::StopSound("all");
    if (auto screen = MainScreenDynamic::shown()) screen->removeCurrentMainDisplay();
    Global::clearStage();
    ClearGameData::clearStaticData();
}

} // namespace

void Upstairs::quitToStore() {
    leavePlay();
    Global::UIController->clearTheme();
    InitMarketPlaceDynamic::initData(false);
}

void Upstairs::leaveFinishedStory() {
    InitMarketPlaceDynamic::storyIDCompleted = Global::caseInPlay->CaseClass->sourceCaseID;
    leavePlay();
    Global::UIController->clearTheme();
    InitMarketPlaceDynamic::initData();
}

void Upstairs::backToStoreInTheme() {
    leavePlay();
    InitMarketPlaceDynamic::initData();
}

void ClearGameData::clearStaticData() {
    if (auto screen = std::exchange(Global::mainScreenDynamic, {})) screen->removeFromParent();
    InitMainScreenDynamic::forgetStart();
    Global::introEntitiesToBeDiscovered = Global::introEntitiesDiscovered = 0;
    EntityDisplay::clearHistory();
    ContextualDynamicControl::history = {};
    InventoryScreen::resetInventoryInstance();
    InventoryScreen::remembered = {};
    ConversationDynamic::resetConversationInstance();
    PeopleScreen::resetPeopleInstance();
    EventTimeline::leavePlay();
    LuaScriptUtility::leavePlay();
    Global::caseInPlay = nullptr;
    Global::sleuthToPlayAs = nullptr;
    Global::endCaseWithResult = false;
    Global::openScreens = {};
    AudioController::ResetAudioController();
    PagedTextControl::clearPagedTextControls();
    CursorControl::setIsMarket(true);
}
