// Functions that text/ calls, but that higher layers (folders of src/) define. They are declared here,
// because text/ must not include headers of higher layers.
#pragma once

#include "platform/display.h"

#include <optional>

struct LinkHandlers;

namespace UpperLayers {

// Returns the English words of a text that was added with `newText`. Unset for all other texts. The game
// shows these words if the server hasn't sent the text. Defined in app/.
Text englishOf(const Text& textID);
// Returns a name of the played sleuth. Throws an exception if no sleuth is in play. `placeholder` is
// "FIRSTNAME", "LASTNAME" or "TITLE". "TITLE" gives the title and the name, such as "Inspector Reed", or only
// the last name if the sleuth has no title. Defined in sleuths/model/.
Text nameOfPlayedSleuth(const Text& placeholder);

// Creates the display for a link in a text. Defined in ui/controls/.
Ref<Display> makeLink(int entityKind, const Text& id, const LinkHandlers* handlers);
// Returns the colour of a link's words. If there is no colour for a kind of entity, links to this kind aren't
// printed, and leave gaps in the text. Defined in ui/controls/.
std::optional<int> linkColour(int entityKind);

} // namespace UpperLayers
