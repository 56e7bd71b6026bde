/*
 * Shows the hub's login form and logs the player in by name and password or through Facebook. Both
 * ways send their call through `logIn`, and a successful answer of either ends in
 * `showLoginResult`, which takes the session and lets the hub go on with it. Only the Facebook way
 * covers the form with a layer named LOGGING_IN. That layer is found by its name when the answer
 * arrives or the call is lost, so the name must stay the same in all these places.
 */
#include "account/login_control.h"

#include "account/account_calls.h"
#include "account/facebook_user.h"
#include "account/forgot_password_dialog.h"
#include "account/texts.h"
#include "account/upper_layers.h"
#include "core/global.h"
#include "text/common_texts.h"
#include "ui/controls/header_button.h"
#include "ui/controls/url.h"
#include "ui/loading/loading_control.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

namespace {

constexpr double MIN_MODULE_WIDTH = 600, MIN_MODULE_HEIGHT = 300;
constexpr auto LOGGING_IN = "loggingIn";

Text words(const TextID& id) { return TextIDs::getText(id); }

void loginFailed(const Text& text) { FormMessage::show(words(TextIDs::LoginFailed), text); }

void forgotPasswordClicked() { Global::stage->addChild(make<ForgotPasswordDialog>()); }

} // namespace

void LoginControl::build(double offeredWidth, double offeredHeight) {
    std::vector<Action> actions{{TextIDs::Login, {this, &LoginControl::validateInput}}};
    if (Global::platformType != Global::PLATFORM_MAC && FacebookUser::canLogIn())
        actions.push_back({TextIDs::FacebookLogin, {this, &LoginControl::facebookLoginClicked}});
    Form::build(offeredWidth, offeredHeight, TextIDs::LogInToTalvenor, actions);
}

// Width and height are judged separately, and a size equal to the minimum already counts as too
// small. For example, an offer of 800 x 200 on a stage of 1000 x 700 becomes 800 x 420.
void LoginControl::MarketPlaceModuleResize(double offeredWidth, double offeredHeight) {
    Form::MarketPlaceModuleResize(
        std::round(offeredWidth > MIN_MODULE_WIDTH ? offeredWidth : 0.7 * Global::stage->stageWidth),
        std::round(offeredHeight > MIN_MODULE_HEIGHT ? offeredHeight : 0.6 * Global::stage->stageHeight));
}

void LoginControl::addFields() {
    // The gap is a tenth of the room's height, but 28 at most: 20 for a height of 200, 28 for 400.
    const double gap = std::min(28.0, std::round(0.1 * room.height));
    auto rows = make<InputRows>(
        std::vector<InputRows::Row>{{TextIDs::Username}, {TextIDs::Password, Input::PASSWORD}}, room.width,
        gap);
    loginInput = rows->inputs[0];
    passwordInput = rows->inputs[1];
    auto link = make<URL>(words(TextIDs::ForgotPassword) + "?", Callback{&forgotPasswordClicked},
                          HeaderButton::selectedBarButtonColor);
    link->name = "forgot";
    link->moveTo(passwordInput->x(), 2 * (InputRows::ROW_HEIGHT + gap));
    auto note = keyboardNote(room.width);
    note->setY(link->y() + link->height() + gap);

    auto fields = make<Display>();
    fields->addChild(rows);
    fields->addChild(link);
    fields->addChild(note);
    // The rows, the link and the note share one display, so that their total height is known and
    // they can be centred together. In a room 300 high, fields of 200 start 50 below its top.
    fields->moveTo(room.x, std::round(room.y + (room.height - fields->height()) / 2));
    addChild(fields);
}

// Stops only empty fields, before any call is made. The server judges everything else.
void LoginControl::validateInput() {
    if (loginInput->text().empty() || passwordInput->text().empty())
        return loginFailed(words(TextIDs::UsernameorPasswordblank) + "! " + words(TextIDs::Tryagain) + ".");
    logIn(make<SvrMainLogin>(loginInput->text(), passwordInput->text()), &LoginControl::showLoginResult);
}

void LoginControl::facebookLoginClicked() {
    FacebookUser::requestLogin({this, &LoginControl::performFBLogin});
}

void LoginControl::performFBLogin() {
    // The callback brings no result with it, so the outcome of the Facebook login is read from
    // `connectionStatus`. Without a connection, the form simply stays as it is.
    if (FacebookUser::connectionStatus != FacebookUser::STATUS_CONNECTED) return;
    auto overlay = make<LoadingControl>(width(), height(), TextIDs::getText(TextIDs::LoggingIn));
    overlay->name = LOGGING_IN;
    addChild(overlay);
    logIn(make<SvrFacebookLogin>(FacebookUser::ID, FacebookUser::accessToken, FacebookUser::email,
                                 FacebookUser::firstName, FacebookUser::lastName),
          &LoginControl::showFBLoginResult);
}

// `hold` keeps the form alive until the answer has been handled. If the call is lost, `answered`
// can't clear the layer, so `whenLost` does it. A login by password has no such layer to remove.
void LoginControl::logIn(const Ref<BaseServer>& call, void (LoginControl::*answered)(Answer&)) {
    call->whenLost = {this, &Display::removeChildNamed, LOGGING_IN};
    ModalRequest::run(call, {hold(this), answered});
}

// A result of 0 or less shows the server's own reason and leaves the password field alone.
// Positive results take the same path as a login by password.
void LoginControl::showFBLoginResult(Answer& answer) {
    if (answer.result() > 0) return showLoginResult(answer);
    removeChildNamed(LOGGING_IN);
    loginFailed(FormMessage::reasonOf(answer));
}

void LoginControl::showLoginResult(Answer& answer) {
    constexpr int NOT_VALIDATED = -3;
    removeChildNamed(LOGGING_IN);
    // Ignore the answer if the hub isn't shown any more, for example because the game is starting again.
    if (!UpperLayers::isHubShown()) return;
    if (takeSession(answer)) return UpperLayers::goOnWithNewSession();
    // This case returns before the password is emptied, since the password isn't what the message
    // complains about.
    if (answer.result() == NOT_VALIDATED) return loginFailed(words(TextIDs::Usernameisnotvalid));
    // Empty the field, so that the player can type the password again without deleting the wrong one first.
    passwordInput->setText("");
    loginFailed(words(TextIDs::Credentialsareincorrect) + ". " + words(TextIDs::Pleasetryagain) + "!");
}
