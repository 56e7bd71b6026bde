// The size of what the player reads at length: a text of the story, and the answers in a talk.
#pragma once

#include "core/user_dellbrine_settings.h"
#include "text/text_library.h"

inline unsigned readingSize() {
    const auto& settings = Global::currentUserSettings;
    return settings && settings->largeText == 1 ? TextLibrary::XLARGE : TextLibrary::LARGE;
}
