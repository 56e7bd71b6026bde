/*
 * Opens the hub in a short chain: the two sets of texts if they are wanted, then the store data,
 * the theme and the hub itself. Each function hands the next one to `runNeeded` or to the theme
 * loader as a callback. The loading screen stays until `loadMarketPlace` clears the stage.
 */
#include "app/initmarketplacedynamic.h"

#include "app/connect.h"
#include "app/index.h"
#include "core/global.h"
#include "core/splashgameloaddisplay.h"
#include "hub/cataloguecalls.h"
#include "hub/maininterface.h"
#include "sleuths/model/managesleuthinstance.h"
#include "text/languagecalls.h"
#include "text/textids.h"
#include "ui/controls/button.h"
#include "ui/controls/initloadmaingamegraphics.h"
#include "ui/controls/uithemecontroller.h"

namespace {

void say(const TextID& text) { Global::loadingTextDisplay(TextIDs::getText(text)); }

} // namespace

// If `reloadTexts` is false, both text calls are left out and the chain begins with the store
// data.
void InitMarketPlaceDynamic::initData(bool reloadTexts) {
    Button::clearEnterDefault();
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
    // later: social (behind the catalogue the user's friends, invitations and permissions)
    Global::loadingTextDisplay("Connecting to Server...");
    runNeeded(make<SvrStoreDataGrab>(), {&loadThemes});
}

void InitMarketPlaceDynamic::loadThemes() {
    // The theme is loaded only once. When the hub opens again, the controller already exists and
    // no loading is needed.
    if (Global::UIController) return loadMarketPlace();
    Global::UIController = make<UIThemeController>();
    make<InitLoadMainGameGraphics>()->startLoadingThemes(false, true, {&loadMarketPlace});
}

void InitMarketPlaceDynamic::loadMarketPlace() {
    ManageSleuthInstance::addDataToSleuthInstanceCollection();
    say(TextIDs::MarketPlaceLoading);
    auto hub = Global::marketPlaceDynamic = make<MainInterface>();
    hub->name = "mainInterface";
    // Take the banner before the stage is cleared, since it couldn't be found by its name
    // afterwards. Adding it again after the hub puts it on top.
    auto banner = Global::stage->childNamed("serverMessageDisplay"); // the next answer may take long
    Global::clearStage();
    Global::stage->addChild(hub);
    if (banner) Global::stage->addChild(banner);
    Global::setToRepositionOnResize(false);
    Global::resizeScreen();
    if (!Global::caseToLoad.empty()) hub->loadDefaultCase();
    if (!storyIDCompleted.empty()) {
        // `loadDefaultCase` takes no id here, so the finished story is passed through
        // `caseToLoad`. The exchange also empties `storyIDCompleted`, so that the page opens once
        // for each finished story.
        Global::caseToLoad = std::exchange(storyIDCompleted, "");
        hub->loadDefaultCase(true);
    }
    // This comes last, when the hub is on the stage and `loadDefaultCase` has been called for any
    // story that was asked for.
    lastScreenReached();
}
