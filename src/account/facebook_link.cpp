#include "account/facebook_link.h"

#include "account/account_calls.h"
#include "account/texts.h"
#include "core/facebook_user.h"
#include "core/user.h"
#include "text/language_translated_text.h"
#include "ui/controls/store_ui.h"
#include "ui/store/input_rows.h"

using namespace StoreUI;

void FacebookLink::build(double width) {
    areaWidth = width;
    isConnected = !Global::currentUser->FacebookID.empty();
    createButton();
}

void FacebookLink::createButton() {
    if (button) button->removeFromParent();
    const Text label =
        TextIDs::getText(isConnected ? TextIDs::DisconnectfromFacebook : TextIDs::ConnecttoFacebook);
    button = put(*this, dialogButton(label, 220, 34, {this, &FacebookLink::clicked}),
                 std::round(areaWidth / 2), 0);
    button->name = isConnected ? "unlink" : "link";
}

void FacebookLink::clicked() {
    button->disableButton();
    if (isConnected)
        run(make<SvrUserFacebookDisconnect>());
    else if (FacebookUser::connectionStatus == FacebookUser::STATUS_CONNECTED)
        loginEnded();
    else
        FacebookUser::requestLogin({this, &FacebookLink::loginEnded});
}

void FacebookLink::loginEnded() {
    if (FacebookUser::connectionStatus != FacebookUser::STATUS_CONNECTED) return answered(nullptr);
    run(make<SvrUserFacebookConnect>(FacebookUser::ID));
}

void FacebookLink::run(const Ref<BaseServer>& call) { call->runEitherWay({this, &FacebookLink::answered}); }

void FacebookLink::answered(Answer* answer) {
    if (answer && answer->result() == 1) {
        if (isConnected) showStatus(TextIDs::getText(TextIDs::FacebookDisconnectSuccess), SUCCESS_COLOUR);
        isConnected = !isConnected;
        return createButton();
    }
    button->enableButton();
    const Text error =
        TextIDs::getText(isConnected ? TextIDs::FacebookDisconnectError : TextIDs::FacebookConnectError);
    showStatus(answer ? error + ": " + LanguageTranslatedText::getTextByID((*answer)["message"]) : error,
               FAILURE_COLOUR);
}

void FacebookLink::showStatus(const Text& text, int colour) {
    status = text;
    if (line) line->removeFromParent();
    line = printedLine(text, font(TextLibrary::SMALL, colour), areaWidth);
    put(*this, line, std::min(button->x(), areaWidth - line->width()), 42);
}
