// InitMarketPlaceDynamic opens the hub: when the game starts, after a login, and after each play. First it
// loads the texts, the catalogue, the player's friends and the theme.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

class InitMarketPlaceDynamic {
public:
    // The `sourceCaseID` of the story that the player has just finished. The hub then opens the page of this
    // story. Empty if the player has finished none.
    static inline OfSession<Text> storyIDCompleted = "";

    // Loads everything that the hub needs, and opens it. The stage must be empty. After a play, `reloadTexts`
    // can be false if the player hasn't finished the story. Only a finished story brings new texts: those
    // about its ending.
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
