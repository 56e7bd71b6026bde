// Functions that the screens of a play need from higher layers.
#pragma once

namespace UpperLayers {

// End the play and go back to the store, without asking the player first. Defined in app/.
// - `quitToStore` is for a play that isn't finished.
// - `leaveFinishedStory` is for a finished play. The hub then opens the story's page.
// - `backToStoreInTheme` is for a story that can't begin because it has no introduction. Only this
//   function keeps the story's theme in the hub, on purpose.
void quitToStore();
void leaveFinishedStory();
void backToStoreInTheme();

// Opens the settings above everything else. Defined in account/.
void openSettings();

} // namespace UpperLayers
