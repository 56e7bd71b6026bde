// What the screens of play ask of higher layers.
#pragma once

namespace UpperLayers {

// The ways out of a play, in app/. The first asks nothing, and is safe at any moment. Behind a story's end
// the hub's texts are read again, and it opens the story's page. A story that can't begin leaves its theme in
// force.
void quitToStore();
void leaveFinishedStory();
void backToStoreInTheme();

// The settings, over all that is open. In account/.
void openSettings();

} // namespace UpperLayers
