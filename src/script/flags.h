// Functions that save a flag's new value and start the flag's script. They don't check the flag's limits.
// They also work for the flags that store the score and the parts of the clock, such as the hour.
#pragma once

class ScriptFlagInstance;

void saveFlag(ScriptFlagInstance& flag, int value);
void startFlagScript(const ScriptFlagInstance& flag);

inline void writeFlag(ScriptFlagInstance& flag, int value) {
    saveFlag(flag, value);
    startFlagScript(flag);
}
