// The inputs with which a guest creates an account, from the user name to the check box for the terms. The
// registration form and the checkout contain this block, and add a title and a button. A click on the button
// registers the account:
//
//     if (auto call = block->checkedRegistration()) ModalRequest::run(call, whenAnswered);
#pragma once

#include "account/account_calls.h"
#include "ui/controls/check_box.h"
#include "ui/store/input_rows.h"

class SignUpBlock : public Display {
public:
    // Spreads the lines over `height`, which must be at least 150. On a desktop, the first input takes the
    // focus by itself.
    void build(double width, double height);

    // Returns the call that registers the account, ready to be sent. If an input is empty or wrong, or the
    // player hasn't agreed to the terms, says so and returns an empty reference.
    Ref<SvrNewUserAccount> checkedRegistration(const Text& autoLogin = "0") const;
    // Returns whether the account was created. If not, tells the player why.
    static bool checkAnswer(const Answer& answer);
    // Returns whether the user name is taken. The account may be the player's own, if the answer to an
    // earlier registration was lost. To find out, log in with the same name and password.
    static bool isNameTaken(const Answer& answer);
    void disable();

    Ref<Input> registerUsernameInput, emailInput, registerPasswordInput;
    Ref<CheckBox> agreeCheckBox;
};
