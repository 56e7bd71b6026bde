// The actions of the three buttons for authors in the settings. The settings have these buttons only in a
// play of the base story, which is the unpublished version.
#pragma once

namespace AuthorTools {

// Opens a window that lists the story's flags (numbers that its scripts use) with their present values. In
// this window, the author can also choose a list of the clues. A new window replaces one that is already
// open.
void showCurrentStatus();
// Copies a script to the clipboard that restores the present state of the play.
void restoreScript();
// Asks the author for a script, and runs it like a script of the story. On a phone or tablet, the author
// can't type the script: it is taken from the clipboard.
void submitScriptDialog();

} // namespace AuthorTools
