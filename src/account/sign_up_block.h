// What a guest fills in to get an account, in the registration form and at the checkout: user name, e-mail
// address, password, the link to the terms, the agreement to them, and a note on the keyboard. The title and
// the button are the owner's:
//
//     if (auto call = block->checkedRegistration("1")) ModalRequest::run(call, {this,
//     &Registration::answered});
#pragma once

#include "account/account_calls.h"
#include "ui/controls/check_box.h"
#include "ui/store/input_rows.h"

class SignUpBlock : public Display {
public:
    // Its lines spread over the height, which has to be 150 at least. It takes the focus by itself.
    void build(double width, double height);

    // The call for what was filled in, not yet run. When something is amiss the player is told, and there is
    // none.
    Ref<SvrNewUserAccount> checkedRegistration(const Text& autoLogin = "0") const;
    // True when the account was made; otherwise the player is told why not.
    static bool wasAccepted(const Answer& answer);
    // By the player's own account, perhaps: the answer to an earlier registration may have been lost. A login
    // with the same words tells, and leads on.
    static bool isNameTaken(const Answer& answer);
    void disable();

    Ref<Input> registerUsernameInput, emailInput, registerPasswordInput;
    Ref<CheckBox> agreeCheckBox; // named "agree"
};

// Whether there is something like an address in the text, in small letters.
bool emailCheck(const Text& email);
