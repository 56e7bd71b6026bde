// The play in progress as a script for its author, which brings a new play of the story to the same state. It
// sets what has changed and takes nothing back; what no command sets, or what has no record, is left out.
#pragma once

#include "platform/text.h"

Text gameStateAsScript();
