/*
 * Links the player's account to Facebook or removes the link, with one button for both. build has
 * to run before draw, because the label depends on the state that it reads from the current user.
 * A click sends a call to the server, if necessary after a Facebook login, and answered changes
 * the state and the button only after a success.
 */
#include "account/facebook_link.h"

#include "account/account_calls.h"
#include "account/facebook_user.h"
#include "account/texts.h"
#include "core/user.h"
#include "text/language_translated_text.h"
#include "ui/controls/store_ui.h"
#include "ui/store/input_rows.h"

using namespace StoreUI;

void FacebookLink::build() { isConnected = !Global::currentUser->FacebookID.empty(); }

void FacebookLink::draw(double width) {
    removeChildren();
    areaWidth = width;
    createButton();
}

void FacebookLink::createButton() {
    if (button) button->removeFromParent();
    // A player who is already linked still gets the button, because removing the link needs no
    // login.
    if (!isConnected && !FacebookUser::canLogIn()) return; // the player couldn't log in to Facebook
    const Text label =
        TextIDs::getText(isConnected ? TextIDs::DisconnectfromFacebook : TextIDs::ConnecttoFacebook);
    button = put(*this, dialogButton(label, 220, 34, {this, &FacebookLink::clicked}),
                 std::round(areaWidth / 2), 0);
    button->name = isConnected ? "unlink" : "link";
}

void FacebookLink::clicked() {
    // Stops a second click while a call or login is under way. After a failure answered enables
    // the button again, and after a success createButton replaces it.
    button->disableButton();
    if (isConnected)
        run(make<SvrUserFacebookDisconnect>(), false);
    else if (FacebookUser::connectionStatus == FacebookUser::STATUS_CONNECTED)
        loginEnded();
    else
        FacebookUser::requestLogin({this, &FacebookLink::loginEnded});
}

void FacebookLink::loginEnded() {
    // The null answer means that no call was sent, so answered shows the error without a reason
    // from the server.
    if (FacebookUser::connectionStatus != FacebookUser::STATUS_CONNECTED) return answered(true, nullptr);
    run(make<SvrUserFacebookConnect>(FacebookUser::ID, FacebookUser::accessToken), true);
}

void FacebookLink::run(const Ref<BaseServer>& call, bool connects) {
    call->runEitherWay({this, &FacebookLink::answered, connects});
}

void FacebookLink::answered(bool connects, Answer* answer) {
    // Forget the Facebook account, so that the player can choose another one the next time.
    if (answer) FacebookUser::requestLogout();
    if (answer && answer->result() == 1) {
        // After linking, the empty text replaces an error from an earlier attempt.
        showStatus(connects ? "" : TextIDs::getText(TextIDs::FacebookDisconnectSuccess), SUCCESS_COLOUR);
        isConnected = connects;
        return createButton();
    }
    button->enableButton();
    const Text error =
        TextIDs::getText(connects ? TextIDs::FacebookConnectError : TextIDs::FacebookDisconnectError);
    showStatus(answer ? error + ": " + LanguageTranslatedText::getTextByID((*answer)["message"]) : error,
               FAILURE_COLOUR);
}

void FacebookLink::showStatus(const Text& text, int colour) {
    status = text;
    if (line) line->removeFromParent();
    line = printedLine(text, font(TextLibrary::SMALL, colour), areaWidth);
    // The line starts below the button's left edge, but moves left if it would stick out. In an
    // area of 500 with the button at 250, a line of 300 starts at 200.
    put(*this, line, std::min(button->x(), areaWidth - line->width()), 42);
}
