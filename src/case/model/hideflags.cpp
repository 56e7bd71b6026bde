/*
 * Compares the control's name with each listed entry; the flags found here are `Text` members, not
 * bools.
 */
#include "case/model/hideflags.h"

Text HideFlags::*HideFlags::flagOf(const Text& control) {
#define FLAG(field, name)                                                                                    \
    if (control == name) return &HideFlags::field;
#include "case/model/hideflags.inc"
#undef FLAG
    return nullptr;
}
