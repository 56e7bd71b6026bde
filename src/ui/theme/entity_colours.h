// The colour and the icon that the theme has for each kind of entity (a constant of TextEntity). A kind that
// it doesn't know is black.
#pragma once

#include "platform/text.h"

namespace EntityKinds {

// Of its name in links, titles and lists.
int colourOf(int kind);
// The colours are made for links on paper. This is the lighter one for a dark ground.
int lightInkOf(int kind);
// For a name that stands on a panel itself: the one of the two that suits the theme's panels.
int inkOf(int kind);
// The path of the theme's icon for the kind; unset when it has none.
Text standInOf(int kind);

} // namespace EntityKinds
