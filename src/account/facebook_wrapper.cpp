/*
 * Carries out Facebook's login for devices as a chain of requests, where each answer starts the
 * next step. It fetches a code, opens the page for the player, asks again and again whether the
 * player has agreed, and finally reads the profile. When the window closes, closed writes the
 * outcome to FacebookUser and runs the callback.
 */
#include "account/facebook_wrapper.h"

#include "account/facebook_user.h"
#include "account/texts.h"
#include "core/json.h"
#include "core/loader_spinner.h"
#include "core/report.h"
#include "core/settings.h"
#include "platform/codecs.h"
#include "platform/http.h"
#include "platform/system.h"
#include "platform/timer.h"
#include "text/text_library.h"
#include "ui/controls/texts.h"

using namespace StoreUI;

namespace {

constexpr auto PERMISSIONS_BASIC = "email,public_profile,user_friends";

// Returns a request to Facebook. `next` gets the Transfer, even if it has failed. Without a `form`, the
// request is a GET.
Ref<Transfer> api(const std::string& path, const Callback& next, const Text& form = {}) {
    auto request = make<Transfer>();
    request->address = Settings::text("facebookGraph") + path;
    request->body = form;
    // Both outcomes take the same path, because a failed request can still carry an error from
    // Facebook that statusArrived has to read.
    request->answered = request->failed = next;
    return request;
}

// Returns Facebook's answer. All its values are missing if no answer has come, or if it isn't JSON.
Json answerIn(const Transfer& transfer) {
    // Callers don't check for failure separately: they test the one value that they need, such as
    // the code or the id.
    try {
        return Json::parse(transfer.bytes);
    } catch (const Error&) {
        return {};
    }
}

std::string clientToken() {
    return (Settings::text("facebookAppID") + "|" + Settings::text("facebookClientToken")).str();
}

} // namespace

void FacebookWrapper::build(const Callback& whenLoginIsOver) {
    name = NAME;
    whenOver = whenLoginIsOver;
    show(TextIDs::getText(TextIDs::PleaseWait), true);
    api("device/login", {this, &FacebookWrapper::codeArrived},
        formEncode({{"access_token", clientToken()}, {"scope", PERMISSIONS_BASIC}}))
        ->start();
}

void FacebookWrapper::codeArrived(Transfer& transfer) {
    constexpr int SHORTEST_INTERVAL = 5;
    const Json answer = answerIn(transfer);
    // Facebook sends two codes. This one stays in the game and identifies the login in each later
    // question, while `user_code` goes into the page's address for the player.
    code = answer["code"].text();
    if (code.empty()) return fail();
    // Never ask more often than every 5 seconds: an interval of 2 becomes 5, but 8 stays 8.
    interval = std::max(answer["interval"].integer(), SHORTEST_INTERVAL);
    const Text page =
        answer["verification_uri"].text() + "?user_code=" + uriEncode(answer["user_code"].text()).c_str();
    // The address also stands in the window, so that the player can open the page by hand.
    show(TextIDs::getText(TextIDs::FacebookInBrowser) + "\n" + page, true);
    askLater();
    System::openAddress(page);
}

// Starts a single wait, in milliseconds: an interval of 5 gives 5000. The next wait starts only
// after an answer, so questions don't overlap on a slow network.
void FacebookWrapper::askLater() { after(1000.0 * interval, {this, &FacebookWrapper::askWhetherAgreed}); }

void FacebookWrapper::askWhetherAgreed() {
    auto question = api("device/login_status", {this, &FacebookWrapper::statusArrived},
                        formEncode({{"access_token", clientToken()}, {"code", code.str()}}));
    // Until the player agrees, Facebook answers with an error, so an error is normal here.
    question->isErrorUsual = true;
    question->start();
}

void FacebookWrapper::statusArrived(Transfer& transfer) {
    constexpr int NOT_YET = 1349174, ASKED_TOO_OFTEN = 1349172, DECLINED = 1349173;
    const Json answer = answerIn(transfer), error = answer["error"];
    if (const Text token = answer["access_token"].text(); !token.empty()) {
        FacebookUser::accessToken = token;
        return api("me?" + formEncode(
                               {{"fields", "id,email,first_name,last_name"}, {"access_token", token.str()}}),
                   {this, &FacebookWrapper::profileArrived})
            ->start();
    }
    const int reason = error["error_subcode"].integer();
    // The player has refused, so the window closes without a message. isConnected is still false,
    // and the status becomes an error.
    if (reason == DECLINED) return close();
    // The longer interval stays for the rest of this login: 5 becomes 10, then 15.
    if (reason == ASKED_TOO_OFTEN) interval += 5;
    // Also ask again if Facebook couldn't be reached: the player may have changed to another network.
    if (reason == NOT_YET || reason == ASKED_TOO_OFTEN || error.isMissing()) return askLater();
    // With any other error, asking again is no use, so the questions end here.
    fail();
}

void FacebookWrapper::profileArrived(Transfer& transfer) {
    const Json profile = answerIn(transfer);
    // The id is the one value that the login can't do without. The test comes first, so that a
    // failed request leaves the earlier profile as it was.
    if (profile["id"].text().empty()) return fail();
    FacebookUser::ID = profile["id"].text();
    FacebookUser::email = profile["email"].text();
    FacebookUser::firstName = profile["first_name"].text();
    FacebookUser::lastName = profile["last_name"].text();
    // Set this before closing, because closed reads it to choose the status.
    isConnected = true;
    close();
}

// Draws the window with these words, and with a turning wheel as long as the login goes on.
void FacebookWrapper::show(const Text& words, bool isWaiting) {
    constexpr double WIDTH = 560, HEIGHT = 240, EDGE = 20, SPINNER = 120;
    draw({.width = WIDTH,
          .height = HEIGHT,
          .title = TextIDs::getText(TextIDs::FacebookLogin),
          .layerCloses = false});
    printCentredLines(panel, font(TextLibrary::NORMAL, HeaderButton::descTextColour), words,
                      {EDGE, inside.y + EDGE, WIDTH - 2 * EDGE, 0});
    if (isWaiting)
        put(*panel, make<LoaderSpinner>(SPINNER, SPINNER, 0xFFFFFF, true), (WIDTH - SPINNER) / 2,
            HEIGHT - SPINNER);
}

// The window stays open with the message. The callback runs only when the window is closed, and
// then finds the status for an error.
void FacebookWrapper::fail() { show(TextIDs::getText(TextIDs::UnableconnectFacebook), false); }

void FacebookWrapper::closed() {
    FacebookUser::connectionStatus =
        isConnected ? FacebookUser::STATUS_CONNECTED : FacebookUser::STATUS_ERROR;
    whenOver();
}
