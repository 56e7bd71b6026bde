// The points of a play at which a script of the story itself may run, such as a move or the end of the
// briefing. For each of them a saved play knows which of the story's scripts is next.
#pragma once

enum CaseHook {
#define HOOK(name, ...) name,
#include "sleuths/model/case_hooks.inc"
#undef HOOK
    CASE_STATE_MAX // how many there are; as a hook it means none
};

// By hook: the key of its state in a saved play's row, and the name under which the state is saved.
struct CaseHookNames {
    const char *key, *stateName;
};
constexpr CaseHookNames caseHookNames[] = {
#define HOOK(name, ...) {__VA_ARGS__},
#include "sleuths/model/case_hooks.inc"
#undef HOOK
};
