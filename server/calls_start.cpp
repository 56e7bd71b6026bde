// What a client asks for before it has a session, and for getting one.
#include "server/accounts.h"
#include "server/calls.h"
#include "server/json.h"

namespace server {

namespace {

// Ignores the request: the two records are constant and are built once, at the first call. The
// answer holds the list as one JSON text in the variable `languageArray`.
FormVariables checkLanguage(const Request&) {
    static const std::vector<Record> languages = {
        {{"languageID", "1"},
         {"nameID", "700001"},
         {"serverGraphicFileID", "1"},
         {"serverFileLocation", "/assets/languages/english.png"},
         {"published", "1"}},
        {{"languageID", "2"},
         {"nameID", "700002"},
         {"serverGraphicFileID", "2"},
         {"serverFileLocation", "/assets/languages/german.png"},
         {"published", "1"}},
    };
    return {{"languageArray", jsonOf(languages)}};
}

// Has an effect at every call: `createGuest` gets the store each time, and nothing here looks for
// an earlier guest. The id, token and password all come from that one `Guest`, so they belong
// together.
FormVariables createNewTempUser(const Request& request) {
    Guest guest = createGuest(request.store);
    return {{"userTempID", guest.userID},
            {"accessToken", guest.accessToken},
            {"ipAddress", request.clientAddress},
            {"password", guest.password}};
}

constexpr Operation operations[] = {
    {"init/languageInit.php", "checkLanguage", Session::none, checkLanguage},
    {"init/createTempUser.php", "createNewTempUser", Session::none, createNewTempUser},
};

} // namespace

// `constinit` makes the compiler reject a value that would have to be computed at the start of the
// program.
constinit const std::span<const Operation> startOperations = operations;

} // namespace server
