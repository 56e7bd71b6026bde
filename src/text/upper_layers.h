// Functions that text/ calls, but that higher layers (folders of src/) define. They are declared here,
// because text/ must not include headers of higher layers.
#pragma once

#include "platform/display.h"

#include <optional>

struct LinkHandlers;

namespace UpperLayers {

// Returns the English words of a text that was added with `newText`. Unset for all other texts. The game
// shows these words if it is connected to a server that doesn't know the text. Defined in app/, because the
// words are in the game's built-in server, and only app/ includes headers of the built-in server.
Text englishOf(const Text& textID);
// Returns a name of the played sleuth. `placeholder` is "FIRSTNAME", "LASTNAME" or "TITLE". For "TITLE",
// returns the title together with the name, such as "Inspector Reed", or only the last name if the sleuth has
// no title. Throws an exception if no sleuth is in play. Defined in sleuths/model/.
Text nameOfPlayedSleuth(const Text& placeholder);

// `makeLink` creates the display for a link in a text. `linkColour` returns the colour of the link's words.
// If it returns no colour for a kind of entity, links to this kind aren't printed, and the text has gaps in
// their place. Defined in ui/controls/.
Ref<Display> makeLink(int entityKind, const Text& id, const LinkHandlers* handlers);
std::optional<int> linkColour(int entityKind);

} // namespace UpperLayers
