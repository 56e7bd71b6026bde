// Finds variables that keep what a play or a session has left in them, so that the next one would find it
// there. They were declared with too long a lifetime (see core/lifetime.h). The program's own table of
// symbols says where all variables are in memory. So left_behind.cpp only lists those that may keep their
// values.
#pragma once

#include "core/lifetime.h"

// Call this before the play or session begins.
void rememberSharedState(Life life);
// Call this after its end. Fails the test for each variable that has changed since then and was not reset.
void expectNothingLeftBehind(Life life);
