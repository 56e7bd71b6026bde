// Runs the scripts of a story, one at a time. A script that is started while another one runs waits in a
// queue. For the exceptions, see `executeScript`.
//
// When a script has ended, its callback `whenDone` is called. The callback can start a new script, for
// example with `runInGameScript`. `runInGameScript` then runs the scripts that still wait in the queue, and
// after them the new script. Only then does it return to the callback.
//
// The commands that scripts can call are in script/commands/. To call one of them from the game, use the
// functions in script/commands.h.
#pragma once

#include "case/state/in_game_script.h"
#include "core/lifetime.h"
#include "script/value.h"

namespace LuaScriptUtility {

// Runs a script of a hook, and right after it the other scripts of this hook to which it continues. If
// another script is running, the new one usually waits in the queue. `whenDone` is called once, after the
// last script, even if a script fails. If the play has ended, `whenDone` isn't called.
void runInGameScript(const Ref<InGameScript>& script, const Callback& whenDone = {});
// Runs a script that belongs to no hook, such as the script of an answer in a conversation. If another script
// is running, the new one usually waits in the queue. `whenDone` is called once after the script, unless the
// play has ended.
void runFromStringScript(const Text& script, int entityType, const Text& entityID,
                         const Callback& whenDone = {});
// Runs the scripts that can cancel or change one action of the player, such as taking an item. The scripts do
// this with the switches in `Switches::action`, which are reset before the first script.
// - `whenDone` is called after each script, unless the play has ended. If there is no script, it is called
//   once, immediately.
// - Empty entries in `scripts` are left out.
void runForAction(const std::vector<Ref<InGameScript>>& scripts, const Callback& whenDone = {});
// Runs a script at once. The queue, in which most scripts wait for each other, calls this function for each
// of its scripts. If you call it directly, for example for the intro script of a chapter:
// - The script can't choose another state of its hook.
// - Scripts that it starts run immediately. But if a script from the queue is running as well, they wait
//   until that script has ended.
ScriptAnswer executeScript(const Text& script);
// The error message of the last script that failed, for tests.
inline OfPlay<Text> lastMistake;

// Restores what scripts need: the quiz answers, the score and the clock. Call this before the screen of the
// play is built. The clock's scripts run later, in GameTime::runScripts.
void restoreScriptData();

// Returns whether the story in play is a draft, as opposed to a published revision. In a draft, message boxes
// tell the author about mistakes in scripts.
bool isDraft();
// Returns whether the author sees message boxes about the commands that scripts call. Such a box says what
// the command does. The boxes appear only in a draft, and only if the setting "show scripts" was on when the
// latest script started.
bool IsShowScriptsOn();
// Returns the text of the running script. The message boxes about the script's commands quote this text. It
// is empty in these cases:
// - No script is running.
// - `IsShowScriptsOn` returns false.
// - The running script has started another script. This deletes the text, and nothing restores it.
const Text& shownScript();

} // namespace LuaScriptUtility
