// Writes the state of a play as a script. When the author runs this script in a new play of the story, that
// play gets the same state. The script may not work in a play that has already changed, because it doesn't
// undo changes. The script leaves out what no command can set, and things for which the play has no record of
// their state (such as a `PersonInstance`).
#pragma once

#include "platform/text.h"

Text gameStateAsScript();

// Returns the commands of a state script that must run a second time if the script changes the chapter. The
// new chapter begins only after the script has ended. It then makes changes of its own, which may undo those
// of the script. Unset if `script` isn't from `gameStateAsScript`, or doesn't change the chapter.
Text restAfterChapterChange(const Text& script);
