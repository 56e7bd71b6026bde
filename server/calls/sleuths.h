// The user's detectives, and how much they have of each attribute, as rows for clients.
#pragma once

#include "server/calls/calls.h"

namespace server {

Rows sleuthsOf(const Request& request);
Rows sleuthAttributesOf(const Request& request);

} // namespace server
