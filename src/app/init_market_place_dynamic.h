// InitMarketPlaceDynamic opens the hub, for example when the game starts and after each play. First it loads
// what the hub needs, such as the list of stories and the player's friends.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

class InitMarketPlaceDynamic {
public:
    // The `sourceCaseID` of the story that the player has just finished. All revisions of a story share this
    // id. When the hub opens, the game empties this variable and shows the page of the story.
    static inline OfSession<Text> storyIDCompleted = "";

    // Loads everything that the hub needs, and opens the hub. The stage must be empty.
    //
    // The hub's texts include the endings that the player's own sleuths have reached. So set `reloadTexts` to
    // false only if the player hasn't finished a story since the texts were last loaded.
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
