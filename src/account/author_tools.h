// The actions of the three buttons for authors in the settings. The settings have these buttons only while
// the author plays the base story, which is the unpublished version.
#pragma once

namespace AuthorTools {

// Opens a window that lists the flags or clues of the story and their present values. If this window is
// already open, replaces it.
void showCurrentStatus();
// Copies a script to the clipboard that restores the present state of the play.
void restoreScript();
// Asks the author for a script, and runs it like a script of the story. On a phone or tablet, the author
// can't type the script: it is taken from the clipboard.
void submitScriptDialog();

} // namespace AuthorTools
