#include "app/init_login.h"

#include "account/session_user.h"
#include "analytics/analytic_calls.h"
#include "app/connect.h"
#include "app/error_windows.h"
#include "app/init_market_place_dynamic.h"
#include "core/global.h"
#include "core/lifetime.h"
#include "core/local_storage.h"
#include "core/report.h"
#include "core/upstairs.h"
#include "core/user_calls.h"
#include "core/user_profile.h"
#include "text/language_calls.h"
#include "text/text_ids.h"
#include "ui/controls/cursor_control.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

template <class T> Ref<BaseServer> call() { return make<T>(); }

struct Step {
    const char* status; // no text of the interface is there yet
    Ref<BaseServer> (*make)();
};

constexpr Step steps[] = {
    {"Login Translated Text Loading", call<SvrLoginLanguageTranslatedTextInit>},
    {"Languages Loading", call<SvrLanguageInit>},
    {"Loading", call<SvrAnalyticDomains>},
    {"Loading", call<SvrAnalyticPhylums>},
    {"Loading", call<SvrAnalyticKingdoms>},
    {"Loading", call<SvrAnalyticOrders>},
    {"Loading", call<SvrAnalyticGenus>},
    {"Loading", call<SvrAnalyticClasses>},
    {"Loading", call<SvrAnalyticFamilies>},
    {"Loading", call<SvrAnalyticSpecies>},
};

Ref<LoginDynamic> loginScreen;

} // namespace

void InitLogin::initFromLoaderUtility() {
    Global::clearStage();
    SplashGameLoadDisplay::showOnStage();
    runStep(0);
}

void InitLogin::goOnWithNewSession() {
    Global::clearStage();
    endLife(Life::session);
    SplashGameLoadDisplay::showOnStage();
    loginScreen = make<LoginDynamic>();
    loginScreen->mainInit();
}

void InitLogin::runStep(int step) {
    if (step == int(std::size(steps))) return loadUpLogin();
    Global::loadingTextDisplay(steps[step].status);
    runNeeded(steps[step].make(), {&InitLogin::runStep, step + 1});
}

void InitLogin::loadUpLogin() {
    CursorControl::loadCursor();
    if (BaseServer::theFileBase != BaseServer::PRODUCTION_URL) {
        AnalyticsConstants::switchAnalyticsConstants();
        TextIDs::switchTextIDConstants();
    }
    Global::clearStage();
    loginScreen = make<LoginDynamic>();
    loginScreen->mainInit();
    auto tag = make<DellbrineBugInformationDisplay>();
    tag->moveTo(Global::stage->stageWidth - tag->width(), 0);
    Global::stage->addChild(tag);
}

void LoginDynamic::mainInit() {
    Text tempID = LocalStorage::getTempID(), token = LocalStorage::getAccessToken();
    if (tempID.empty() && token.empty()) {
        // A guest that the server forgets at once would be followed by another, and another.
        if (std::exchange(hasNewGuest, true)) return showNotConnected();
        return runNeeded(make<SvrGuestUserInit>(), {this, &LoginDynamic::guestCreated});
    }
    Global::currentUserID = tempID;
    Global::currentAccessToken = token;
    getUserInformation();
}

void LoginDynamic::guestCreated(Answer& answer) {
    if (answer["userTempID"].empty() || answer["accessToken"].empty()) return showNotConnected();
    getUserInformation();
}

void LoginDynamic::getUserInformation() {
    runNeeded(make<UserDataGrab>(), {this, &LoginDynamic::getUserProfile});
}

void LoginDynamic::getUserProfile(Answer& answer) {
    constexpr int FORGOTTEN = -2; // the server doesn't know this session any more
    if (answer.result() == FORGOTTEN) {
        LocalStorage::clearAll();
        return mainInit();
    }
    Global::currentUserProfile = nullptr;
    runNeeded(make<SvrGetUserProfile>(Call{this, &LoginDynamic::setProfile}, Global::currentUserID),
              {this, &LoginDynamic::profileAnswered});
}

void LoginDynamic::setProfile(const Ref<UserProfile>& profile) { Global::currentUserProfile = profile; }

void LoginDynamic::profileAnswered() {
    if (!Global::currentUserProfile) return showNotConnected();
    Global::clearStage();
    InitMarketPlaceDynamic::initData();
}

void Upstairs::startAgain() { InitLogin::initFromLoaderUtility(); }
void Upstairs::goOnWithNewSession() { InitLogin::goOnWithNewSession(); }
