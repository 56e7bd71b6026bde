// Which controls on the screen of a play are hidden: one flag for each control. A story has such flags for
// the start of a play. Each saved play gets a copy of them, which scripts can change.
#pragma once

#include "core/columns.h"

class HideFlags {
public:
#define FLAG(field, control) bool field = false;
#include "case/model/hide_flags.inc"
#undef FLAG

    // Returns the flag for a control by its name in scripts, such as "main_map". Null if there is no such
    // control.
    static bool HideFlags::*flagOf(const Text& control);
};

// The columns for the flags in the server's rows, both for a story and for a saved play. Read the flags with
// readRow<HideFlags>(row, record, hideFlagColumns). `record` is the story or the saved play.
constexpr Column<HideFlags> hideFlagColumns[] = {
#define FLAG(field, control) {#field, &HideFlags::field},
#include "case/model/hide_flags.inc"
#undef FLAG
};
