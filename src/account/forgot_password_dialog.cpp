#include "account/forgot_password_dialog.h"

#include "account/account_calls.h"
#include "account/texts.h"
#include "core/global.h"
#include "text/common_texts.h"
#include "ui/store/form.h"
#include "ui/store/form_message.h"
#include "ui/store/input_rows.h"
#include "ui/store/modal_request.h"

void ForgotPasswordDialog::build() {
    name = "forgotPassword";
    draw({.width = std::max(600.0, std::round(0.4 * Global::stage->stageWidth)),
          .height = std::round(0.4 * Global::stage->stageHeight),
          .hasCloseButton = false});
    auto form =
        make<Form>(inside.width, inside.height, TextIDs::ForgotPassword,
                   std::vector<Form::Action>{{TextIDs::OK, {this, &ForgotPasswordDialog::sendAddress}}});
    form->on("screenExit", {this, &StoreWindow::close});
    auto rows = make<InputRows>(std::vector<InputRows::Row>{{TextIDs::Enteryouremail}}, form->room.width, 0);
    rows->moveTo(form->room.x, std::round(form->room.y + (form->room.height - rows->height()) / 2));
    emailInput = rows->inputs[0];
    form->addChild(rows);
    panel->addChild(form);
}

void ForgotPasswordDialog::sendAddress() {
    if (emailInput->text().empty()) return FormMessage::failed(TextIDs::getText(TextIDs::Enteryouremail));
    ModalRequest::run(make<SvrForgotPassword>(emailInput->text()),
                      {hold(this), &ForgotPasswordDialog::passwordSent});
}

void ForgotPasswordDialog::passwordSent(Answer& answer) {
    constexpr int UNKNOWN_ADDRESS = -2;
    if (answer.result() == UNKNOWN_ADDRESS)
        return FormMessage::failed(TextIDs::getText(TextIDs::EmailIsInvalid));
    if (answer.result() <= 0) return FormMessage::failed(FormMessage::reasonOf(answer));
    close();
    FormMessage::show(TextIDs::getText(TextIDs::ValidationEmailSent),
                      TextIDs::getText(TextIDs::PasswordResent));
}
