// The commands that the game calls as well as scripts. They behave as they do for a script: they save,
// redraw, report what goes wrong, and tell an author what they do. docs/commands.md describes each.
#pragma once

#include "script/value.h"

namespace LuaScriptUtility {

// Any command, by its name; 0 from one that gives nothing. Raises an Error for a name that no command has.
double runCommand(const Text& name, const ScriptValues& arguments = {});

// By the kind of TextEntity: makePersonKnown and its like. Nothing happens where a kind has no such command.
void makeKnown(int kind, const Text& id);
void makeUnknown(int kind, const Text& id);
// Whoever reads of something knows of it: for who opens a text of the story, once.
void revealLinks(const Text& text);

inline void movePlayer(const Text& locationID) { runCommand(__func__, {locationID}); }
inline void setFlag(const Text& flagID, int value) { runCommand(__func__, {flagID, value}); }
inline void setScore(int value) { runCommand(__func__, {value}); }
inline void switchPersonLook(const Text& lookID) { runCommand(__func__, {lookID}); }
inline void switchPersonEmotion(const Text& personID, const Text& emotionID) {
    runCommand(__func__, {personID, emotionID});
}
// A tutorial's box, without asking whether the clue is known by now.
void openTutorial(const Text& clueID, const Text& size, const Text& position);
inline void displayTutorial(const Text& clueID, const Text& size) { runCommand(__func__, {clueID, size}); }

} // namespace LuaScriptUtility
