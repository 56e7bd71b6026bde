// The hub's form in which a guest creates an account. Afterwards the player has to log in.
//
// If the name is already taken, the form tries to log in with the same name and password. The account may be
// the player's own, if the answer to an earlier registration was lost.
#pragma once

#include "account/sign_up_block.h"
#include "ui/store/form.h"

class RegistrationControl : public Form {
public:
    void build(double width, double height);

private:
    void addFields() override;
    void validateRegistration();
    void showRegistrationResult(const Text& username, const Text& password, Answer& answer);
    void takenNameChecked(const Ref<Answer>& refusal, Answer& login);

    Ref<SignUpBlock> block;
};
