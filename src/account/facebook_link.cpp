#include "account/facebook_link.h"

#include "account/account_calls.h"
#include "core/facebook_user.h"
#include "core/user.h"
#include "play/look/play_look.h"
#include "text/language_translated_text.h"

using namespace PlayLook;

void FacebookLink::build(double width) {
    areaWidth = width;
    isConnected = !Global::currentUser->FacebookID.empty();
    createButton();
}

void FacebookLink::createButton() {
    if (button) button->removeFromParent();
    ButtonData data;
    data.ButtonText =
        TextIDs::getText(isConnected ? TextIDs::DisconnectfromFacebook : TextIDs::ConnecttoFacebook);
    data.ButtonSizeWidth = 200;
    data.ButtonSizeHeight = 34;
    data.ButtonOnClick = {this, &FacebookLink::clicked};
    button = put(*this, make<Button>(data), std::round(areaWidth / 2), 0);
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

void FacebookLink::run(const Ref<BaseServer>& call) {
    call->whenLost = Call{this, &FacebookLink::answered};
    call->runServerCall(call->whenLost);
}

void FacebookLink::answered(Answer* answer) {
    if (answer && answer->result() == 1) {
        if (isConnected) showStatus(TextIDs::getText(TextIDs::FacebookDisconnectSuccess), 0x006400);
        isConnected = !isConnected;
        return createButton();
    }
    button->enableButton();
    const Text error =
        TextIDs::getText(isConnected ? TextIDs::FacebookDisconnectError : TextIDs::FacebookConnectError);
    showStatus(answer ? error + ": " + LanguageTranslatedText::getTextByID((*answer)["message"]) : error,
               0x640000);
}

void FacebookLink::showStatus(const Text& text, int colour) {
    status = text;
    if (line) line->removeFromParent();
    line = printedLine(text, font(TextLibrary::SMALL, colour), areaWidth);
    put(*this, line, std::min(button->x(), areaWidth - line->width()), 42);
}
