// Writes the state of a play as a script. When the author runs this script in a new play of the story, the
// new play gets the same state. The script only adds changes and undoes none. It leaves out what no command
// can set, and things without a record in the play.
#pragma once

#include "platform/text.h"

Text gameStateAsScript();

// Returns the part of a state script that must run a second time if the script goes to another chapter. That
// chapter makes changes of its own when it is entered, but this happens only after the script has ended.
// Unset if `script` isn't from `gameStateAsScript`, or stays in the chapter.
Text restAfterChapterChange(const Text& script);
