// What a play leaves in the program's memory, where the next one would meet it, and a session likewise: state
// that outlives a function, and was declared with too long a life. The program's own symbols tell where all
// such state lies, so nobody lists what must be forgotten, only what may stay.
#pragma once

#include "core/lifetime.h"

// Before it begins.
void rememberSharedState(Life life);
// Behind its end. Fails the test for each state that has changed since, and that the end doesn't set back.
void expectNothingLeftBehind(Life life);
