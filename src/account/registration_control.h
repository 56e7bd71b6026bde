// The hub's form in which a guest creates an account. Afterwards the player has to log in. But if there
// already is an account with the same name and password, the form logs the player in at once.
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
