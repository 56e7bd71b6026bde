#include "account/registration_control.h"

#include "account/texts.h"
#include "account/upstairs.h"
#include "sleuths/screens/texts.h"
#include "ui/store/errand.h"
#include "ui/store/form_message.h"

void RegistrationControl::build(double width, double height) {
    Form::build(std::round(width), std::round(height), TextIDs::NewAccountSignUp,
                {{TextIDs::Accept, {this, &RegistrationControl::validateRegistration}}});
}

void RegistrationControl::addFields() {
    block = make<SignUpBlock>(room.width, room.height);
    block->moveTo(room.x, room.y);
    addChild(block);
}

void RegistrationControl::validateRegistration() {
    // Held: the player has to hear of a new account, wherever the form has gone.
    if (auto call = block->registration())
        Errand::run(
            call, {hold(this), &RegistrationControl::showRegistrationResult, call->Username, call->Password});
}

void RegistrationControl::showRegistrationResult(const Text& username, const Text& password, Answer& answer) {
    if (SignUpBlock::isNameTaken(answer))
        return Errand::run(make<SvrMainLogin>(username, password),
                           {hold(this), &RegistrationControl::showWhoseNameItIs, Ref<Answer>(&answer)});
    if (!SignUpBlock::wasAccepted(answer)) return;
    if (stage) closeScreen();
    FormMessage::show(TextIDs::getText(TextIDs::ValidationEmailSent), TextIDs::getText(TextIDs::UserCreated));
}

void RegistrationControl::showWhoseNameItIs(const Ref<Answer>& refusal, Answer& login) {
    if (!Upstairs::isHubShown()) return;
    if (takeSession(login)) return Upstairs::goOnWithNewSession();
    SignUpBlock::wasAccepted(*refusal);
}
