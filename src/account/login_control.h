// The hub's form for logging in, with its dialog for a forgotten password. After a login the game goes on as
// at its start, with the account's session.
#pragma once

#include "core/base_server.h"
#include "ui/store/form.h"

class LoginControl : public Form {
public:
    // What is offered is taken when it is large enough.
    void build(double offeredWidth, double offeredHeight);
    void MarketPlaceModuleResize(double offeredWidth, double offeredHeight) override;

private:
    void addFields() override;
    void validateInput();
    void facebookLoginClicked();
    void performFBLogin();
    void logIn(const Ref<BaseServer>& call);
    void showLoginResult(Answer& answer);

    Ref<Input> loginInput, passwordInput;
};
