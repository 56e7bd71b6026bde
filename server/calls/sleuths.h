// The user's own detectives and the levels of their attributes, as rows for the game.
#pragma once

#include "server/calls/calls.h"

namespace server {

Rows sleuthsOf(const Request& request);
Rows sleuthAttributesOf(const Request& request);

} // namespace server
