// Leaving a play: what it has left in the shared state is forgotten, so that nothing of it acts in the next
// one.
#pragma once

class ClearGameData {
public:
    // The way back to the hub, in the built-in theme. It asks nothing, and is safe at any moment.
    static void quitToStore();
    // The same behind a story's end: the hub's texts are read again, and it opens the story's page.
    static void leaveFinishedStory();
    // The same for a story that can't begin: its theme stays, and the hub's texts are read again.
    static void backToStoreInTheme();

    // Who calls this has cleared the stage.
    static void clearStaticData();
};
