/*
 * Runs the calls in `steps` one after the other, and then opens a session through LoginDynamic.
 * Each answer starts the next call, so nothing here waits in a loop. LoginDynamic uses the stored
 * session or creates a guest, then asks for the account and the profile, and finally lets
 * InitMarketPlaceDynamic open the hub. After a login, `goOnWithNewSession` skips the steps and
 * goes straight to LoginDynamic.
 */
#include "app/init_login.h"

#include "account/session_user.h"
#include "account/upper_layers.h"
#include "analytics/analytic_calls.h"
#include "app/connect.h"
#include "app/error_windows.h"
#include "app/init_market_place_dynamic.h"
#include "app/texts.h"
#include "core/global.h"
#include "core/lifetime.h"
#include "core/local_storage.h"
#include "core/report.h"
#include "core/settings.h"
#include "core/user_calls.h"
#include "core/user_profile.h"
#include "platform/storage.h"
#include "platform/timer.h"
#include "text/language_calls.h"
#include "text/text_ids.h"
#include "ui/controls/cursor_control.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/theme/upper_layers.h"

namespace {

// Gives the creation of each call class the same function type, so that the table below can hold
// it. The call itself is made only when its step begins.
template <class T> Ref<BaseServer> call() { return make<T>(); }

struct Step {
    TextID status;
    Ref<BaseServer> (*make)();
};

// `runStep` goes through this table by index, so the order here is the order of the calls.
constexpr Step steps[] = {
    {TextIDs::LoginTextsLoading, call<SvrLoginLanguageTranslatedTextInit>},
    {TextIDs::LanguagesLoading, call<SvrLanguageInit>},
    {TextIDs::StartLoading, call<SvrAnalyticDomains>},
    {TextIDs::StartLoading, call<SvrAnalyticPhylums>},
    {TextIDs::StartLoading, call<SvrAnalyticKingdoms>},
    {TextIDs::StartLoading, call<SvrAnalyticOrders>},
    {TextIDs::StartLoading, call<SvrAnalyticGenus>},
    {TextIDs::StartLoading, call<SvrAnalyticClasses>},
    {TextIDs::StartLoading, call<SvrAnalyticFamilies>},
    {TextIDs::StartLoading, call<SvrAnalyticSpecies>},
};

// Keeps the current LoginDynamic alive between server calls, because its callbacks are bound to a
// plain `this`. A new login replaces it.
Ref<LoginDynamic> loginScreen;

bool hasStoredSession() {
    return !LocalStorage::getTempID().empty() || !LocalStorage::getAccessToken().empty();
}

} // namespace

void InitLogin::initFromLoaderUtility() {
    Global::clearStage();
    SplashGameLoadDisplay::showOnStage();
    runStep(0);
}

void InitLogin::goOnWithNewSession() {
    Global::clearStage();
    // End the values of the old session, such as those declared with `OfSession`, before
    // LoginDynamic begins to fill in the new ones.
    endLife(Life::session);
    SplashGameLoadDisplay::showOnStage();
    loginScreen = make<LoginDynamic>();
    loginScreen->mainInit();
}

// Runs one step and names the following one as its continuation. The table has 10 entries, so
// steps 0 to 9 make a call, and step 10 goes on to `loadUpLogin`.
void InitLogin::runStep(int step) {
    if (step == int(std::size(steps))) return loadUpLogin();
    Global::loadingTextDisplay(TextIDs::getText(steps[step].status));
    runRequiredCall(steps[step].make(), {&InitLogin::runStep, step + 1});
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
    if (Settings::text("bugReportEmail").empty()) return;
    auto tag = make<DellbrineBugInformationDisplay>();
    // The width depends on the address in the tag, so the tag must be built before it can be
    // placed against the right edge.
    tag->moveTo(Global::stage->stageWidth - tag->width(), 0);
    Global::stage->addChild(tag);
}

// Entered at the start of a login, but also again from `createGuest`, if another game has stored a
// guest meanwhile, and from `getUserProfile`, after a forgotten session was cleared.
void LoginDynamic::mainInit() {
    if (!hasStoredSession()) return createGuest();
    Global::currentUserID = LocalStorage::getTempID();
    Global::currentAccessToken = LocalStorage::getAccessToken();
    getUserInformation();
}

// Creates a guest account. If two games start on one device at the same time, one of them creates a guest.
// The other one waits, and then uses the same guest.
void LoginDynamic::createGuest() {
    constexpr double A_MOMENT = 100;
    const auto sole = DataFolderLock::tryLock();
    if (!sole) {
        after(A_MOMENT, {this, &LoginDynamic::createGuest});
        return;
    }
    LocalStorage::close();
    // Look again now that this game has the lock: while it waited, another game may have stored a
    // guest.
    if (hasStoredSession()) return mainInit();
    // Never create a second guest. If the server didn't recognise new guests, the game would create one after
    // the other without end.
    if (std::exchange(hasNewGuest, true)) return showNotConnected();
    auto call = make<SvrGuestUserInit>();
    // This function returns before the answer arrives. The call therefore shares the lock, which
    // would otherwise be given up here, before the guest's session is stored.
    call->lock = sole;
    runRequiredCall(call, {this, &LoginDynamic::guestCreated});
}

// If the server has created a guest, continues as this guest, whose session is stored on the device by now.
void LoginDynamic::guestCreated(Answer& answer) {
    if (answer["userTempID"].empty() || answer["accessToken"].empty()) return showNotConnected();
    getUserInformation();
}

void LoginDynamic::getUserInformation() {
    runRequiredCall(make<UserDataGrab>(), {this, &LoginDynamic::getUserProfile});
}

// Checks the answer about the account, then asks for the profile. If the session is forgotten, the
// stored one is deleted, so that `mainInit` finds none and creates a guest. If it can't be
// deleted, `mainInit` would try the same session again and again, so the player gets the message
// instead.
void LoginDynamic::getUserProfile(Answer& answer) {
    constexpr int FORGOTTEN = -2; // the server doesn't know this session any more
    if (answer.result() == FORGOTTEN) return LocalStorage::clearAll() ? mainInit() : showNotConnected();
    // Forget the earlier profile. Otherwise `profileAnswered` would take it for the new one if
    // this call brings none.
    Global::currentUserProfile = nullptr;
    runRequiredCall(make<SvrGetUserProfile>(Callback{this, &LoginDynamic::setProfile}, Global::currentUserID),
                    {this, &LoginDynamic::profileAnswered});
}

void LoginDynamic::setProfile(const Ref<UserProfile>& profile) { Global::currentUserProfile = profile; }

// Relies on `setProfile` having run before. A null profile here means that the answer contained
// none.
void LoginDynamic::profileAnswered() {
    if (!Global::currentUserProfile) return showNotConnected();
    Global::clearStage();
    InitMarketPlaceDynamic::initData();
}

// The first of these repeats all steps before the login, the second leaves them out.
void UpperLayers::startAgain() { InitLogin::initFromLoaderUtility(); }
void UpperLayers::goOnWithNewSession() { InitLogin::goOnWithNewSession(); }
