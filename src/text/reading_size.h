// readingSize() returns the size of the letters for long texts of the story, and for the answers in a
// conversation. The letters are larger if the player has chosen large text in the settings.
#pragma once

#include "core/user_dellbrine_settings.h"
#include "text/text_library.h"

inline unsigned readingSize() {
    const auto& settings = Global::currentUserSettings;
    return settings && settings->largeText == 1 ? TextLibrary::XLARGE : TextLibrary::LARGE;
}
