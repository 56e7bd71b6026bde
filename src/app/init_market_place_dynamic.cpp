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

void say(const TextID& text) { Global::loadingTextDisplay(TextIDs::getText(text)); }

} // namespace

void InitMarketPlaceDynamic::initData(bool reloadTexts) {
    SplashGameLoadDisplay::showOnStage();
    if (reloadTexts)
        runNeeded(make<SvrLoginLanguageTranslatedTextInit>(), {&loadStoreTranslatedText});
    else
        LoadStoreData();
    say(TextIDs::Loading); // until the first answer
}

void InitMarketPlaceDynamic::loadStoreTranslatedText() {
    say(TextIDs::StoreTranslatedTextsLoading);
    runNeeded(make<SvrStoreTranslatedTextInit>(), {&LoadStoreData});
}

void InitMarketPlaceDynamic::LoadStoreData() {
    say(TextIDs::ConnectingToStore);
    runNeeded(make<SvrStoreDataGrab>(), {&loadFriends});
}

void InitMarketPlaceDynamic::loadFriends() {
    if (!Global::UIController) InitLoadMainGameGraphics::askForDefaults();
    StoreInterface::askForCovers();
    say(TextIDs::UserFriendsLoading);
    runNeeded(make<SvrUserFriendsInit>(), {&loadInvitations});
}

void InitMarketPlaceDynamic::loadInvitations() {
    say(TextIDs::UserInvitationsLoading);
    runNeeded(make<SvrUserListInvitations>(), {&loadPermissions});
}

void InitMarketPlaceDynamic::loadPermissions() {
    say(TextIDs::PermissionLoading);
    runNeeded(make<SvrPermissionInit>(), {&loadThemes});
}

void InitMarketPlaceDynamic::loadThemes() {
    if (Global::UIController) return loadMarketPlace();
    Global::UIController = make<UIThemeController>();
    make<InitLoadMainGameGraphics>()->startLoadingThemes(false, true, {&loadMarketPlace});
}

void InitMarketPlaceDynamic::loadMarketPlace() {
    ManageSleuthInstance::addDataToSleuthInstanceCollection();
    say(TextIDs::MarketPlaceLoading);
    auto hub = Global::marketPlaceDynamic = make<MainInterface>();
    hub->name = "mainInterface";
    auto banner = Global::stage->childNamed("serverMessageDisplay"); // the next answer may take long
    Global::clearStage();
    Global::stage->addChild(hub);
    if (banner) Global::stage->addChild(banner);
    Global::setToRepositionOnResize(false);
    Global::resizeScreen();
    if (!Global::caseToLoad.empty()) hub->loadDefaultCase();
    if (!storyIDCompleted.empty()) {
        Global::caseToLoad = std::exchange(storyIDCompleted, "");
        hub->loadDefaultCase(true);
    }
    if (onLastScreen) onLastScreen();
}
