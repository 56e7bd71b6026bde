/*
 * Saves a flag by changing its record in memory first, then running a server update made from the
 * changed record.
 */
#include "script/flags.h"

#include "case/state/in_game_script.h"
#include "case/state/script_flag.h"

void saveFlag(ScriptFlagInstance& flag, int value) {
    flag.currentvalue = value;
    make<UserScriptFlagInstanceUpdate>(flag)->runServerCall();
}

void startFlagScript(const ScriptFlagInstance& flag) {
    InGameScript::trigger(TextEntity::FLAG, flag.scriptflagid, InGameScript::FLAG_DEFAULT, flag.currentState);
}
