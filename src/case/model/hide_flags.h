// Flags that hide buttons and other parts of a play's screens. A story has such flags for the start of a
// play. Each saved play gets a copy of them, which scripts can change.
#pragma once

#include "core/columns.h"

class HideFlags {
public:
#define FLAG(field, control) bool field = false;
#include "core/hide_flags.inc"
#undef FLAG

    // Returns the flag for a control by its name in scripts, such as "main_map". Null if there is no such
    // control.
    static bool HideFlags::*flagOf(const Text& control);
};

// The columns that say which controls on the screen of a play are hidden. The server sends them in the rows
// of stories and of saved plays. This line copies them from a story's row into the story:
//
//     readRow<HideFlags>(row, *story, hideFlagColumns);
constexpr Column<HideFlags> hideFlagColumns[] = {
#define FLAG(field, control) {#field, &HideFlags::field},
#include "core/hide_flags.inc"
#undef FLAG
};
