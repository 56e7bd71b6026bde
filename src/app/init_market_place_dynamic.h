// The way from an open session to the hub, also back from a story: the texts, the catalogue, the theme, the
// hub.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

class InitMarketPlaceDynamic {
public:
    // The source id of a story that was just finished: the hub opens its page.
    static inline OfSession<Text> storyIDCompleted = "";

    // On a cleared stage. Back from a story the texts can stay as they are.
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
