// Which controls of the case screen are hidden. A story says how a play of it begins; each saved play starts
// with a copy of that and has flags of its own from then on.
#pragma once

#include "core/columns.h"

class HideFlags {
public:
#define FLAG(field, control) bool field = false;
#include "case/model/hide_flags.inc"
#undef FLAG

    // By the control's name. Null when there is no such control.
    static bool HideFlags::*flagOf(const Text& control);
};

// For a story's row and a saved play's: readRow<HideFlags>(row, record, hideFlagColumns).
constexpr Column<HideFlags> hideFlagColumns[] = {
#define FLAG(field, control) {#field, &HideFlags::field},
#include "case/model/hide_flags.inc"
#undef FLAG
};
