// Finds variables that wrongly keep their values when a play or a session ends. They were declared with too
// long a lifetime (see core/lifetime.h). The variables are found automatically, in the program's table of
// symbols. Only those that may keep their values must be listed by name, in left_behind.cpp.
#pragma once

#include "core/lifetime.h"

// Call this before the play or session begins.
void rememberSharedState(Life life);
// Call this when the play or session has ended. Fails the test for each variable that has changed since
// `rememberSharedState` was called, and that should have been reset.
void expectNothingLeftBehind(Life life);
