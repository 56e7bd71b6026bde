// The interface texts that the screens outside a play share. text/text_ids.h explains how to add one.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID NoAnswer = newText("NoAnswer");
inline constexpr TextID MayBeDone = newText("MayBeDone");
inline constexpr TextID SendAgain = newText("SendAgain");

inline constexpr TextID IntKeyboard{26150, 300617};
inline constexpr TextID RegisterFailed{26169, 300636};
inline constexpr TextID CaseSearch{26217, 300684};
inline constexpr TextID Free{26222, 300689};
inline constexpr TextID NoCasesFound{26226, 300693};
inline constexpr TextID First{32298, 372232};
inline constexpr TextID Last{32299, 372233};
inline constexpr TextID REMOVE{420096};
inline constexpr TextID Quantity{420097};
inline constexpr TextID Price{420098};

} // namespace TextIDs
