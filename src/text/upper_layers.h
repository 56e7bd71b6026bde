// Functions that this layer calls, but that later layers (folders of src/) define, because text/ must not
// include their headers.
#pragma once

#include "platform/display.h"

#include <optional>

struct LinkHandlers;

namespace UpperLayers {

// Returns the English words of a text that was added with `newText`, for servers that don't know this text.
// Unset for all other texts. Defined in app/, which can read the words that are built into the game's own
// server.
Text englishOf(const Text& textID);
// Returns a name of the played sleuth. `placeholder` is "FIRSTNAME", "LASTNAME" or "TITLE", which gives the
// title with the name, such as "Inspector Reed". Defined in sleuths/model/.
Text nameOfPlayedSleuth(const Text& placeholder);

// `makeLink` creates the display for a link in a text. `linkColour` returns the colour of the link's words;
// if this kind of entity has none, the text has a gap there. Defined in ui/controls/.
Ref<Display> makeLink(int entityKind, const Text& id, const LinkHandlers* handlers);
std::optional<int> linkColour(int entityKind);

} // namespace UpperLayers
