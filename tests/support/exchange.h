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
        // Whether `value` is only an example. A real message can then have another value of the same kind,
        // for example another number.
        bool isExample;
    };

    // Reads an example by its name, which is its file's name without ".txt". Throws std::runtime_error if
    // there is no such file, and for some mistakes in it.
    explicit Exchange(const std::string& name);

    std::vector<std::string> after; // names of the examples whose requests the server must get first
    std::string script;
    std::vector<Variable> request, answer;
};

// Return the names of the folders in tests/calls/, and the names of the examples in one of them.
std::vector<std::string> exchangeSubjects();
std::vector<std::string> exchangeNames(const std::string& subject);

// Returns the request or answer of an example in a form that can be sent. In the JSON of an example,
// `"12 or null"` means that the value can also be null, and `[5, null]` that the list can also be empty. The
// result has `"12"` and `[5]` there.
FormVariables exampleOf(const std::vector<Exchange::Variable>& variables);
// Returns some of the variables for a request that creates a detective: the time period, gender, profession,
// portrait and title. Their values are ids that are valid in `database`.
server::Record sleuthPartsIn(server::Database& database);
// Returns the request of an example for a server that has read `stories`. In the examples, ids such as 9001
// stand for things in the story "the-missing-bell". They are replaced with the real ids of these things.
//
// If the request creates a detective, pass the result of `sleuthPartsIn` as `sleuthParts`. The request then
// contains ids that the server knows, for example for `genderID`, instead of those in the example.
FormVariables requestOf(const Exchange& exchange, const server::Stories& stories,
                        const server::Record& sleuthParts = {});
// Returns how a real request or answer differs from its example. Empty if it doesn't.
std::string difference(const std::vector<Exchange::Variable>& example, const FormVariables& real);
