// What scripts need of a play when it starts.
#include "case/model/current_case.h"
#include "case/state/script_flag.h"
#include "core/current_play.h"
#include "script/game_score.h"
#include "script/game_time.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"

void LuaScriptUtility::startPlay() {
    if (Switches::lasting.caseInstanceID != Global::currentCaseInstance)
        Switches::lasting = {Global::currentCaseInstance};

    Global::currentGameScore = nullptr;
    if (auto score = ScriptFlagInstance::getFlagInstanceByID(Global::caseInPlay->CaseClass->scoreFlagID))
        Global::setGameScore(score->currentvalue);

    auto clock = Global::currentGameTime = make<GameTime>();
    clock->restore();
}
