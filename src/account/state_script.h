// Returns a script that gives the present state of the play to a new play of the story. The script may not
// work in a play that has already changed, because it doesn't undo changes. It leaves out what no command can
// set, and things for which the play has no record (such as a `PersonInstance`).
#pragma once

#include "platform/text.h"

Text gameStateAsScript();

// Returns the commands of a state script that must run again after the script has changed the chapter. The
// new chapter begins only after the script has ended, and may undo what the script did. Unset if `script`
// doesn't change the chapter, or isn't from `gameStateAsScript`.
Text restAfterChapterChange(const Text& script);
