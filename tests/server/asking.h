// A fixture for tests that call the server's operations directly, without a running server. There is one
// guest, and the server has no stories.
#pragma once

#include "server/accounts.h"
#include "server/calls/calls.h"
#include "tests/platform/folder.h"

#include <algorithm>

struct Asking : testing::Test {
    // Returns the answer to a request by the user `who`. The request goes to the address that belongs to the
    // operation, such as "user/addWishlistItem.php".
    server::Record ask(const server::NewUser& who, std::string_view operation, FormVariables variables = {}) {
        const auto operations = server::allOperations();
        const std::string script(std::ranges::find(operations, operation, &server::Operation::name)->script);
        variables.insert(variables.end(), {{"systemCall", std::string(operation)},
                                           {"userID", who.userID},
                                           {"accessToken", who.accessToken}});
        FormVariables answer =
            server::answerTo({database, tables, "", script, std::move(variables)}, operations);
        return {answer.begin(), answer.end()};
    }

    Folder folder;
    server::Database database{folder.path + "server.db"};
    const server::Tables tables{{}, database};
    const server::NewUser guest = server::createGuest(database);
};
