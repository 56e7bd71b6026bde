/*
 * Finds a flag by comparing the control's name with each entry of the included list in turn.
 */
#include "case/model/hide_flags.h"

bool HideFlags::*HideFlags::flagOf(const Text& control) {
#define FLAG(field, name)                                                                                    \
    if (control == name) return &HideFlags::field;
#include "core/hide_flags.inc"
#undef FLAG
    return nullptr;
}
