// A dialog that asks for the player's e-mail address. The server then sends a mail that helps with a
// forgotten password.
#pragma once

#include "core/base_server.h"
#include "ui/store/store_window.h"

class ForgotPasswordDialog : public StoreWindow {
public:
    void build();

private:
    void sendAddress();
    void passwordSent(Answer& answer);

    Ref<Input> emailInput;
};
