// The server's calls without a server: a store, the tables of no story, and a guest who asks.
#pragma once

#include "server/accounts.h"
#include "server/calls/calls.h"
#include "tests/platform/folder.h"

#include <algorithm>

struct Asking : testing::Test {
    // By the operation's name alone.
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
