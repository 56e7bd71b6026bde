// A dialog for players who have forgotten their password. The player enters an e-mail address, and the server
// sends a mail there that helps to log in again. The built-in server can't send mails. So the dialog then
// asks for a new password, and the server saves it.
#pragma once

#include "core/base_server.h"
#include "ui/store/input_rows.h"
#include "ui/store/store_window.h"

class ForgotPasswordDialog : public StoreWindow {
public:
    void build();

private:
    // Shows inputs in place of the earlier ones.
    void ask(const std::vector<InputRows::Row>& rows, const Callback& onOK);
    void sendAddress();
    void sendPassword();
    void answered(Answer& answer);

    std::vector<Ref<Input>> inputs;
    Text email, newPassword = ""; // as the player has sent them
};
