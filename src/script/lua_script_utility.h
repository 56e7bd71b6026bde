// Runs the scripts of a story, one at a time. A script that is started while another one runs waits in a
// queue. It runs after the running script and the completion of that script.
//
// script/commands/ has the commands that scripts can call, and script/commands.h those that the game calls
// too.
#pragma once

#include "case/state/in_game_script.h"
#include "core/lifetime.h"
#include "script/value.h"

namespace LuaScriptUtility {

// Runs a state's script through the queue. `whenDone` is called once, after the script and all states that it
// continues to, even if they fail. It isn't called if the play has ended.
void runInGameScript(const Ref<InGameScript>& script, const Callback& whenDone = {});
// Runs a script that isn't a state through the queue, such as the script of an answer in a conversation or of
// a question in the quiz. `whenDone` is called once, after the script.
void runFromStringScript(const Text& script, int entityType, const Text& entityID,
                         const Callback& whenDone = {});
// Runs the scripts that can cancel or change one action of the player, such as taking an item. They share
// `Switches::action`, which is reset before the first one. `scripts` may have empty entries. `whenDone` is
// called after each script, or once if there is no script. Without a script, using or combining items fails.
void runForAction(const std::vector<Ref<InGameScript>>& scripts, const Callback& whenDone = {});
// Runs a script at once, outside the queue. The script isn't a state, so it can't go on to another one. What
// it starts runs at once too, unless a script of the queue is running.
ScriptAnswer executeScript(const Text& script);
// The error message of the last script that failed, for tests. Players of a published story don't see it.
inline OfPlay<Text> lastMistake;

// Restores what scripts need when a play starts: the quiz answers, the score and the clock. Call this before
// the screen of the play is built. The clock's scripts run later, in GameTime::runScripts.
void restoreScriptData();

// Returns whether the story in play is a draft, as opposed to a published revision. Only a draft shows its
// player the mistakes in its scripts.
bool isDraft();
// Returns whether commands tell the author in boxes what they do. They do so in a draft, if the setting "show
// scripts" is on.
bool IsShowScriptsOn();
// Returns the text of the running script for these boxes. Empty while no script runs.
const Text& shownScript();

} // namespace LuaScriptUtility
