/*
 * Opens the hub through a chain of server calls, in which each function starts one call and names
 * the next function as its continuation. The texts come first if they are wanted, then the store
 * data, friends, invitations and permissions, then the theme. `loadMarketPlace` ends the chain by
 * replacing the loading screen with the hub. The functions are static, so what they share is in
 * `Global` and in `storyIDCompleted`.
 */
#include "app/init_market_place_dynamic.h"

#include "app/connect.h"
#include "app/index.h"
#include "app/relayout.h"
#include "app/texts.h"
#include "case/load/catalogue_calls.h"
#include "core/global.h"
#include "hub/main_interface.h"
#include "hub/store_interface.h"
#include "sleuths/model/manage_sleuth_instance.h"
#include "social/model/social_calls.h"
#include "text/common_texts.h"
#include "text/language_calls.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/theme/init_load_main_game_graphics.h"
#include "ui/theme/ui_theme_controller.h"
#include "ui/theme/upper_layers.h"

namespace {

void showStatus(const TextID& text) { Global::loadingTextDisplay(TextIDs::getText(text)); }

} // namespace

void InitMarketPlaceDynamic::initData(bool reloadTexts) {
    SplashGameLoadDisplay::showOnStage();
    if (reloadTexts)
        runRequiredCall(make<SvrLoginLanguageTranslatedTextInit>(), {&loadStoreTranslatedText});
    else
        LoadStoreData();
    showStatus(TextIDs::Loading); // shown until the first answer arrives
}

void InitMarketPlaceDynamic::loadStoreTranslatedText() {
    showStatus(TextIDs::StoreTranslatedTextsLoading);
    runRequiredCall(make<SvrStoreTranslatedTextInit>(), {&LoadStoreData});
}

void InitMarketPlaceDynamic::LoadStoreData() {
    showStatus(TextIDs::ConnectingToStore);
    runRequiredCall(make<SvrStoreDataGrab>(), {&loadFriends});
}

void InitMarketPlaceDynamic::loadFriends() {
    // Without a theme, `loadThemes` will have to load one at the end of the chain. Asking for it
    // here uses the time that the remaining server calls take.
    if (!Global::UIController) InitLoadMainGameGraphics::prefetchDefaultTheme();
    StoreInterface::askForCovers();
    showStatus(TextIDs::UserFriendsLoading);
    runRequiredCall(make<SvrUserFriendsInit>(), {&loadInvitations});
}

void InitMarketPlaceDynamic::loadInvitations() {
    showStatus(TextIDs::UserInvitationsLoading);
    runRequiredCall(make<SvrUserListInvitations>(), {&loadPermissions});
}

void InitMarketPlaceDynamic::loadPermissions() {
    showStatus(TextIDs::PermissionLoading);
    runRequiredCall(make<SvrPermissionInit>(), {&loadThemes});
}

void InitMarketPlaceDynamic::loadThemes() {
    // A controller from an earlier opening of the hub is used again, so after a play the chain
    // goes straight to the hub.
    if (Global::UIController) return loadMarketPlace();
    Global::UIController = make<UIThemeController>();
    make<InitLoadMainGameGraphics>()->startLoadingThemes(false, true, {&loadMarketPlace});
}

void InitMarketPlaceDynamic::loadMarketPlace() {
    ManageSleuthInstance::addDataToSleuthInstanceCollection();
    showStatus(TextIDs::MarketPlaceLoading);
    auto hub = Global::marketPlaceDynamic = make<MainInterface>();
    hub->name = "mainInterface";
    // Keep the maintenance banner on the stage. Otherwise the player wouldn't see it until the server's next
    // answer, which may take long.
    auto banner = Global::stage->childNamed("serverMessageDisplay");
    // `banner` was looked up before this line, because afterwards the stage no longer has it. It
    // is added after the hub, so that it lies above it.
    Global::clearStage();
    Global::stage->addChild(hub);
    if (banner) Global::stage->addChild(banner);
    Global::setToRepositionOnResize(false);
    Global::resizeScreen();
    if (!Global::caseToLoad.empty()) hub->loadDefaultCase();
    // The story just finished comes after the one in `caseToLoad`, and takes its place there. If
    // `storyIDCompleted` is "42", `caseToLoad` becomes "42" and `storyIDCompleted` becomes empty,
    // so the next opening of the hub doesn't show that page again.
    if (!storyIDCompleted.empty()) {
        Global::caseToLoad = std::exchange(storyIDCompleted, "");
        hub->loadDefaultCase(true);
    }
    // The check is needed because calling an empty `std::function` throws an exception.
    if (onLastScreen) onLastScreen();
}
