// The three buttons that the settings offer the author of a base story.
#pragma once

namespace AuthorTools {

// Opens the viewer of flags and clues, in place of one that is open.
void showCurrentStatus();
// Puts the state of the play on the clipboard, as a script.
void restoreScript();
// Asks for a script, which then runs as one of the story's own does. A phone takes it from the clipboard.
void submitScriptDialog();

} // namespace AuthorTools
