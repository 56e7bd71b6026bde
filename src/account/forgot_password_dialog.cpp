/*
 * Helps a player who can't log in, in one or two rounds with the server. The first round sends the
 * e-mail address, and the second, if the server asks for it, sends a new password as well. Both
 * rounds end in answered, which shows an error, asks for the password or closes the dialog with a
 * message. The address is kept in `email`, because its input is gone by the second round.
 */
#include "account/forgot_password_dialog.h"

#include "account/account_calls.h"
#include "account/texts.h"
#include "core/global.h"
#include "text/common_texts.h"
#include "text/filled_text.h"
#include "ui/store/form.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

void ForgotPasswordDialog::build() {
    name = "forgotPassword";
    ask({{TextIDs::Enteryouremail}}, {this, &ForgotPasswordDialog::sendAddress});
}

// Stores the new inputs in the order of the rows, and the send methods rely on this order:
// sendPassword takes the password from the first and its repetition from the second.
void ForgotPasswordDialog::ask(const std::vector<InputRows::Row>& wanted, const Callback& onOK) {
    constexpr double GAP = 14;
    draw({.width = std::max(600.0, std::round(0.4 * Global::stage->stageWidth)),
          .height = std::round(0.4 * Global::stage->stageHeight),
          .hasCloseButton = false});
    auto form = make<Form>(inside.width, inside.height, TextIDs::ForgotPassword,
                           std::vector<Form::Action>{{TextIDs::OK, onOK}});
    // The window has no close button of its own, so it closes when the form reports its exit.
    form->on("screenExit", {this, &StoreWindow::close});
    auto rows = make<InputRows>(wanted, form->room.width, GAP);
    // Centres the rows in the form's free space: rows of 80 in a room of 200 start 60 below its
    // top.
    rows->moveTo(form->room.x, std::round(form->room.y + (form->room.height - rows->height()) / 2));
    inputs = rows->inputs;
    form->addChild(rows);
    panel->addChild(form);
}

void ForgotPasswordDialog::sendAddress() {
    email = inputs[0]->text();
    if (email.empty()) return FormMessage::failed(TextIDs::getText(TextIDs::Enteryouremail));
    ModalRequest::run(make<SvrForgotPassword>(email), {hold(this), &ForgotPasswordDialog::answered});
}

void ForgotPasswordDialog::sendPassword() {
    newPassword = inputs[0]->text();
    if (newPassword.empty()) return FormMessage::failed(TextIDs::getText(TextIDs::PleaseFillOutAllFields));
    if (newPassword != inputs[1]->text())
        return FormMessage::failed(TextIDs::getText(TextIDs::PasswordsAreNotEqual));
    ModalRequest::run(make<SvrForgotPassword>(email, newPassword),
                      {hold(this), &ForgotPasswordDialog::answered});
}

void ForgotPasswordDialog::answered(Answer& answer) {
    constexpr int UNKNOWN_ADDRESS = -2;
    // Test this before the general failure below, which would also catch -2.
    if (answer.result() == UNKNOWN_ADDRESS)
        return FormMessage::failed(TextIDs::getText(TextIDs::EmailIsInvalid));
    if (answer.result() <= 0) return FormMessage::failed(FormMessage::reasonOf(answer));
    if (answer["needsPassword"] == "1")
        return ask({{TextIDs::NewPassword, Input::PASSWORD}, {TextIDs::ReNewPassword, Input::PASSWORD}},
                   {this, &ForgotPasswordDialog::sendPassword});
    close();
    // An empty `newPassword` shows that the first round was enough, so the message speaks of the
    // mail. Otherwise it confirms the new password, with the user name from the answer.
    FormMessage::show(TextIDs::getText(TextIDs::ValidationEmailSent),
                      newPassword.empty()
                          ? TextIDs::getText(TextIDs::PasswordResent)
                          : TextIDs::filled(TextIDs::NewPasswordSaved, {{"name", answer["username"]}}));
}
