// What texts ask of higher layers, whose things they name.
#pragma once

#include "platform/display.h"

#include <optional>

struct LinkHandlers;

namespace UpperLayers {

// A text of the game's own that another server doesn't have; unset for any other text. In app/, where the
// game's own server is known, which has the words.
Text englishOf(const Text& textID);
// "FIRSTNAME", "LASTNAME" or "TITLE" in a text. In sleuths/model/.
Text nameOfPlayedSleuth(const Text& placeholder);

// A link: what it is printed on, and its colour (none: it leaves a gap). In ui/controls/.
Ref<Display> makeLink(int entityKind, const Text& id, const LinkHandlers* handlers);
std::optional<int> linkColour(int entityKind);

} // namespace UpperLayers
