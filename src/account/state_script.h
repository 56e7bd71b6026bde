// Writes the state of a play as a script. When the author runs this script in a new play of the story, the
// new play gets the same state. The script only adds changes and undoes none. It leaves out what no command
// can set, and things without a record in the play.
#pragma once

#include "platform/text.h"

Text gameStateAsScript();

// Returns the part of a state script that must run a second time if the script goes to another chapter. The
// chapter is entered only after the script has ended, and then makes changes of its own, which may undo those
// of the script. Unset if `script` isn't from `gameStateAsScript`, or stays in the chapter.
Text restAfterChapterChange(const Text& script);
