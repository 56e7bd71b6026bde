// The hub's form for logging in. A link in it opens the dialog for a forgotten password. After a login, the
// game shows the hub again, with the user's own data.
#pragma once

#include "core/base_server.h"
#include "ui/store/form.h"

class LoginControl : public Form {
public:
    // If the offered size is too small for the form, uses a part of the stage's size instead.
    void build(double offeredWidth, double offeredHeight);
    void MarketPlaceModuleResize(double offeredWidth, double offeredHeight) override;

private:
    void addFields() override;
    void validateInput();
    void facebookLoginClicked();
    void performFBLogin();
    void logIn(const Ref<BaseServer>& call, void (LoginControl::*answered)(Answer&));
    void showFBLoginResult(Answer& answer);
    void showLoginResult(Answer& answer);

    Ref<Input> loginInput, passwordInput;
};
