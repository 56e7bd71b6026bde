// Returns a script that brings a new play of the story into the present state of this play. The script may
// not work in a play that has already changed, because it doesn't undo changes. It leaves out conversations,
// the states of scripts, and a few other things, such as which notes are hidden.
#pragma once

#include "platform/text.h"

Text gameStateAsScript();

// Returns the commands of `script` that must run a second time when a new chapter has begun. For example, an
// author runs a script that copies the state of another play:
//
// 1. The script chooses chapter 2 as the next chapter, and moves a witness to the boat shed.
// 2. When the script has ended, chapter 2 begins. This moves the witness to the inn.
// 3. The commands run a second time, and the witness is in the boat shed again, as in the other play.
//
// Unset if `script` doesn't change the chapter, or isn't from `gameStateAsScript`.
Text restAfterChapterChange(const Text& script);
