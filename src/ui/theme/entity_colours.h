// The colours and icons that the current theme has for the kinds of entities, such as people and clues. The
// parameter `kind` is a constant of TextEntity.
#pragma once

#include "platform/text.h"

namespace EntityKinds {

// Returns the theme's colour for this kind. Links have this colour, and so do most names on a light
// background. Black if there is no colour for the kind.
int colourOf(int kind);
// Returns a lighter form of the kind's colour, which is easier to read on a dark background. Grey if there is
// no colour for the kind.
int lightInkOf(int kind);
// Returns the colour for a name that is printed directly on a panel. This is `lightInkOf` if the theme's
// panels are dark, otherwise `colourOf`.
int inkOf(int kind);
// Returns the path of the theme's icon for the kind. Screens show this icon for an entity that has no
// picture. Unset if there is no icon.
Text standInOf(int kind);

} // namespace EntityKinds
