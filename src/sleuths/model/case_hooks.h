// The hooks of a whole story: moments in a play at which the story can run a script, such as a move or the
// end of the briefing. The hooks of people, items and other things are in case/state/in_game_script.h.
#pragma once

enum CaseHook {
#define HOOK(name, ...) name,
#include "core/case_hooks.inc"
#undef HOOK
    CASE_STATE_MAX // the number of hooks; as a value, it means "no hook"
};

// The server saves which script a hook runs next, and has two names for this value. For example, a saved play
// contains "currentIntroState" (`key`), but the call that changes it sends "currentintrostate" (`stateName`).
struct CaseHookNames {
    const char *key, *stateName;
};
constexpr CaseHookNames caseHookNames[] = {
#define HOOK(name, ...) {__VA_ARGS__},
#include "core/case_hooks.inc"
#undef HOOK
};
