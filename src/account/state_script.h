// Returns a script that brings a new play of the story into the present state of this play. The script may
// not work in a play that has already changed, because it doesn't undo changes. It leaves out what no command
// can set, and things for which the play has no record (such as a `PersonInstance`).
#pragma once

#include "platform/text.h"

Text gameStateAsScript();

// Returns the commands of `script` that must run again when the next chapter has begun. This chapter begins
// only after the script has ended, and may undo what the script did. Unset if `script` doesn't change the
// chapter, or isn't from `gameStateAsScript`.
Text restAfterChapterChange(const Text& script);
