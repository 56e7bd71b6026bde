#include "app/clear_game_data.h"

#include "case/model/current_case.h"
#include "core/current_play.h"
#include "script/lua_script_utility.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/paged_text_control.h"
#include "ui/services/audio_controller.h"

void ClearGameData::clearStaticData() {
    // later: play (the case screen first; the open conversation, window and inventory)
    LuaScriptUtility::leavePlay();
    Global::caseInPlay = nullptr;
    Global::sleuthToPlayAs = nullptr;
    Global::endCaseWithResult = false;
    Global::openScreens = {};
    AudioController::ResetAudioController();
    PagedTextControl::clearPagedTextControls();
    CursorControl::setIsMarket(true);
}
