// InitMarketPlaceDynamic opens the hub, when a session has been opened and when a play has ended. First it
// loads the texts, the catalogue, the player's friends and the theme.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

class InitMarketPlaceDynamic {
public:
    // The source id of a story that the player has just finished. The hub opens this story's page. Empty if
    // there is none.
    static inline OfSession<Text> storyIDCompleted = "";

    // Loads everything and opens the hub. The stage must be empty. After a play, `reloadTexts` can be false
    // if the player hasn't finished the story: the texts are then the same as before.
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
