// Ids are texts. In records and server calls, "0" means that there is no id.
#pragma once

#include "platform/text.h"

// Returns whether this is no id: "0", "" or unset.
inline bool isNone(const Text& id) { return id.empty() || id == "0"; }
// Returns the id in the form that records and server calls have: "0" if it is unset.
inline Text orNone(const Text& id) { return id.isSet() ? id : "0"; }
