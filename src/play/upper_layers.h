// Functions that the screens of a play need from higher layers.
#pragma once

namespace UpperLayers {

// End the play and go back to the store. Defined in app/.
// - `quitToStore` leaves a play that isn't finished. It doesn't ask the player first.
// - `leaveFinishedStory` also loads the hub's texts again, and opens the story's page.
// - `backToStoreInTheme` is for a story that can't begin. The hub keeps the theme of this story.
void quitToStore();
void leaveFinishedStory();
void backToStoreInTheme();

// Opens the settings above everything else. Defined in account/.
void openSettings();

} // namespace UpperLayers
