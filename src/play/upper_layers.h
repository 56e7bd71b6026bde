// Functions that the screens of a play need from higher layers.
#pragma once

namespace UpperLayers {

// Three ways to end a play and go back to the store, defined in app/. `quitToStore` doesn't ask the player,
// and can be called at any moment. `leaveFinishedStory` loads the hub's texts again and opens the story's
// page. `backToStoreInTheme` is for a story that can't begin: its theme stays.
void quitToStore();
void leaveFinishedStory();
void backToStoreInTheme();

// Opens the settings above everything else. Defined in account/.
void openSettings();

} // namespace UpperLayers
