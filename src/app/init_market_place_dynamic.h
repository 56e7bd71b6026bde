// InitMarketPlaceDynamic opens the hub: when the game starts, after a login, and after each play. First it
// loads what the hub needs, such as the list of stories and the player's friends.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

class InitMarketPlaceDynamic {
public:
    // The story that the player has just finished, by its `sourceCaseID`: the id that all revisions of a
    // story share. As soon as the hub has opened, it shows the page of this story, and the variable is empty
    // again.
    static inline OfSession<Text> storyIDCompleted = "";

    // Loads everything that the hub needs, and opens it. The stage must be empty. `reloadTexts` can be false
    // after a play that the player hasn't finished. After a finished play, the hub needs new texts, which are
    // about the story's ending.
    static void initData(bool reloadTexts = true);

private:
    static void loadStoreTranslatedText();
    static void LoadStoreData();
    static void loadFriends();
    static void loadInvitations();
    static void loadPermissions();
    static void loadThemes();
    static void loadMarketPlace();
};
