// The actions of the three buttons for authors in the settings. The buttons are only there while the author
// plays the base story, which isn't published.
#pragma once

namespace AuthorTools {

// Opens a viewer for the flags and clues of the story. Replaces a viewer that is open already.
void showCurrentStatus();
// Copies the state of the play to the clipboard, as a script.
void restoreScript();
// Asks the author for a script, and runs it like a script of the story. On a phone, the script comes from the
// clipboard.
void submitScriptDialog();

} // namespace AuthorTools
