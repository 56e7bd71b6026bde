// The calls about accounts: a guest becomes somebody with a name.
#pragma once

#include "core/base_server.h"

// Registers an account. Result -5: the name is taken; -6: the e-mail address is in use. With autoLogin "1"
// the answer brings the new session, as `userID` and `accessToken`; the guest's own stays as it is.
class SvrNewUserAccount : public BaseServer {
public:
    SvrNewUserAccount() : BaseServer("login/registerClicked.php", "checkRegister") {}
    void build(const Text& tempID, const Text& username, const Text& email, const Text& password,
               const Text& autoLogin = "0");
};
