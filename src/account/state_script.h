// The play in progress as a script for its author, which brings a new play of the story to the same state. It
// sets what has changed and takes nothing back; what no command sets, or what has no record, is left out.
#pragma once

#include "platform/text.h"

Text gameStateAsScript();

// A chapter brings changes of its own when it is entered, which is after the script has ended. This is what
// has to run again then. Unset for any script but a state script that goes to a chapter.
Text restAfterChapterChange(const Text& script);
