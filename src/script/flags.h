// Writing a flag, be it one of the story's own, the score or a unit of the clock. Bounds are the caller's.
#pragma once

class ScriptFlagInstance;

void saveFlag(ScriptFlagInstance& flag, int value);
void startFlagScript(const ScriptFlagInstance& flag);

inline void writeFlag(ScriptFlagInstance& flag, int value) {
    saveFlag(flag, value);
    startFlagScript(flag);
}
