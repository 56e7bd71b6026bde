// The user's detectives, and how much they have of each attribute, as rows for clients.
#pragma once

#include "server/calls/calls.h"

namespace server {

std::vector<Record> sleuthsOf(const Request& request);
std::vector<Record> sleuthAttributesOf(const Request& request);

} // namespace server
