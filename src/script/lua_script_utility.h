// Runs the scripts of a story, one at a time. If a script is started while another one runs, the new script
// waits in a queue until the running script has ended and its `whenDone` callback has run. Exception: if the
// callback itself starts a script, this script and all waiting scripts run before the callback goes on. Only
// `executeScript` never waits.
//
// The commands that scripts can call are in script/commands/. The game calls some of these commands, too:
// script/commands.h declares functions for that.
#pragma once

#include "case/state/in_game_script.h"
#include "core/lifetime.h"
#include "script/value.h"

namespace LuaScriptUtility {

// Runs a script of a hook, or puts it into the queue if another script is running. The script can continue to
// other scripts of its hook. `whenDone` is called once, after the last of them, even if a script fails. It
// isn't called if the play has ended.
void runInGameScript(const Ref<InGameScript>& script, const Callback& whenDone = {});
// Runs a script that belongs to no hook, or puts it into the queue. Examples are the scripts of answers in a
// conversation and of quiz questions. `whenDone` is called once after the script, unless the play has ended.
void runFromStringScript(const Text& script, int entityType, const Text& entityID,
                         const Callback& whenDone = {});
// Runs the scripts that can cancel or change one action of the player, such as taking an item. The scripts do
// this with the switches in `Switches::action`, which are reset before the first script.
// - An action can have several scripts, such as one for each item that is combined. `whenDone` is called
//   after each of them. Empty entries in `scripts` are left out.
// - If there is no script, `whenDone` is called at once.
// - `Switches::action.continueAfterScript` is true at first if there is a script, and otherwise false. For
//   using or combining items, false means that the action has failed.
void runForAction(const std::vector<Ref<InGameScript>>& scripts, const Callback& whenDone = {});
// Runs a script at once, even while another one is running. An example is the intro script of a chapter. The
// script can't continue to another script of its hook. If it starts further scripts, for example by changing
// a flag, they wait while a script of the queue is running. If none is running, they run at once.
ScriptAnswer executeScript(const Text& script);
// The error message of the last script that failed, for tests. Players of a published story don't see it.
inline OfPlay<Text> lastMistake;

// Restores what scripts need: the quiz answers, the score and the clock. Call this before the screen of the
// play is built. The clock's scripts run later, in GameTime::runScripts.
void restoreScriptData();

// Returns whether the story in play is a draft, as opposed to a published revision. Only a draft shows its
// player the mistakes in its scripts.
bool isDraft();
// Returns whether each command shows the author a box that says what the command does. This is so in a draft,
// if the setting "show scripts" was on when the latest script started.
bool IsShowScriptsOn();
// Returns the text of the running script, which commands quote in their boxes for the author. Empty if no
// script runs, or if `IsShowScriptsOn` returns false. Starting another script, for example by changing a
// flag, clears the text, so the later commands of the first script have nothing to quote.
const Text& shownScript();

} // namespace LuaScriptUtility
