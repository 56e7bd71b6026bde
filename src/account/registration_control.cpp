/*
 * Shows the sign-up block in a form, sends the registration and reports how it went. A refusal
 * because of a taken name isn't shown at once: a login with the same data is tried first, and its
 * answer decides what the player sees. Both calls run as modal requests and hold the form until
 * their callbacks have run.
 */
#include "account/registration_control.h"

#include "account/texts.h"
#include "account/upper_layers.h"
#include "sleuths/screens/texts.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

void RegistrationControl::build(double width, double height) {
    Form::build(std::round(width), std::round(height), TextIDs::NewAccountSignUp,
                {{TextIDs::Accept, {this, &RegistrationControl::validateRegistration}}});
}

void RegistrationControl::addFields() {
    block = make<SignUpBlock>(room.width, room.height);
    block->moveTo(room.x, room.y);
    addChild(block);
}

// `checkedRegistration` gives no call if the input doesn't pass, and then nothing is sent. Name
// and password are bound from the call itself, so a later login uses exactly what was registered.
void RegistrationControl::validateRegistration() {
    // Use `hold`, which lets the callback run even if the form has left the stage before the answer arrives.
    // Otherwise the player might not learn of the new account.
    if (auto call = block->checkedRegistration())
        ModalRequest::run(
            call, {hold(this), &RegistrationControl::showRegistrationResult, call->Username, call->Password});
}

void RegistrationControl::showRegistrationResult(const Text& username, const Text& password, Answer& answer) {
    if (SignUpBlock::isNameTaken(answer))
        return ModalRequest::run(make<SvrMainLogin>(username, password),
                                 {hold(this), &RegistrationControl::takenNameChecked, Ref<Answer>(&answer)});
    if (!SignUpBlock::checkAnswer(answer)) return;
    // The form may have left the stage while the call ran. The message is shown in either case.
    if (stage) closeScreen();
    FormMessage::show(TextIDs::getText(TextIDs::ValidationEmailSent), TextIDs::getText(TextIDs::UserCreated));
}

// If the login fails too, the player sees the first refusal, about the taken name, and not the
// failed login, which they never asked for.
void RegistrationControl::takenNameChecked(const Ref<Answer>& refusal, Answer& login) {
    if (!UpperLayers::isHubShown()) return;
    if (takeSession(login)) return UpperLayers::goOnWithNewSession();
    SignUpBlock::checkAnswer(*refusal);
}
