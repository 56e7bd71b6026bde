// A dialog for players who have forgotten their password. It asks for their e-mail address, to which the
// server then sends a mail that helps them to log in again. The built-in server can't send mails, and refuses
// the request.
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
