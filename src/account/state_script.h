// Returns a script that brings a new play of the story into the present state of this play. The script may
// not work in a play that has already changed, because it doesn't undo changes. It leaves out conversations,
// the states of scripts, and a few other things, such as which notes are hidden.
#pragma once

#include "platform/text.h"

Text gameStateAsScript();

// Returns the commands of `script` that must run a second time after a new chapter has begun, because the
// beginning of a chapter can undo what they have changed. For example:
//
// 1. `script` chooses chapter 2 as the next chapter, and moves a witness to the boat shed.
// 2. When `script` has ended, chapter 2 begins. This moves the witness to the inn.
// 3. The commands run a second time, and move the witness to the boat shed again.
//
// Unset if `script` doesn't change the chapter, or isn't a play's state as `gameStateAsScript` writes it.
Text restAfterChapterChange(const Text& script);
