// What a client asks for before it has a session, and for getting one.
#include "server/accounts.h"
#include "server/calls/calls.h"

namespace server {

namespace {

FormVariables createNewTempUser(const Request& request) {
    NewUser guest = createGuest(request.store);
    return {{"userTempID", guest.userID},
            {"accessToken", guest.accessToken},
            {"ipAddress", request.clientAddress},
            {"password", guest.password}};
}

// The guest who registers keeps the session.
FormVariables checkRegister(const Request& request) {
    const std::string username = request["username"], email = request["email"],
                      password = request["password"];
    if (username.empty() || email.empty() || password.empty())
        throw Refused("An account needs a name, an e-mail address and a password.");
    constexpr int NAME_TAKEN = -5, EMAIL_IN_USE = -6;
    if (!accountWith(request.store, "username", username).empty())
        throw Refused("Somebody has that name.", NAME_TAKEN);
    if (!accountWith(request.store, "email", email).empty())
        throw Refused("Somebody has that e-mail address.", EMAIL_IN_USE);
    const NewUser account = createAccount(request.store, username, email, password);
    if (request["autoLogin"] != "1") return {};
    return {{"userID", account.userID}, {"accessToken", account.accessToken}};
}

constexpr Operation operations[] = {
    {"init/createTempUser.php", "createNewTempUser", Session::none, createNewTempUser},
    {"login/registerClicked.php", "checkRegister", Session::user, checkRegister},
};

} // namespace

constinit const std::span<const Operation> startOperations = operations;

} // namespace server
