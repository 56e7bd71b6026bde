// Gives a thing or the story a script during a test, as if the server had sent the script. Tests need this
// for hooks that only stories on other servers can have:
//
//     addScript(TextEntity::STORY, Global::sleuthToPlayAs->caseId, CASE_PREDYNGO, "Effects.addScore(1)");
#pragma once

#include "case/state/in_game_script.h"
#include "core/current_play.h"
#include "sleuths/model/sleuth_instance.h"

// Adds a script that runs only while the thing is in the state "1". This function puts the story into that
// state. The maps, neighbourhoods, locations, doors and hover spots of a Places have it from the start. To
// let the script of a flag run, set the flag's `currentState` to "1".
inline void addScript(int kind, const Text& id, int hook, const Text& text) {
    auto script = make<InGameScript>();
    script->scriptID = "1";
    script->entityType = kind;
    script->sourceID = id;
    script->scriptType = hook;
    script->script = text;
    InGameScript::addInGameScriptToCollection(script);
    if (kind == TextEntity::STORY) Global::sleuthToPlayAs->hookStates[size_t(hook)] = "1";
}
