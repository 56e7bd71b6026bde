// Where every script of a story runs. One runs at a time: a script that is started meanwhile waits in a
// queue, and runs after the running one and that one's completion. What scripts can call is in commands/;
// what the game itself may call of that, in commands.h.
#pragma once

#include "case/state/in_game_script.h"
#include "core/lifetime.h"
#include "script/value.h"

namespace LuaScriptUtility {

// `whenDone` comes once, behind the script and all that it continues to, however they end.
void runInGameScript(const Ref<InGameScript>& script, const Callback& whenDone = {});
// The same for a text that is no state of a machine: that of an answer in a talk, or of a question.
void runFromStringScript(const Text& script, int entityType, const Text& entityID,
                         const Callback& whenDone = {});
// The scripts that have a say in one thing that the player does: `Switches::action` is fresh for them
// together. An empty one stands for nothing. `whenDone` comes behind each, or once when there is none; then
// no use and no combination has succeeded.
void runForAction(const std::vector<Ref<InGameScript>>& scripts, const Callback& whenDone = {});
// Runs a text at once, outside the queue. It has no state, and what it starts runs inside it.
ScriptAnswer executeScript(const Text& script);
// What Lua said of the last script that failed. Players of a published story are told nothing of it.
inline OfPlay<Text> lastMistake;

// For the start of play, before the case screen is built: brings back the score and the clock from their
// flags, which runs the clock's scripts. What the scripts of another play have set is forgotten.
void startPlay();

// What is being written is played, as opposed to a published revision. Only that has authors.
bool isDraft();
// The author display: while it is on, every command tells in a box what it does.
bool IsShowScriptsOn();
// The running script as those boxes quote it; empty between scripts.
const Text& shownScript();

} // namespace LuaScriptUtility
