#include "account/account_calls.h"

void SvrNewUserAccount::build(const Text& tempID, const Text& username, const Text& email,
                              const Text& password, const Text& autoLogin) {
    sendsResult = false;
    sent = {{"tempID", tempID},
            {"username", username},
            {"email", email},
            {"password", password},
            {"autoLogin", autoLogin}};
}
