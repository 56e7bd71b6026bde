// Functions that save a flag's new value and start the flag's script. The flag can be one of the story's own,
// or one that stores the score or a part of the clock, such as the hour. The functions don't check the flag's
// limits.
#pragma once

class ScriptFlagInstance;

void saveFlag(ScriptFlagInstance& flag, int value);
void startFlagScript(const ScriptFlagInstance& flag);

inline void writeFlag(ScriptFlagInstance& flag, int value) {
    saveFlag(flag, value);
    startFlagScript(flag);
}
