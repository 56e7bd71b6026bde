// The hub's form in which a guest creates an account. It doesn't log in: the session stays the guest's,
// unless the account is there already.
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
