// Saves a new value in a flag and starts the flag's script. The flag can be one of the story's own, or hold
// the score or a unit of the clock. The caller must keep the value within the flag's limits.
#pragma once

class ScriptFlagInstance;

void saveFlag(ScriptFlagInstance& flag, int value);
void startFlagScript(const ScriptFlagInstance& flag);

inline void writeFlag(ScriptFlagInstance& flag, int value) {
    saveFlag(flag, value);
    startFlagScript(flag);
}
