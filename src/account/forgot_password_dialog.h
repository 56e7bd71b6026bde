// A dialog for players who have forgotten their password. The player enters an e-mail address, and the server
// sends a mail there that helps to log in again. The built-in server can't send mails, and refuses the
// request.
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
