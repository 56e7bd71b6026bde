// Asks for the player's e-mail address, and has the server send a mail that helps them back in.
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
