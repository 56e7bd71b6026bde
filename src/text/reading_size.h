// The size in which the player reads the texts of the story.
#pragma once

#include "core/user_dellbrine_settings.h"
#include "text/text_library.h"

// Returns the size of the letters for a text of the story that is normally printed in the size `normal`, such
// as TextLibrary::SMALL. If the player has chosen large text in the settings, returns a larger size: XLARGE
// for texts that are normally LARGE, and LARGE for smaller ones.
inline unsigned readingSize(unsigned normal = TextLibrary::LARGE) {
    const auto& settings = Global::currentUserSettings;
    if (!settings || settings->largeText != 1) return normal;
    return normal == TextLibrary::SMALL || normal == TextLibrary::NORMAL ? TextLibrary::LARGE
                                                                         : TextLibrary::XLARGE;
}
