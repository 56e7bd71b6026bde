#include "script/flags.h"

#include "case/state/script_flag.h"
#include "script/in_game_script.h"

void saveFlag(ScriptFlagInstance& flag, int value) {
    flag.currentvalue = value;
    make<UserScriptFlagInstanceUpdate>(flag)->runServerCall();
}

void startFlagScript(const ScriptFlagInstance& flag) {
    InGameScript::trigger(TextEntity::FLAG, flag.scriptflagid, InGameScript::FLAG_DEFAULT, flag.currentState);
}
