// Functions that save a flag's new value and start the flag's script. They don't check the flag's limits.
// The score and the parts of the clock, such as the hour, are saved with these functions, too.
#pragma once

class ScriptFlagInstance;

void saveFlag(ScriptFlagInstance& flag, int value);
void startFlagScript(const ScriptFlagInstance& flag);

inline void writeFlag(ScriptFlagInstance& flag, int value) {
    saveFlag(flag, value);
    startFlagScript(flag);
}
