// Answers the call with which a new player begins: it creates a guest with a session.
#include "server/accounts.h"
#include "server/calls/calls.h"

namespace server {

namespace {

FormVariables createNewTempUser(const Request& request) {
    NewUser guest = createGuest(request.database);
    return {{"userTempID", guest.userID},
            {"accessToken", guest.accessToken},
            {"ipAddress", request.clientAddress},
            {"password", guest.password}};
}

constexpr Operation operations[] = {
    {"init/createTempUser.php", "createNewTempUser", Session::none, createNewTempUser},
};

} // namespace

constinit const std::span<const Operation> startOperations = operations;

} // namespace server
