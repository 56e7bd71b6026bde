// The user's detectives, and how much they have of each attribute, as rows for clients.
#pragma once

#include "server/calls/calls.h"

namespace server {

Rows sleuthsOf(const Request& request);
Rows sleuthAttributesOf(const Request& request);
// A row for each story that one of them has finished, by the first play that did.
Rows careersOf(const Request& request);
// What the endings of those rows tell, by text id. Every other ending would give a solution away.
Record careerTextsOf(const Request& request, const std::string& languageID);

} // namespace server
