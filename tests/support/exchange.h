// An example exchange between the game and its server: a request and its answer, read from a file in
// tests/calls/. The README there explains the format.
#pragma once

#include "platform/codecs.h"
#include "server/database.h"

namespace server {
struct Stories;
}

struct Exchange {
    struct Variable {
        std::string name, value;
        bool isExample; // whether the real value only has to be of the same kind
    };

    // Reads an example by its name, which is its file's name without ".txt". Throws std::runtime_error if
    // there is no such file or if it has a mistake.
    explicit Exchange(const std::string& name);

    std::vector<std::string> after; // names of the examples whose requests the server must get first
    std::string script;
    std::vector<Variable> request, answer;
};

// Return the names of the folders in tests/calls/, and the names of the examples in one of them.
std::vector<std::string> exchangeSubjects();
std::vector<std::string> exchangeNames(const std::string& subject);

// Returns the variables as a real message could have them, without notes such as " or null".
FormVariables exampleOf(const std::vector<Exchange::Variable>& variables);
// Returns parts that a new detective can have in this database, such as a portrait. Their keys are the
// variables of the request that creates a detective.
server::Record sleuthPartsIn(server::Database& database);
// Returns the example's request for a server with these stories. Ids from 9000 on, which stand for things of
// the test story, are replaced with the real ids; a new detective gets the given parts.
FormVariables requestOf(const Exchange& exchange, const server::Stories& stories,
                        const server::Record& sleuthParts = {});
// Returns how a real request or answer differs from its example. Empty if it doesn't.
std::string difference(const std::vector<Exchange::Variable>& example, const FormVariables& real);
