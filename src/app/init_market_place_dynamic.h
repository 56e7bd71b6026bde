// InitMarketPlaceDynamic opens the hub: when the game starts, after a login, and after each play. First it
// loads what the hub needs, such as the list of stories and the player's friends.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

class InitMarketPlaceDynamic {
public:
    // The `sourceCaseID` of the story that the player has just finished. All revisions of a story share this
    // id. The hub shows the page of this story when it opens, and then empties the variable.
    static inline OfSession<Text> storyIDCompleted = "";

    // Loads everything that the hub needs, and opens the hub. The stage must be empty. `reloadTexts` can be
    // false after a play that the player hasn't finished. After a finished play, the hub needs new texts.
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
