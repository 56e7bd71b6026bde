// Functions with which the game itself runs script commands. The commands do the same as in a script.
// docs/commands.md describes each command.
#pragma once

#include "script/value.h"

namespace LuaScriptUtility {

// Runs a command by its name. Returns the command's result, or 0 if there is none. Throws an Error if there
// is no such command, or if an argument is wrong. Other errors are only reported, unless the command has the
// option `endsScript`: then they are thrown, too.
double runCommand(const Text& name, const ScriptValues& arguments = {});

// Make an entity known or unknown with the command for its kind, such as makePersonKnown. Do nothing if there
// is no such command. `kind` is a constant of TextEntity. `makeKnown` doesn't change a location that isn't
// hidden.
void makeKnown(int kind, const Text& id);
void makeUnknown(int kind, const Text& id);
// Calls `makeKnown` for each unknown person or thing that `text` links to, because the player reads about it.
// Call this once when the player opens a text of the story.
void revealLinks(const Text& text);

inline void movePlayer(const Text& locationID) { runCommand(__func__, {locationID}); }
inline void setFlag(const Text& flagID, int value) { runCommand(__func__, {flagID, value}); }
inline void setScore(int value) { runCommand(__func__, {value}); }
inline void switchPersonLook(const Text& lookID) { runCommand(__func__, {lookID}); }
inline void switchPersonEmotion(const Text& personID, const Text& emotionID) {
    runCommand(__func__, {personID, emotionID});
}
// Opens a clue's tutorial box, even if the player knows the clue already. The command `displayTutorial` opens
// no box for a known clue, unless the author wants the clue to be shown each time.
void openTutorial(const Text& clueID, const Text& size, const Text& position);
inline void displayTutorial(const Text& clueID, const Text& size) { runCommand(__func__, {clueID, size}); }

} // namespace LuaScriptUtility
