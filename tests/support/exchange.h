// An example exchange between the game and its server, from tests/calls/. Its README tells the form.
#pragma once

#include "platform/codecs.h"
#include "server/database.h"

namespace server {
struct Stories;
}

struct Exchange {
    struct Variable {
        std::string name, value;
        bool isExample;
    };

    // The file's name without ".txt". Raises std::runtime_error when it breaks the form.
    explicit Exchange(const std::string& name);

    std::vector<std::string> after; // the examples that the server must have got before this one
    std::string script;
    std::vector<Variable> request, answer;
};

// The folders of tests/calls/, and the names in one of them.
std::vector<std::string> exchangeSubjects();
std::vector<std::string> exchangeNames(const std::string& subject);

FormVariables exampleOf(const std::vector<Exchange::Variable>& variables);
// What a detective may be made of, by the variables of the request that creates one.
server::Record sleuthPartsIn(server::Database& database);
// The request with real ids in place of those from 9000 on, and of a new detective's parts.
FormVariables requestOf(const Exchange& exchange, const server::Stories& stories,
                        const server::Record& sleuthParts = {});
// How a real request or answer differs from its example. Empty when it does not.
std::string difference(const std::vector<Exchange::Variable>& example, const FormVariables& real);
